/*
 * Puts a shell script named xdg-open at the head of PATH, so that Links.Open starts it in place of
 * a browser. The script keeps the address it was given and exits with the code under test; a
 * failing code must bring that address back through Links.CouldNotOpen.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class LinkTests : EngineTest
{
    [Theory]
    [InlineData(3, "https://example.org/?a=1&b=$(x)")]
    [InlineData(0, "")]
    public void AnAddressThatNoBrowserTakesIsShown(int exitCode, string shown)
    {
        if (!OperatingSystem.IsLinux()) return;
        string folder = Directory.CreateTempSubdirectory("links").FullName, path = Environment.GetEnvironmentVariable("PATH")!;
        string opener = Path.Combine(folder, "xdg-open"), taken = Path.Combine(folder, "taken");
        // Writing under a second name and renaming keeps the wait below from finding a
        // half-written address.
        File.WriteAllText(opener, $"#!/bin/sh\nprintf %s \"$1\" > {taken}.new\nmv {taken}.new {taken}\nexit {exitCode}\n");
        File.SetUnixFileMode(opener, (UnixFileMode)0b111_101_101);
        Environment.SetEnvironmentVariable("PATH", folder + ":" + path);
        string notOpened = "";
        void Note(string address) => notOpened += address;
        Links.CouldNotOpen += Note;

        Links.Open("https://example.org/?a=1&b=$(x)");
        for (int i = 0; i < 500 && !File.Exists(taken); i++) Thread.Sleep(20);
        // An expected report gets up to 500 rounds of 20 ms; silence is believed after 10, about
        // 0.2 s.
        for (int i = 0; i < (shown.Length > 0 ? 500 : 10) && notOpened.Length == 0; i++)
        {
            Thread.Sleep(20);
            Frames(1);
        }
        Assert.Equal("https://example.org/?a=1&b=$(x)", File.ReadAllText(taken));
        Assert.Equal(shown, notOpened);

        Links.CouldNotOpen -= Note;
        Environment.SetEnvironmentVariable("PATH", path);
        Directory.Delete(folder, recursive: true);
    }
}
