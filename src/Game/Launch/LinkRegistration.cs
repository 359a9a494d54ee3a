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
        else if (OperatingSystem.IsLinux()) WriteDesktopEntry();
        else
        {
            Console.Error.WriteLine("On this system only an application bundle can open links.");
            return 1;
        }
        Console.WriteLine($"{VantorelSDK.LinkScheme}:// links now open {Program}");
        return 0;
    }

    [SupportedOSPlatform("windows")]
    private static void WriteRegistry()
    {
        const string key = @"HKEY_CURRENT_USER\Software\Classes\" + VantorelSDK.LinkScheme;
        Registry.SetValue(key, "URL Protocol", "");
        Registry.SetValue(key + @"\shell\open\command", "", $"\"{Program}\" \"%1\"");
    }

    private static void WriteDesktopEntry()
    {
        string data = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        string folder = Path.Combine(data, "applications");
        string quoted = Regex.Replace(Program, @"[""`$\\]", @"\$0").Replace(@"\", @"\\").Replace("%", "%%");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, Entry), $"[Desktop Entry]\nType=Application\nName=Klavern Turf\nExec=\"{quoted}\" %u\nMimeType={LinkType};\n");
        try { Process.Start("xdg-mime", ["default", Entry, LinkType]).WaitForExit(); }
        catch (Win32Exception) { Console.Error.WriteLine($"Without xdg-mime, choose {Entry} for {LinkType} in the desktop's settings."); }
    }
}
