using System.Diagnostics;

namespace Klavern.Engine;

/// <summary>
/// Opens links outside the game. Web and mail addresses go to the desktop as one argument, never through a
/// shell; the game's own scheme comes back as an event on a later frame; everything else is refused.
/// </summary>
public static class Links
{
    private static readonly TimeSpan LongestSearch = TimeSpan.FromSeconds(5);

    /// <summary>The URL scheme of deep links, which lead into the game; in small letters.</summary>
    public static string OwnScheme { get; set; } = "";

    public static event Action<Uri>? OwnLinkOpened;

    /// <summary>Raised when the desktop could not open an address, so that it can be shown instead.</summary>
    public static event Action<string>? CouldNotOpen;

    /// <summary>Tests and the pilot replace what reaches the desktop.</summary>
    public static Func<string, bool> Desktop { get; set; } = OpenOnDesktop;

    public static void Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri))
        {
            EngineLog.Warning("A link that is no address was not opened.");
            return;
        }
        if (uri.Scheme == OwnScheme)
        {
            MainThread.Post(() => OwnLinkOpened?.Invoke(uri));
            return;
        }
        if (uri.Scheme is not ("http" or "https" or "mailto"))
        {
            EngineLog.Warning($"A link of the scheme '{uri.Scheme}' was not opened.");
            return;
        }
        if (!Desktop(uri.AbsoluteUri)) CouldNotOpen?.Invoke(uri.AbsoluteUri);
    }

    private static bool OpenOnDesktop(string address)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open") { ArgumentList = { address } };
        try
        {
            if (Process.Start(start) is { } opener) _ = HearFailure(opener, address);
            return true;
        }
        catch (Exception e) when (e is System.ComponentModel.Win32Exception or FileNotFoundException)
        {
            return false;
        }
    }

    /// <summary>Reports a link that no browser opened: the opener then soon ends with an error. What runs longer is the browser.</summary>
    private static async Task HearFailure(Process opener, string address)
    {
        using (opener)
        using (var patience = new CancellationTokenSource(LongestSearch))
        {
            try { await opener.WaitForExitAsync(patience.Token); }
            catch (OperationCanceledException) { return; }
            if (opener.ExitCode != 0) MainThread.Post(() => CouldNotOpen?.Invoke(address));
        }
    }
}
