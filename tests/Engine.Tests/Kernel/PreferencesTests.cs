/*
 * Checks that Preferences keep their values in preferences.json across runs and despite failures.
 * Passing frames bring what was set to disk, and Save does so on demand. Calling Open again on the
 * same folder plays the next run by reading the file back. The last test covers DataFolder, which
 * can be claimed by one holder at a time.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class PreferencesTests : EngineTest
{
    [Fact]
    public void ValuesSurviveARunAndADamagedStoreStartsAnew()
    {
        string folder = Directory.CreateTempSubdirectory("preferences").FullName;
        Preferences.Open(folder);
        Preferences.SetInt("count", 3);
        Preferences.SetText("a/b ü\n", "text");
        // Awkward for JSON written in pieces: nothing at all, 8192 characters that need escaping,
        // and a horse whose two UTF-16 units sit at indexes 4095 and 4096, on either side of a
        // 4096 boundary. The lengths differ, which keeps the keys below apart.
        string[] texts = ["", new string('"', 8192), new string('x', 4095) + "🐎 across two pieces"];
        foreach (string text in texts) Preferences.SetText("of " + text.Length, text);
        Frames(70);
        GameLoop.Reset(); // as a killed process leaves them: what was being written has arrived
        string file = Path.Combine(folder, "preferences.json");

        Preferences.Open(folder);
        Assert.Equal(3, Preferences.GetInt("count"));
        Assert.Equal("text", Preferences.GetText("a/b ü\n"));
        Assert.All(texts, text => Assert.Equal(text, Preferences.GetText("of " + text.Length, "none")));
        // The value under this key is a number, so asking for text gives the fallback.
        Assert.Equal("none", Preferences.GetText("count", "none"));
        Assert.Equal(7, Preferences.GetInt("missing", 7));

        File.WriteAllText(file, "{\"count\":");
        Preferences.Open(folder);
        Assert.False(Preferences.Has("count"));
        Assert.Single(TakeLog());
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void SavingWaitsForWhatIsBeingWritten()
    {
        string folder = Directory.CreateTempSubdirectory("preferences").FullName;
        Preferences.Open(folder);
        Preferences.SetText("long", new string('x', 5_000_000));
        // Lets the write of five million characters begin, so that Save is likely to find it still
        // under way.
        Frames(1, seconds: 0.6);
        Preferences.Save();
        Preferences.Open(folder);
        Assert.True(Preferences.Has("long"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void WhatTheDiskRefusedIsWrittenAsSoonAsItCan()
    {
        string folder = Directory.CreateTempSubdirectory("preferences").FullName, obstacle = Path.Combine(folder, "preferences.json.new");
        Preferences.Open(folder);
        // A folder of this name blocks the file that is written first, so saving fails.
        Directory.CreateDirectory(obstacle);
        Preferences.SetInt("count", 3);
        Preferences.Save();
        Preferences.Save();
        // Two failed saves, one line: a lasting failure is not reported again.
        Assert.Single(TakeLog());

        Directory.Delete(obstacle);
        // Nothing is set or saved from here on, so the value must get to disk through the frames
        // alone.
        Frames(1);
        Frames(1, seconds: 0.6);
        GameLoop.Reset();
        Preferences.Open(folder);
        Assert.Equal(3, Preferences.GetInt("count"));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void OneRunAtATimeUsesTheDataFolder()
    {
        string before = DataFolder.Root;
        DataFolder.Root = Directory.CreateTempSubdirectory("data").FullName;
        using (DataFolder.TryClaim(TimeSpan.Zero)) Assert.Null(DataFolder.TryClaim(TimeSpan.Zero));
        using (var next = DataFolder.TryClaim(TimeSpan.Zero)) Assert.NotNull(next);
        Directory.Delete(DataFolder.Root, recursive: true);
        DataFolder.Root = before;
    }
}
