using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The cache of everything of the racecourse that takes time to make: its pictures and its sets of meshes. They are made in the background at the
/// first start, each into a file of its own, and read when a race first needs them.
/// </summary>
internal static class CourseModel
{
    private static readonly Dictionary<string, Func<Bitmap>> Painters =
        new(Skies.All.ToDictionary(sky => sky.Key, Func<Bitmap> (sky) => sky.Value.PaintPicture))
        {
            ["Dirt"] = GoingPicture.Dirt, ["Mud"] = GoingPicture.Mud, ["Turf"] = GoingPicture.Turf, ["Lawn"] = GoingPicture.Lawn,
            ["Foliage"] = FoliagePicture.Paint, ["People"] = PeoplePicture.Paint, ["Signs"] = SignPicture.Paint, ["Facade"] = FacadePicture.Paint,
            ["Walls"] = WallPicture.Paint, ["Sand"] = GoingPicture.Sand,
        };

    private static readonly Dictionary<string, Func<SceneryBuilder>> Makers =
        new(Enumerable.Range(1, GateMaker.Stalls).ToDictionary(stall => "GateNumber" + stall, Func<SceneryBuilder> (stall) => () => GateMaker.Number(stall)))
        {
            ["Track"] = GroundMaker.Track, ["Grounds"] = Grounds, ["Hills"] = PanoramaMaker.Hills,
            ["PanoCity"] = PanoramaMaker.City, ["PanoMountains"] = PanoramaMaker.Mesas, ["PanoMountains02"] = PanoramaMaker.Peaks,
            ["NightTrackObjects"] = FloodlightMaker.Build, ["FinishPost"] = FinishPostMaker.Build,
            ["Gate"] = GateMaker.Frame, ["GateWheel"] = GateMaker.Wheel,
            ["GateFrontLeft"] = () => GateMaker.FrontDoor(-1), ["GateFrontRight"] = () => GateMaker.FrontDoor(1),
            ["GateRearLeft"] = () => GateMaker.RearDoor(-1), ["GateRearRight"] = () => GateMaker.RearDoor(1),
            ["DirtGallop"] = GallopsMaker.Dirt, ["GrassGallop"] = GallopsMaker.Grass, ["SandGallop"] = GallopsMaker.Sand, ["HillGallop"] = GallopsMaker.Hill,
            ["Pool"] = PoolMaker.Pool, ["Ripple"] = PoolMaker.Ripple,
        };

    private static readonly Lazy<string> Folder = new(() => Caches.FolderOf("course"));
    private static readonly WorkDone Done = new();
    private static readonly Lazy<Task> Making = new(() => Task.Run(MakeWhatIsMissing));

    /// <summary>
    /// Done when all of the racecourse is made. Nobody has to wait for it: what is asked for earlier is made on the spot, which takes a moment.
    /// </summary>
    public static Task Ready => Making.Value;

    /// <summary>How much of the first making is done, from 0 to 1.</summary>
    public static float Progress => Done.Share;

    public static LazyBitmap Picture(string name) =>
        Kept(name + ".picture", LazyBitmap.Find, () => Painters[name](), static (picture, writer) => picture.Write(writer));

    public static SceneryPiece[] Set(string name) => Kept(name + ".meshes", ReadSet, () => Make(name), WriteSet);

    internal static SceneryPiece[] Make(string set) => Makers[set]().Finish();

    private static SceneryBuilder Grounds()
    {
        var build = new SceneryBuilder();
        GroundMaker.AddLawns(build);
        RailMaker.AddTo(build);
        StandMaker.AddTo(build);
        InfieldMaker.AddTo(build);
        ParkMaker.AddTo(build);
        return build;
    }

    private static async Task MakeWhatIsMissing()
    {
        await Trees.Ready;
        foreach (string name in Makers.Keys) MakeIfMissing(name + ".meshes", () => Set(name), 0.2f / Makers.Count);
        foreach (string name in Painters.Keys) MakeIfMissing(name + ".picture", () => Picture(name), 0.8f / Painters.Count);

        static void MakeIfMissing(string file, Action make, float share)
        {
            if (!File.Exists(PathOf(file))) make();
            Done.Add(share);
        }
    }

    private static string PathOf(string file) => Path.Combine(Folder.Value, file);

    private static T Kept<T>(string file, Func<BinaryReader, T> read, Func<T> make, Action<T, BinaryWriter> write) where T : class
    {
        lock (Making) return MadeFiles.ReadOrMake(PathOf(file), read, make, write);
    }

    private static SceneryPiece[] ReadSet(BinaryReader reader) =>
        [.. Enumerable.Range(0, reader.ReadInt32())
            .Select(_ => new SceneryPiece((Coating)reader.ReadInt32(), reader.ReadArray<MeshVertex>(), reader.ReadArray<ushort>()))];

    private static void WriteSet(SceneryPiece[] pieces, BinaryWriter writer)
    {
        writer.Write(pieces.Length);
        foreach (var (coating, vertices, indices) in pieces)
        {
            writer.Write((int)coating);
            writer.WriteArray<MeshVertex>(vertices);
            writer.WriteArray<ushort>(indices);
        }
    }
}
