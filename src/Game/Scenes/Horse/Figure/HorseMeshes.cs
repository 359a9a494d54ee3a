using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The cache of the meshes that all horses share, in the graphics memory.</summary>
[KeptAcrossTests]
internal sealed class HorseMeshes
{
    private static HorseMeshes? _adult;
    private static HorseMeshes? _foal;

    private readonly List<Dictionary<string, Mesh>> _levels = [];

    private HorseMeshes(HorseModel model, Skeleton skeleton, Func<SkinnedMeshData, SkinnedMeshData> shape, Func<string, bool> isWorn)
    {
        Skeleton = skeleton;
        foreach (var level in model.Levels)
        {
            Dictionary<string, SkinnedMeshData> pieces = level.Where(piece => isWorn(piece.Name)).Select(shape).ToDictionary(piece => piece.Name);
            if (level == model.Levels[^1])
            {
                DistantHorse = DistantPieces.Join("DistantHorse", DistantPieces.Horse, pieces);
                DistantRider = pieces.ContainsKey(HorseParts.Shirt) ? DistantPieces.Join("DistantRider", DistantPieces.Rider, pieces) : null;
                break;
            }
            var meshes = new Dictionary<string, Mesh> { [HorseParts.Body] = Mesh.FromModel(HorseParts.Body, pieces[HorseParts.Body], pieces[HorseParts.Mane]) };
            foreach (var (name, piece) in pieces)
            {
                if (name is not (HorseParts.Body or HorseParts.Mane)) meshes[name] = Mesh.FromModel(name, piece);
            }
            _levels.Add(meshes);
        }
        Shadow = Mesh.FromModel("Shadow", shape(model.Shadow));
        RiderShadow = Mesh.FromModel("RiderShadow", model.RiderShadow);
    }

    public static HorseMeshes Adult => _adult ??= new HorseMeshes(HorseModel.Current, HorseSkeleton.Adult, piece => piece, _ => true);

    public static HorseMeshes Foal => _foal ??= new HorseMeshes(HorseModel.Current, FoalShape.Skeleton, FoalShape.Shape,
        name => name is HorseParts.Body or HorseParts.Mane or HorseParts.Tail or HorseParts.Eyes);

    public Skeleton Skeleton { get; }
    public Mesh Shadow { get; }
    public Mesh RiderShadow { get; }

    /// <summary>The single mesh of a horse or its rider in the last level of detail.</summary>
    public Mesh? DistantHorse { get; }

    public Mesh? DistantRider { get; }

    /// <summary>How many levels of detail there are before the last one, in which horse and rider are a single mesh each.</summary>
    public int LevelCount => _levels.Count;

    /// <summary>The piece at a level of detail, or null where it is too small to show.</summary>
    public Mesh? At(int level, string piece) => _levels[level].GetValueOrDefault(piece);
}
