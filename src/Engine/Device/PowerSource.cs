/*
 * Asks the system anew at each read of IsBattery: on Windows through a native call that fills
 * PowerStatus, elsewhere from the status files of the power supplies.
 */
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>Whether the machine runs on its battery.</summary>
public static partial class PowerSource
{
    /// <summary>
    /// The call writes these fields by position, so their order and sizes must stay.
    /// </summary>
    [StructLayout(LayoutKind.Sequential)]
    private struct PowerStatus
    {
        public byte AcLine, BatteryFlag, BatteryPercent, SavesPower;
        public int LifeTime, FullLifeTime;
    }

    [LibraryImport("kernel32.dll")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool GetSystemPowerStatus(out PowerStatus status);

    /// <summary>Whether the machine is unplugged right now. What cannot be asked counts as plugged in.</summary>
    public static bool IsBattery
    {
        get
        {
            // A failed call, or any line state but 0, gives false.
            if (OperatingSystem.IsWindows()) return GetSystemPowerStatus(out var status) && status.AcLine == 0;
            const string supplies = "/sys/class/power_supply";
            try
            {
                // One discharging supply is enough; without the folder the answer is false.
                return Directory.Exists(supplies) && Directory.EnumerateDirectories(supplies)
                    .Select(supply => Path.Combine(supply, "status"))
                    .Any(file => File.Exists(file) && File.ReadAllText(file).StartsWith("Discharging", StringComparison.Ordinal));
            }
            catch (IOException) { return false; }
        }
    }
}
