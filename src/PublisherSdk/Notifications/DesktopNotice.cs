using System.ComponentModel;
using System.Diagnostics;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The desktop's own notification. Where a command shows it, the texts travel as arguments, never as part of the command.</summary>
internal static class DesktopNotice
{
    public static void Show(string title, string message)
    {
        if (OperatingSystem.IsWindows())
        {
            TaskbarNotice.Show(title, message);
            return;
        }
        var start = OperatingSystem.IsMacOS()
            ? new ProcessStartInfo("osascript",
                ["-e", "on run texts", "-e", "display notification (item 2 of texts) with title (item 1 of texts)", "-e", "end run", "--", title, message])
            : new ProcessStartInfo("notify-send", ["--", title, message]);
        try { Process.Start(start)?.Dispose(); }
        catch (Win32Exception) { VtLogger.Log("This desktop shows no notifications."); }
    }
}
