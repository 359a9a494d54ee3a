using System.Diagnostics;

namespace Klavern.Pilot;

/// <summary>The screen that the game opens its window on: the player's own, or a virtual one where there is none.</summary>
internal sealed class Display : IDisposable
{
    private readonly Process? _server;

    public Display(bool isVirtual)
    {
        if (!OperatingSystem.IsLinux()) return;
        bool hasScreen = Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 }
            || Environment.GetEnvironmentVariable("WAYLAND_DISPLAY") is { Length: > 0 };
        if (hasScreen && !isVirtual) return;

        var start = new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 2000x1300x24 -nolisten tcp")
        {
            RedirectStandardOutput = true, RedirectStandardError = true,
        };
        _server = Process.Start(start)!;
        _server.BeginErrorReadLine();
        Name = ":" + _server.StandardOutput.ReadLine();
    }

    /// <summary>Null where the game finds its screen itself.</summary>
    public string? Name { get; }

    public void Dispose()
    {
        if (_server is { HasExited: false }) _server.Kill();
        _server?.Dispose();
    }
}
