using System.ComponentModel;
using System.Diagnostics;
using System.Runtime.Versioning;
using System.Text.RegularExpressions;
using Klavern.PublisherSdk;
using Microsoft.Win32;

namespace Klavern;

/// <summary>Registers this program with the user's desktop as the handler of the game's URL scheme. Only on request: "--register-links".</summary>
internal static class LinkRegistration
{
    private const string Entry = "klavern-turf.desktop", LinkType = "x-scheme-handler/" + VantorelSDK.LinkScheme;

    private static string Program =>
        Path.Combine(AppContext.BaseDirectory, typeof(LinkRegistration).Assembly.GetName().Name + (OperatingSystem.IsWindows() ? ".exe" : ""));

    public static int Run()
    {
        if (OperatingSystem.IsWindows()) WriteRegistry();
        else if (!OperatingSystem.IsLinux()) return Refuse("On this system only an application bundle can open links.");
        else if (!WriteDesktopEntry()) return Refuse($"Choose {Entry} for {LinkType} in the desktop's settings.");
        Console.WriteLine($"{VantorelSDK.LinkScheme}:// links now open {Program}");
        return 0;
    }

    private static int Refuse(string advice)
    {
        Console.Error.WriteLine(advice);
        return 1;
    }

    [SupportedOSPlatform("windows")]
    private static void WriteRegistry()
    {
        const string key = @"HKEY_CURRENT_USER\Software\Classes\" + VantorelSDK.LinkScheme;
        Registry.SetValue(key, "URL Protocol", "");
        Registry.SetValue(key + @"\shell\open\command", "", $"\"{Program}\" \"%1\"");
    }

    /// <summary>False when the player has to choose the entry himself.</summary>
    private static bool WriteDesktopEntry()
    {
        string data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        string folder = Path.Combine(data, "applications");
        string quoted = Regex.Replace(Program, @"[""`$\\]", @"\$0").Replace(@"\", @"\\").Replace("%", "%%");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, Entry), $"[Desktop Entry]\nType=Application\nName=Klavern Turf\nExec=\"{quoted}\" %u\nMimeType={LinkType};\n");
        try
        {
            using var choice = Process.Start("xdg-mime", ["default", Entry, LinkType]);
            choice.WaitForExit();
            return choice.ExitCode == 0;
        }
        catch (Win32Exception)
        {
            return false; // there is no xdg-mime
        }
    }
}
