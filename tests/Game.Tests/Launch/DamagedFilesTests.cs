/*
 * Checks that the game survives damage to its files, and that it stops with a clear error where it
 * cannot. A test plays until the files exist, stops game and server through Stop, alters what
 * Files lists, then starts the services before the game again. One damaged copy must be made good
 * from its twin; with both copies of a key gone, a DamagedDataException must name the file, unless
 * a single career leaves no doubt about the player.
 */
using Klavern.Engine;

namespace Klavern.Tests;

public sealed class DamagedFilesTests
{
    /// <summary>
    /// Each change gets the sound bytes and returns what to write instead; null means that the file
    /// is not written at all.
    /// </summary>
    private static readonly (string Name, Func<byte[], byte[]?> Change)[] Damages =
    [
        ("cut off", bytes => bytes[..^3]),
        ("emptied", _ => []),
        ("with one wrong byte", WithAnotherLetter),
        ("removed", _ => null),
    ];

    [Fact]
    public void NoSingleDamagedFileCostsTheCareer()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        run.Services.Change("player", "null");
        Assert.True(run.Ask((done, failed) => Game.CompleteTutorialSteps([], done, failed)));
        string career = Career();
        // Puts the preferences on disk before the snapshot, which every round below starts from.
        Preferences.Save();
        var sound = Files().ToDictionary(file => file, File.ReadAllBytes);
        Assert.Equal(7, sound.Count); // preferences, and twice each: the device's secret, the installation, the save

        // Seven files with four kinds of damage make 28 rounds, each with one bad file among six
        // sound ones.
        foreach (var (file, (damage, change)) in sound.Keys.SelectMany(file => Damages.Select(damage => (file, damage))))
        {
            Stop(run);
            // Files that an earlier round wrote or set aside must go first, or they could help or
            // disturb this one.
            foreach (string left in Files()) File.Delete(left);
            foreach (var (path, bytes) in sound)
                if ((path == file ? change(bytes) : bytes) is { } content) File.WriteAllBytes(path, content);
            run.Services.Start();
            run.Restart();
            run.Play();
            Assert.True(career == Career(), $"{Path.GetFileName(file)} {damage}: {Career()} instead of {career}");
            // Problems may be reported, but only about a file that was set aside.
            Assert.All(run.TakeProblems(), problem => Assert.Contains("set aside", problem));
        }

        static string Career() =>
            $"{AWSManager.Instance.GetCognitoId()} {User.Game.MonthsPlayed} {string.Join(", ", User.Stable.OrderedHorses.Select(horse => horse.Name))}";
    }

    [Theory]
    [InlineData("installation.json", "{}")]
    [InlineData("installation.json", null)]
    [InlineData("device.json", "{")]
    public void WithBothCopiesOfAKeyLostTheGameSaysSoAndOverwritesNothing(string name, string? content)
    {
        using var run = new GameRun();
        run.Play();
        Stop(run);
        // Comparing only the start of the name catches both copies, since the second has the same
        // name with something added.
        foreach (string copy in Files().Where(file => Path.GetFileName(file).StartsWith(name, StringComparison.Ordinal)))
            if (content == null) File.Delete(copy);
            else File.WriteAllText(copy, content);
        string[] before = [.. Files().Select(File.ReadAllText)];

        // Either call may be the one that throws, depending on whether the server's or the
        // device's key is lost.
        var problem = Assert.Throws<DamagedDataException>(() =>
        {
            run.Services.Start();
            DeviceSecret.Load();
        });

        Assert.EndsWith(name, problem.Path);
        Assert.Equal(before, Files().Select(File.ReadAllText));
    }

    /// <summary>No file tells whose a career is, but where there is one only, it is his who lost his key.</summary>
    [Fact]
    public void WithoutTheDevicesSecretTheOnlyCareerGoesOn()
    {
        using var run = new GameRun("player=rich");
        run.Play();
        string player = AWSManager.Instance.GetCognitoId()!;
        LoseTheSecret();
        DeviceSecret.Load(run.Services.Welcome);
        // The second start shows that the newly made secret was kept and still leads to the same
        // player.
        for (int start = 1; start <= 2; start++)
        {
            run.Restart();
            run.Play();
            Assert.Equal(player, AWSManager.Instance.GetCognitoId());
        }

        LoseTheSecret();
        string save = Directory.GetFiles(DataFolder.PathOf("server", "players"), "*.json").Single();
        // With two saves nobody can tell whose secret was lost, so loading must refuse instead of
        // picking one.
        File.Copy(save, Path.Combine(Path.GetDirectoryName(save)!, "another.json"));
        Assert.EndsWith("device.json", Assert.Throws<DamagedDataException>(() => DeviceSecret.Load(run.Services.Welcome)).Path);

        void LoseTheSecret()
        {
            Stop(run);
            foreach (string copy in Files().Where(file => Path.GetFileName(file).StartsWith("device.json", StringComparison.Ordinal))) File.Delete(copy);
            run.Services.Start();
        }
    }

    [Fact]
    public void AFolderThatCannotBeWrittenIsNotTakenForOneInUse()
    {
        using var folder = new PlayerFolder();
        // A plain file takes the place of the data folder, so nothing can be created beneath it,
        // whatever rights the user has.
        File.WriteAllText(DataFolder.PathOf("in-the-way"), "");
        DataFolder.Root = DataFolder.PathOf("in-the-way");
        Assert.True(StartNotice.Explains(Assert.ThrowsAny<Exception>(() => DataFolder.TryClaim(TimeSpan.Zero))));
    }

    [Fact]
    public void OnlyItsUserCanEnterTheDataFolder()
    {
        if (OperatingSystem.IsWindows()) return;
        using var run = new GameRun();
        // Opens the folder to everyone for reading (755), so that the claim has something to
        // tighten to 700.
        File.SetUnixFileMode(DataFolder.Root, (UnixFileMode)0b111_101_101);
        using var claim = DataFolder.TryClaim(TimeSpan.Zero);
        Assert.Equal((UnixFileMode)0b111_000_000, File.GetUnixFileMode(DataFolder.Root));
        Assert.Equal((UnixFileMode)0b111_000_000, File.GetUnixFileMode(DataFolder.PathOf("server")));
    }

    private static void Stop(GameRun run)
    {
        GameLoop.Reset();
        run.Services.Stop();
    }

    private static string[] Files() => [.. Directory.GetFiles(DataFolder.Root, "*.json*", SearchOption.AllDirectories).Order()];

    /// <summary>Inside a value, where the file stays good JSON: in the stable's first name where there is one, else in the key.</summary>
    private static byte[] WithAnotherLetter(byte[] sound)
    {
        // Works on a copy, because the sound bytes are written again in later rounds.
        byte[] bytes = [.. sound];
        int name = bytes.AsSpan().IndexOf("Oatmeal"u8), place = name >= 0 ? name : 20;
        // Picks a letter that differs from the present one, so the file surely changes: "Oatmeal"
        // becomes "Batmeal", and a B would become a C.
        bytes[place] = bytes[place] == 'B' ? (byte)'C' : (byte)'B';
        return bytes;
    }
}
