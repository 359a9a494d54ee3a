/*
 * Sculpts the horse's body and the rider's pieces from distance fields and turns them into skinned
 * meshes, pictures and surface maps. Make is the way in: the constructor first finishes all
 * sculptures, the field used for occlusion and the skin weights of the body; only then are the
 * levels built in parallel from that shared state, which they just read. Each level unfolds the
 * sculptures, then adds hair, saddle cloth and tack, bound to the bones in different ways.
 * Sculptures carry one hull more than there are shown levels, and the shadows are made from that
 * last one.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Models horse and rider from their anatomy. Takes several seconds on all cores, so the result is kept in a cache.</summary>
public sealed class HorseModelMaker
{
    /// <summary>How many levels of detail are shown; the one after them casts the shadow.</summary>
    private const int Levels = 3;

    /// <summary>The number of the head's region, as <see cref="BodyRegion"/> gives it.</summary>
    private const int HeadRegion = 3;

    /// <summary>Eyes, nose and mouth, of those that <see cref="FaceRegion"/> cuts.</summary>
    private const int Features = 1;

    /// <summary>
    /// Bones that may pull on the body's skin. Bone 0, the root, is left out, and so are ears and
    /// tail: BindEar sets the ears' weights afterwards, and the tail is a mesh of its own bound to
    /// TailBoneSet.
    /// </summary>
    private static readonly int[] HorseBoneSet =
        [.. Enumerable.Range(1, HorseBones.HorseCount - 1).Where(bone => bone is < HorseBones.EarRight or > HorseBones.TailEnd)];
    private static readonly int[] TailBoneSet = [HorseBones.TailDock, HorseBones.TailMiddle, HorseBones.TailEnd];
    /// <summary>
    /// The second argument of Range is a count, so the set ends just before ReinRight and the reins
    /// do not pull on the rider. His head is missing too, because BindRider gives it its share by
    /// position.
    /// </summary>
    private static readonly int[] RiderBoneSet =
        [.. Enumerable.Range(HorseBones.HorseCount, HorseBones.ReinRight - HorseBones.HorseCount).Where(bone => bone != HorseBones.RiderHead)];

    private readonly Skeleton _skeleton = HorseSkeleton.Adult;
    private readonly Sculpture _body;
    private readonly Dictionary<string, Sculpture> _riderPieces;
    /// <summary>
    /// Weights of the body's vertices, one set per hull in _body.Levels and with the same index,
    /// the shadow's hull included. Weights of one level never fit the vertices of another.
    /// </summary>
    private readonly SkinWeights[] _skin;

    /// <summary>All solid pieces together, for the ambient occlusion between them.</summary>
    private readonly DistanceField _surroundings = new();

    /// <summary>
    /// The body is sculpted on a worker thread while this thread makes the rider's pieces.
    /// Everything after that needs the finished results, and the fields must be complete before
    /// MakeLevel runs, since the levels share them without a lock.
    /// </summary>
    private HorseModelMaker(int textureSize, WorkDone done)
    {
        var horse = HorseAnatomy.Build();
        // The body counts for 0.6 of the progress and each of the rider's four pieces for 0.08.
        var making = Task.Run(() => Sculpture.Make(horse, BodySettings(textureSize) with { OnDone = share => done.Add(share * 0.6f) }));
        (string Name, DistanceField Field, SculptureSettings Settings)[] clothes =
        [
            (HorseParts.Shirt, RiderAnatomy.Shirt(), Settings(0.007f, 2600, 640, 160, 70)),
            (HorseParts.Outfit, RiderAnatomy.Outfit(), Settings(0.007f, 3000, 800, 220, 90)),
            (HorseParts.Face, RiderHeadAnatomy.Skin(), Settings(0.003f, 4600, 700, 130, 30)
                with { Importance = FaceImportance, TextureSize = textureSize / 4, RegionOf = FaceRegion, DensityOf = region => region == Features ? 2 : 1 }),
            (HorseParts.Cap, RiderHeadAnatomy.Cap(), Settings(0.0035f, 1100, 220, 64, 30) with { TextureSize = textureSize / 4 }),
        ];
        _riderPieces = clothes.AsParallel().ToDictionary(piece => piece.Name, piece => Sculpture.Make(piece.Field, piece.Settings));
        // Waits for the body; a failure in its task surfaces here.
        _body = making.Result;
        _surroundings.Shapes.Add(new FieldShape(horse));
        foreach (var piece in _riderPieces.Values) _surroundings.Shapes.Add(new FieldShape(piece.Field));
        // Covers all four hulls, so that _skin[Levels] exists for MakeShadow.
        _skin = [.. _body.Levels.Select(BindBody)];

        // Common settings of the rider's pieces. The triangle counts go from the finest hull to
        // the shadow's, so there must be Levels + 1 of them. With a body texture of 2048 a piece
        // gets 1024, unless it overrides that as face and cap do with 512.
        SculptureSettings Settings(float cell, params int[] triangles) =>
            new() { Cell = cell, Triangles = triangles, TextureSize = textureSize / 2, OnDone = share => done.Add(share * 0.08f) };
    }

    /// <summary>
    /// Builds the whole model; textureSize is the size of the body's texture, from which the other
    /// pieces' sizes are derived. Reliefs and Maps both come from Sculptures and so have the same
    /// keys, while mane, tail, eyes and tack only have paintings.
    /// </summary>
    public static HorseModel Make(int textureSize, WorkDone done)
    {
        var maker = new HorseModelMaker(textureSize, done);
        List<SkinnedMeshData>[] levels = new List<SkinnedMeshData>[Levels];
        // Each run writes only its own slot of the array, so no lock is needed.
        Parallel.For(0, Levels, level => levels[level] = maker.MakeLevel(level));
        return new HorseModel
        {
            Levels = levels,
            Shadow = maker.MakeShadow(),
            RiderShadow = maker.MakeRiderShadow(),
            Reliefs = maker.Sculptures().ToDictionary(piece => piece.Name, LazyBitmap (piece) => ReliefPicture.Draw(piece.Sculpture.Map)),
            Paintings = new Dictionary<string, LazyBitmap>
            {
                [HorseParts.Body] = MarkingsPicture.Draw(maker._body.Map),
                [HorseParts.Mane] = HairPicture.Draw(3, 0.45f),
                [HorseParts.Tail] = HairPicture.Draw(4, 0.55f),
                [HorseParts.Eyes] = EyeMaker.Draw(),
                [HorseParts.Tack] = TackColors.Draw(),
                [HorseParts.Outfit] = OutfitPicture.Draw(maker._riderPieces[HorseParts.Outfit].Map),
            },
            Maps = maker.Sculptures().ToDictionary(piece => piece.Name, piece => new Func<SurfaceMap>(() => piece.Sculpture.Map)),
        };
    }

    /// <summary>
    /// Importance favours the places where detail shows: in front of z = 1 it is 14 above y = 2 and
    /// 6 between 1.5 and 2, it is 4 for the legs below 0.75, and 1 elsewhere. The joint between
    /// neck and head at (0, 1.90, 1.065), for example, gets 6. The fourth triangle count belongs to
    /// the shadow's hull.
    /// </summary>
    private static SculptureSettings BodySettings(int textureSize) => new()
    {
        Cell = 0.0058f,
        Triangles = [12000, 3400, 1150, 620],
        TextureSize = textureSize,
        Importance = place => place is { Z: > 1.0f, Y: > 1.5f } ? place.Y > 2.0f ? 14 : 6 : place.Y < 0.75f ? 4 : 1,
        RegionOf = BodyRegion,
        DensityOf = region => region == HeadRegion ? 1.45f : 1,
    };

    /// <summary>The region of the body in which a place lies: trunk, legs, head or neck. They are cut apart so that they pack well on the texture.</summary>
    private static int BodyRegion(Vector3 place)
    {
        // The order of the tests matters: legs go first, by height alone, and are split into fore
        // and hind at z = -0.1.
        if (place.Y < 0.88f) return place.Z > -0.1f ? 1 : 2;
        // The cut behind the head slants: it lies at z = 1.03 for y = 1.86, but at 1.354 for y =
        // 1.5, which leaves the throat to the neck. It has to be tested before the neck, whose
        // condition many places on the head meet as well.
        if (place.Y > 1.3f && place.Z > 1.03f + 0.9f * (1.86f - place.Y)) return HeadRegion;
        // The neck's cut leans forward with height. At (0, 1.60, 0.81) the value is 0.81 - 0.105 =
        // 0.705, more than 0.52, so the place belongs to the neck.
        return place.Y > 1.2f && place.Z - 0.35f * (place.Y - 1.3f) > 0.52f ? 4 : 0;
    }

    /// <summary>
    /// The height keeps the hands out: they reach as far forward as the face, but the wrist is only
    /// at y = 1.665.
    /// </summary>
    private static int FaceRegion(Vector3 place) => place is { Y: > 1.97f, Z: > 0.575f } ? Features : 0;

    private static float FaceImportance(Vector3 place) => place.Y > 1.98f && place.Z > 0.57f ? 3 : 1;

    /// <summary>
    /// The body first, then the rider's pieces, each under its name in HorseParts.
    /// </summary>
    private IEnumerable<(string Name, Sculpture Sculpture)> Sculptures() =>
        _riderPieces.Select(piece => (piece.Key, piece.Value)).Prepend((HorseParts.Body, _body));

    /// <summary>
    /// Weights by distance come first, then smoothing, and the ears last, since smoothing would
    /// spread their sharp border over the skull.
    /// </summary>
    private SkinWeights BindBody(Hull surface)
    {
        var weights = new SkinWeights(surface.Places.Count, HorseBones.Count);
        weights.BindByDistance(surface.Places, _skeleton, HorseBoneSet, 5, AcrossTheMiddle);
        // A fine mesh has shorter edges and needs more rounds to blend over the same stretch of
        // skin. Hulls close to their wanted triangle counts of 12000, 3400, 1150 and 620 get 10,
        // 6, 3 and 3 rounds.
        int rounds = surface.TriangleCount > 6000 ? 10 : surface.TriangleCount > 2000 ? 6 : 3;
        // The value rises from about 0.035 below y = 0.62 to about 0.123 above 0.95, so the slim
        // legs are blended less than the trunk.
        weights.Smooth(surface, rounds, place => MathF.Sqrt(0.0012f + 0.014f * Curves.Smooth(0.62f, 0.95f, place.Y)));
        for (int i = 0; i < weights.Vertices; i++) BindEar(weights[i], surface.Places[i]);
        return weights;
    }

    /// <summary>
    /// Extra distance to a leg's bone near the middle of the trunk, where legs pull less on the skin, or they would drag breast and belly along.
    /// </summary>
    private static float AcrossTheMiddle(Vector3 place, Bone bone) =>
        bone.Side != 0 && place.Y > 0.9f && MathF.Abs(place.X) < 0.06f ? (0.06f - MathF.Abs(place.X)) * 12 : 0;

    /// <summary>
    /// Hands part of a vertex's weight over to the ear on its side, and leaves vertices outside the
    /// ear untouched.
    /// </summary>
    private void BindEar(Span<float> weights, Vector3 place)
    {
        int bone = place.X > 0 ? HorseBones.EarRight : HorseBones.EarLeft;
        var ear = _skeleton[bone];
        // The ear's bone is about 0.17 long, so 0.22 takes in its tip. The last test measures
        // sideways only and keeps out the skull around the root.
        if (place.Y < ear.Head.Y || (place - ear.Head).Length() > 0.22f || (place with { Y = 0 } - ear.Head with { Y = 0 }).Length() > 0.055f) return;
        // Nothing up to 1.5 cm above the root, everything from 5 cm on, so the base of the ear
        // bends softly.
        float share = Curves.Smooth(0.015f, 0.05f, place.Y - ear.Head.Y);
        // Scaling before adding keeps the sum: with a share of 0.5, a weight of 1 on the head
        // becomes 0.5 on the head and 0.5 on the ear.
        foreach (ref float weight in weights) weight *= 1 - share;
        weights[bone] += share;
    }

    /// <summary>
    /// Runs for several levels at once, so it may only read the maker's fields.
    /// </summary>
    private List<SkinnedMeshData> MakeLevel(int level)
    {
        var path = new SkinPath(_body.Field);
        var meshes = new List<SkinnedMeshData> { Unfolded(HorseParts.Body, _body, level, _skin[level]) };
        foreach (var (name, piece) in _riderPieces) meshes.Add(Unfolded(name, piece, level, BindRider(name, piece.Levels[level])));
        meshes.Add(OnSkin(HorseParts.Mane, HairMaker.Mane(_body.Field, level), level));
        meshes.Add(Tail(HairMaker.Tail(level)));
        meshes.Add(Cloth(SaddleMaker.Cloth(path, level)));
        // The coarsest shown level ends here and has neither eyes nor tack.
        if (level == Levels - 1) return meshes;
        var eyes = EyeMaker.Make(coarse: level > 0);
        meshes.Add(eyes.Finish(HorseParts.Eyes, Firm(eyes.Count, HorseBones.Head)));
        meshes.Add(Tack(path, level));
        return meshes;
    }

    private static SkinnedMeshData Unfolded(string name, Sculpture piece, int level, SkinWeights weights)
    {
        (var sketch, var sources) = MeshSketch.Unfold(piece.Levels[level], piece.Layout, piece.Field);
        // Unfolding can split a vertex along a seam, while the weights are counted per vertex of
        // the hull; sources leads from one to the other.
        return sketch.Finish(name, weights, sources);
    }

    /// <summary>
    /// Binds a piece to the rider's body by distance, then overrides neck and head, which blend
    /// from chest to head.
    /// </summary>
    private SkinWeights BindRider(string piece, Hull surface)
    {
        var weights = new SkinWeights(surface.Places.Count, HorseBones.Count);
        weights.BindByDistance(surface.Places, _skeleton, RiderBoneSet, 6);
        // The shirt skips the loop entirely: its shoulders, near (0.16, 1.945, 0.395), would pass
        // the test and follow the head.
        for (int i = 0; i < weights.Vertices && piece != HorseParts.Shirt; i++)
            if (surface.Places[i] is { Y: > 1.9f, Z: > 0.3f } place) weights.Fix(i, HorseBones.RiderChest, HorseBones.RiderHead, ShareOfHead(place));
        return weights;
    }

    /// <summary>
    /// How much a place of the rider moves with his head, from 0 to 1. Face and helmet keep their shape however far he looks up; only the neck bends.
    /// </summary>
    private static float ShareOfHead(Vector3 place) =>
        MathF.Max(Curves.Smooth(-0.055f, 0.005f, Vector3.Dot(place - RiderJoints.Nape, new Vector3(0, 0.66f, 0.75f))), Curves.Smooth(2.04f, 2.07f, place.Y));

    /// <summary>Binds hair to the bones as the skin below it is bound, so that it moves with it.</summary>
    private SkinnedMeshData OnSkin(string name, MeshSketch sketch, int level)
    {
        sketch.Occlude(_surroundings);
        var weights = new SkinWeights(sketch.Count, HorseBones.Count);
        // Places and weights must come from the same level of the body.
        weights.CopyNearest(sketch.Places, _body.Levels[level].Places, _skin[level]);
        return sketch.Finish(name, weights);
    }

    /// <summary>Binds the saddle cloth to the bones of the back: the skin that slides over shoulder and flank would pull its number out of shape.</summary>
    private SkinnedMeshData Cloth(MeshSketch sketch)
    {
        sketch.Occlude(_surroundings);
        var weights = new SkinWeights(sketch.Count, HorseBones.Count);
        for (int i = 0; i < sketch.Count; i++) BindToBack(weights, i, sketch.Places[i]);
        return sketch.Finish(HorseParts.Saddle, weights);
    }

    /// <summary>
    /// The limits run backwards on purpose: a place at z = 0.15 or further forward follows the
    /// thorax alone, one at -0.35 or further back the pelvis alone.
    /// </summary>
    private static void BindToBack(SkinWeights weights, int vertex, Vector3 place) =>
        weights.Fix(vertex, HorseBones.Thorax, HorseBones.Pelvis, Curves.Smooth(0.15f, -0.35f, place.Z));

    private SkinnedMeshData Tail(MeshSketch sketch)
    {
        sketch.Occlude(_surroundings);
        var weights = new SkinWeights(sketch.Count, HorseBones.Count);
        weights.BindByDistance(sketch.Places, _skeleton, TailBoneSet, 2.2f);
        return sketch.Finish(HorseParts.Tail, weights);
    }

    /// <summary>
    /// Saddle, bridle, stirrups and goggles share one mesh. The bindings are collected first
    /// because the weights need the final number of vertices.
    /// </summary>
    private SkinnedMeshData Tack(SkinPath path, int level)
    {
        var sketch = new MeshSketch();
        SaddleMaker.AddSaddle(sketch, path, level);
        var bound = new List<(int Vertex, int From, float Share, int To)>();
        BridleMaker.AddTo(sketch, path, level, (vertex, from, share, to) => bound.Add((vertex, from, share, to)));
        int goggles = sketch.Count;
        GogglesMaker.AddTo(sketch, level);
        // Everything added since the count was taken is goggles and moves with the rider's head.
        for (int i = goggles; i < sketch.Count; i++) bound.Add((i, HorseBones.RiderHead, 0, HorseBones.RiderHead));
        sketch.Occlude(_surroundings);
        var weights = new SkinWeights(sketch.Count, HorseBones.Count);
        weights.CopyNearest(sketch.Places, _body.Levels[level].Places, _skin[level]);
        // Also catches bridle and reins, which is why the collected bindings are applied after it.
        // Parts of the saddlery lower down, such as the girth, keep the weights of the skin beside
        // them.
        for (int i = 0; i < sketch.Count; i++)
            if (sketch.Places[i].Y > 1.15f) BindToBack(weights, i, sketch.Places[i]);
        foreach (var (vertex, from, share, to) in bound) weights.Fix(vertex, from, to, share);
        return sketch.Finish(HorseParts.Tack, weights);
    }

    /// <summary>
    /// Ties all vertices to a single bone, so that the piece moves without bending.
    /// </summary>
    private static SkinWeights Firm(int vertices, int bone)
    {
        var weights = new SkinWeights(vertices, HorseBones.Count);
        for (int i = 0; i < vertices; i++) weights.Fix(i, bone);
        return weights;
    }

    /// <summary>
    /// Takes the body's extra hull, but the tail of the coarsest shown level, as Tail has no
    /// coarser one asked of it here.
    /// </summary>
    private SkinnedMeshData MakeShadow() =>
        SkinnedMeshData.Join("Shadow", [Unfolded("", _body, Levels, _skin[Levels]), Tail(HairMaker.Tail(Levels - 1))]);

    /// <summary>
    /// Joins the extra hulls of all the rider's pieces, each bound as its shown levels are.
    /// </summary>
    private SkinnedMeshData MakeRiderShadow() => SkinnedMeshData.Join("RiderShadow",
        [.. _riderPieces.Select(piece => Unfolded("", piece.Value, Levels, BindRider(piece.Key, piece.Value.Levels[Levels])))]);
}
