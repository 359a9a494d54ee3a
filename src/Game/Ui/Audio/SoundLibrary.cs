using Klavern.Engine;

namespace Klavern;

/// <summary>
/// All clips come from our own formulas. Playing them takes seconds, so it happens once, in the background of the first
/// start; later starts read files, each when the game first asks for its clip.
/// </summary>
internal static class SoundLibrary
{
    /// <summary>Raise it with every change that can be heard.</summary>
    private const int Version = 3;

    /// <summary>What the player meets first is made first; the long pieces of music start early because they take longest.</summary>
    private static readonly Sound[] FirstNeeded =
        [Sound.BUGLE, Sound.CROWD_LOOP, Sound.BACKGROUND_MUSIC, Sound.BUTTON_SFX, Sound.TICK, Sound.POP, Sound.CHAT_MESSAGE, Sound.KLV_TV_THEME_LOOP];

    private static readonly Dictionary<Sound, Lazy<Task<short[]>>> Clips =
        Enum.GetValues<Sound>().ToDictionary(sound => sound, sound => new Lazy<Task<short[]>>(() => Task.Run(() => ReadOrMake(sound))));

    /// <summary>Holds nothing of a player, so all players and test runs of the machine share it.</summary>
    private static string Folder { get; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "KlavernTurf", "sounds", $"{Version}");

    /// <summary>Makes the clips known as assets. Costs nothing once their files stand.</summary>
    public static void Open()
    {
        foreach (var (sound, samples) in Clips) Assets.Add("Sounds/" + sound, () => new AudioClip(sound.ToString(), samples.Value));
        var missing = FirstNeeded.Union(Enum.GetValues<Sound>()).Where(sound => !File.Exists(FileOf(sound))).ToList();
        var leavingRoom = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        Parallel.ForEachAsync(missing, leavingRoom, async (sound, _) => await Clips[sound].Value);
    }

    private static string FileOf(Sound sound) => Path.Combine(Folder, sound + ".sound");

    private static short[] ReadOrMake(Sound sound)
    {
        string file = FileOf(sound);
        try
        {
            if (File.Exists(file)) return PackedSamples.Unpack(File.ReadAllBytes(file));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            EngineLog.Exception(e, $"The kept sound {sound} is unreadable and is made anew");
        }
        short[] made = Recordings.Make(sound).ToSamples();
        Keep(file, made);
        return made;
    }

    private static void Keep(string file, short[] samples)
    {
        try
        {
            string unfinished = $"{file}.{Environment.ProcessId}";
            Directory.CreateDirectory(Folder);
            File.WriteAllBytes(unfinished, PackedSamples.Pack(samples));
            File.Move(unfinished, file, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e, "A sound cannot be kept");
        }
    }
}
