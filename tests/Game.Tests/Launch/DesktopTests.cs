/*
 * Puts a fresh temporary folder at the front of PATH and makes it the XDG data folder, so commands
 * the game runs are found there first and files it registers land there. ArgumentsOf writes a
 * script under a command's name, runs the game's call and returns the arguments the script
 * received. Both variables belong to the whole process, so Dispose puts them back before it
 * deletes the folder.
 */
using System.Runtime.Versioning;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

/// <summary>What the game asks of a Linux desktop, whose commands are played by scripts that write down their arguments.</summary>
public sealed class DesktopTests : IDisposable
{
    private readonly string _home = Directory.CreateTempSubdirectory("klavern-desktop-").FullName;
    private readonly string? _path = Environment.GetEnvironmentVariable("PATH"), _data = Environment.GetEnvironmentVariable("XDG_DATA_HOME");

    public DesktopTests()
    {
        Environment.SetEnvironmentVariable("PATH", _home + Path.PathSeparator + _path);
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", _home);
    }

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("PATH", _path);
        Environment.SetEnvironmentVariable("XDG_DATA_HOME", _data);
        Directory.Delete(_home, recursive: true);
    }

    [Fact]
    public void TheTextsOfANoticeAreNeitherOptionsNorCommands()
    {
        if (!OperatingSystem.IsLinux()) return;
        string[] heard = ArgumentsOf("notify-send", () => DesktopNotice.Show("--help", "Bay \"Rum\"; $(exit) is rested"));

        // The leading "--" ends the options, so a title such as "--help" is shown as text. Quotes
        // and $(exit) arrive unchanged because no shell reads them.
        Assert.Equal(["--", "--help", "Bay \"Rum\"; $(exit) is rested"], heard);
    }

    [Fact]
    public void RegisteringMakesThisProgramTheHandlerOfLinks()
    {
        if (!OperatingSystem.IsLinux()) return;
        string[] heard = ArgumentsOf("xdg-mime", () => Assert.Equal(0, LinkRegistration.Run()));

        Assert.Equal(["default", "klavern-turf.desktop", "x-scheme-handler/vantorel"], heard);
        string entry = File.ReadAllText(Path.Combine(_home, "applications", heard[1]));
        Assert.Contains($"MimeType={heard[2]};", entry);
        Assert.Matches("""Exec="/.*/Klavern\.Game" %u""", entry);
    }

    [SupportedOSPlatform("linux")]
    private string[] ArgumentsOf(string command, Action call)
    {
        string script = Path.Combine(_home, command), heard = script + ".heard";
        // The arguments go to a .new file that is then renamed, so whoever waits for .heard never
        // reads a half-written list. Each argument takes one line.
        File.WriteAllText(script, """
            #!/bin/sh
            printf '%s\n' "$@" >"$0.new" && mv "$0.new" "$0.heard"
            """);
        File.SetUnixFileMode(script, UnixFileMode.UserRead | UnixFileMode.UserExecute);
        call();
        // The call may return before the command has run, hence the wait.
        Assert.True(SpinWait.SpinUntil(() => File.Exists(heard), TimeSpan.FromMinutes(2)), $"{command} was never run");
        return File.ReadAllLines(heard);
    }
}
