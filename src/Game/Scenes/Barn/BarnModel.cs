using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The cache of everything of the barn that takes time to make: painted materials, and meshes with their light. It is made in the background at the
/// first start and kept in a file from then on.
/// </summary>
[KeptAcrossTests]
internal sealed class BarnModel
{
    private static readonly WorkDone Done = new();
    private static readonly Lazy<Task<BarnModel>> Loading = new(() => Task.Run(LoadOrMake));

    private static readonly OrderedDictionary<string, Func<Bitmap>> Painters = new()
    {
        ["Stuff"] = StuffPicture.Paint,
        ["Straw"] = new StalkPicture { Ground = new(0.42f, 0.30f, 0.13f), Dark = new(0.55f, 0.40f, 0.18f), Light = new(0.97f, 0.87f, 0.62f) }.Paint,
        ["Grass"] = new StalkPicture
        {
            Ground = new(0.24f, 0.30f, 0.13f), Dark = new(0.30f, 0.38f, 0.16f), Light = new(0.66f, 0.70f, 0.38f),
            Length = new(14, 46), Width = new(2, 3.6f), Count = 42000,
        }.Paint,
        ["Paving"] = PavingPicture.Paint,
        ["Shine"] = ShinePicture.Paint,
        ["Sky"] = new SkyPainter { SunDirection = Outdoors.TowardsSun, Clouds = 0.4f }.PaintPicture,
    };

    private static readonly OrderedDictionary<string, (Func<Carpentry> Build, Func<RoomLight> Light)> Builders = new()
    {
        ["Stall"] = (StallMaker.Build, StallMaker.Light), ["Front"] = (StallFront.Build, StallFront.Light),
        ["Lucky"] = (StallThings.Lucky, StallMaker.Light), ["Hungry"] = (StallThings.Hungry, StallMaker.Light), ["Tidy"] = (StallThings.Tidy, StallMaker.Light),
        ["Straw"] = (StrawBed.Build, StallMaker.Light), ["Stalks"] = (StrawBed.Stalks, StallMaker.Light),
        ["Hall"] = (HallMaker.Build, HallMaker.Light), ["Aisle"] = (HallMaker.Floor, HallMaker.Light), ["Shell"] = (HallMaker.Shell, Outdoors.Light),
        ["Gear"] = (HallMaker.Gear, HallMaker.Light),
        ["Meadow"] = (Outdoors.Meadow, Outdoors.Light), ["Hills"] = (Outdoors.Hills, Outdoors.Light), ["Yard"] = (Outdoors.Yard, Outdoors.Light),
        ["Fences"] = (Outdoors.Timber, Outdoors.Light), ["Tufts"] = (Outdoors.Tufts, Outdoors.OpenLight),
    };

    private readonly Dictionary<string, LazyBitmap> _pictures = [];
    private readonly Dictionary<string, BakedMesh> _meshes = [];

    public static Task<BarnModel> Ready => Loading.Value;

    /// <summary>How much of the first making is done, from 0 to 1.</summary>
    public static float Progress => Done.Share;

    public LazyBitmap Picture(string name) => _pictures[name];
    public BakedMesh Mesh(string name) => _meshes[name];

    private static string CachePath { get; } = Path.Combine(Caches.FolderOf("barn"), "barn.bin");

    private static async Task<BarnModel> LoadOrMake()
    {
        if (MadeFiles.TryRead(CachePath, Read) is { } known)
        {
            Done.Finish();
            return known;
        }
        await HorseModel.Ready; // one at a time: each takes all cores, and together they would take too much memory
        MadeFiles.GiveMemoryBack();
        var made = new BarnModel();
        float share = 1f / (Painters.Count + Builders.Count);
        foreach (var (name, paint) in Painters)
        {
            made._pictures[name] = paint();
            Done.Add(share);
        }
        foreach (var (name, (build, light)) in Builders)
        {
            made._meshes[name] = build().Light(light());
            Done.Add(share);
        }
        MadeFiles.TryWrite(CachePath, made.Write);
        return MadeFiles.TryRead(CachePath, Read) ?? made;
    }

    private static BarnModel Read(BinaryReader reader)
    {
        var model = new BarnModel();
        foreach (string name in Painters.Keys) model._pictures[name] = LazyBitmap.Find(reader);
        foreach (string name in Builders.Keys) model._meshes[name] = new BakedMesh(reader.ReadArray<MeshVertex>(), reader.ReadArray<ushort>());
        return model;
    }

    private void Write(BinaryWriter writer)
    {
        foreach (string name in Painters.Keys) _pictures[name].Write(writer);
        foreach (string name in Builders.Keys)
        {
            writer.WriteArray<MeshVertex>(_meshes[name].Vertices);
            writer.WriteArray<ushort>(_meshes[name].Indices);
        }
    }
}
