using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The cache of all clips. They come from our own formulas; synthesising them takes seconds, so it happens once, in the background of the first
/// start; later starts read files, each when the game first asks for its clip.
/// </summary>
[KeptAcrossTests]
internal static class SoundLibrary
{
    private static readonly string Folder = Caches.FolderOf("sounds");

    /// <summary>The clips that the first start makes before all others: what the player hears first, with the long pieces of music last.</summary>
    private static readonly Sound[] FirstNeeded =
    [
        Sound.BUGLE, Sound.BUTTON_SFX, Sound.CROWD_LOOP, Sound.TICK, Sound.POP, Sound.CHAT_MESSAGE, Sound.CAMERA_FLASH, Sound.DING_NEIGH,
        Sound.KLV_TV_INTRO_STINGER, Sound.KLV_TV_INTRO_COMMENTARY, Sound.KLV_TV_THEME_LOOP, Sound.BACKGROUND_MUSIC,
    ];

    private static readonly Dictionary<Sound, Lazy<Task<short[]>>> Clips =
        Enum.GetValues<Sound>().ToDictionary(sound => sound, sound => new Lazy<Task<short[]>>(() => Task.Run(() => ReadOrMake(sound))));

    /// <summary>Makes the clips known as assets. Done when all of them have files, which costs nothing once they stand.</summary>
    public static Task Open()
    {
        foreach (var (sound, samples) in Clips) Assets.Add("Sounds/" + sound, () => new AudioClip(sound.ToString(), samples.Value));
        var missing = FirstNeeded.Union(Enum.GetValues<Sound>()).Where(sound => !File.Exists(FileOf(sound))).ToList();
        var leavingRoom = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };
        return Parallel.ForEachAsync(missing, leavingRoom, async (sound, _) => await Clips[sound].Value);
    }

    private static string FileOf(Sound sound) => Path.Combine(Folder, sound + ".sound");

    private static short[] ReadOrMake(Sound sound)
    {
        string file = FileOf(sound);
        if (MadeFiles.TryRead(file, reader => PackedSamples.Unpack(reader.ReadArray<byte>())) is { } known) return known;
        short[] made = Recordings.Make(sound).ToSamples();
        MadeFiles.TryWrite(file, writer => writer.WriteArray<byte>(PackedSamples.Pack(made)));
        return made;
    }
}
