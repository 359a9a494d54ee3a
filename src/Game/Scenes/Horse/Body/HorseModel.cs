using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// Horse and rider as plain data, the same for every horse; coats, silks and numbers are painted on separately.
/// Modelling takes several seconds, so the result is kept in a file from the first start on.
/// </summary>
public sealed class HorseModel
{
    internal const int TextureSize = 2048;

    private static readonly WorkDone Done = new();
    private static readonly Lazy<Task<HorseModel>> Loading = new(() => Task.Run(LoadOrMake));

    /// <summary>The pieces by level of detail: 0 for portraits and the barn, 1 for riders close to the camera, 2 for the field.</summary>
    public required IReadOnlyList<IReadOnlyList<SkinnedMeshData>> Levels { get; init; }

    /// <summary>The horse in one coarse, closed piece that is only there to cast its shadow.</summary>
    public required SkinnedMeshData Shadow { get; init; }

    public required SkinnedMeshData RiderShadow { get; init; }

    /// <summary>
    /// The normal maps by the piece's name, in the space of the rest pose (red, green, blue from -1 to 1) with ambient occlusion in alpha. Pieces without one
    /// use their vertex normals.
    /// </summary>
    public required IReadOnlyDictionary<string, LazyBitmap> Reliefs { get; init; }

    /// <summary>The pictures, by the piece's name, of pieces that look the same on every horse, and of the light grey strands of mane and tail.</summary>
    public required IReadOnlyDictionary<string, LazyBitmap> Paintings { get; init; }

    /// <summary>
    /// Finds out, by the piece's name, what lies under the texels of the pieces that are painted per horse. Such a map is large, so nobody should keep it.
    /// </summary>
    public required IReadOnlyDictionary<string, Func<SurfaceMap>> Maps { get; init; }

    /// <summary>The model, loaded or made in the background on first use; the boot screen can await it.</summary>
    public static Task<HorseModel> Ready => Loading.Value;

    /// <summary>How much of the first making is done, from 0 to 1.</summary>
    public static float Progress => Done.Share;

    /// <summary>The model itself; waits when it is not ready yet.</summary>
    public static HorseModel Current => Loading.Value.GetAwaiter().GetResult();

    /// <summary>Where everything painted from the model is kept as well; changed code starts an empty folder.</summary>
    internal static string CacheFolder { get; } = Caches.FolderOf("horse");

    /// <summary>Models everything anew, without reading or writing any file.</summary>
    public static HorseModel Make() => HorseModelMaker.Make(TextureSize, Done);

    /// <summary>Modelling keeps all usual worker threads busy, while the game that starts beside it needs some too.</summary>
    private static void LeaveRoomForOthers()
    {
        ThreadPool.GetMinThreads(out int workers, out int ports);
        ThreadPool.SetMinThreads(Math.Max(workers, Environment.ProcessorCount * 2), ports);
    }

    private static HorseModel LoadOrMake()
    {
        if (HorseModelFile.TryRead(CacheFolder) is { } known)
        {
            Done.Finish();
            return known;
        }
        LeaveRoomForOthers();
        var made = Make();
        HorseModelFile.Write(CacheFolder, made);
        return HorseModelFile.TryRead(CacheFolder) ?? made; // what was made holds on to all that it was made from
    }
}
