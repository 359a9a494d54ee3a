using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Builds the nodes of one horse, adult with rider or foal: a root whose first child, "3D Model", holds everything visible
/// with the <see cref="SkinnedModel"/> and the <see cref="Animator"/> that move it. Each piece is a node named as in <see cref="HorseParts"/>;
/// what comes and goes with the rider is tagged "Jockey".
/// </summary>
public static class HorseFigure
{
    public const string ModelNode = "3D Model";
    public const string JockeyTag = "Jockey";
    public const string PlayerTag = "Player";
    internal const float MarkerHeight = 2.6f;
    public const string OnlinePlayerTag = "OnlinePlayerIndicator";

    /// <summary>
    /// Below these shares of the picture's height a figure shows its next coarser level; below the last one it is drawn
    /// in one piece.
    /// </summary>
    private static readonly float[] LevelShares = [0.95f, 0.48f];

    /// <summary>
    /// The share of the picture's height below which bridle and girth are left out: a little less than for the other pieces, since a face without them looks
    /// bare.
    /// </summary>
    private const float TackShare = 0.28f;

    public static Node Build(bool isFoal)
    {
        HorseShaders.Register();
        var meshes = isFoal ? HorseMeshes.Foal : HorseMeshes.Adult;
        Node figure = Node.Detached(isFoal ? "Foal" : "Horse"), body = Node.Detached(ModelNode);
        body.SetParent(figure);
        var model = new SkinnedModel { RestBounds = isFoal ? new Ball(new Vector3(0, 0.7f, 0), 1.0f) : new Ball(new Vector3(0, 1.1f, 0.15f), 1.65f) };
        body.AddComponent(model);
        model.SetSkeleton(meshes.Skeleton);
        HorseRig.AddTo(model, isFoal);
        figure.AddComponent<Collider>();

        AddPiece(body, meshes, HorseParts.Body, HorseMaterials.Coat(isFoal), HorseMaterials.Mane(isFoal));
        AddPiece(body, meshes, HorseParts.Tail, HorseMaterials.Hair(HorseParts.Tail));
        AddPiece(body, meshes, HorseParts.Eyes, HorseMaterials.Eyes);
        AddShadow(body, "Shadow", meshes.Shadow);
        AddDistant(body, "DistantHorse", meshes.DistantHorse, DistantPieces.HorsePicture, DistantPieces.Horse);
        if (!isFoal) AddRider(body, meshes);
        AddMarker(figure, PlayerTag).AddComponent<PlayerPointer>();
        AddMarker(figure, OnlinePlayerTag).AddComponent<OnlinePlayerIndicator>();
        return figure;
    }

    private static void AddRider(Node body, HorseMeshes meshes)
    {
        Node[] pieces =
        [
            AddPiece(body, meshes, HorseParts.Saddle, HorseMaterials.Cloth()), AddPiece(body, meshes, HorseParts.Tack, HorseMaterials.Tack),
            AddPiece(body, meshes, HorseParts.Outfit, HorseMaterials.Outfit), AddPiece(body, meshes, HorseParts.Face, HorseMaterials.Face()),
            AddPiece(body, meshes, HorseParts.Shirt, HorseMaterials.Silk(HorseParts.Shirt)),
            AddPiece(body, meshes, HorseParts.Cap, HorseMaterials.Silk(HorseParts.Cap)),
            AddShadow(body, "RiderShadow", meshes.RiderShadow),
            AddDistant(body, "DistantRider", meshes.DistantRider, DistantPieces.RiderPicture, DistantPieces.Rider),
        ];
        foreach (var piece in pieces) piece.Tag = JockeyTag;
        pieces[0].AddComponent<TextureReverser>();
    }

    /// <summary>All levels of detail share one list of materials: a change shows from near and far.</summary>
    private static Node AddPiece(Node body, HorseMeshes meshes, string name, params List<Material> materials)
    {
        Node node = Node.Detached(name);
        for (int level = 0; level < meshes.LevelCount; level++)
        {
            if (meshes.At(level, name) is not { } mesh) continue;
            node.AddComponent(new SkinnedRenderer
            {
                Mesh = mesh,
                Materials = materials,
                Shadows = ShadowCasting.Off,
                SmallestShare = name == HorseParts.Tack && level == meshes.LevelCount - 1 ? TackShare : LevelShares[level],
                LargestShare = level == 0 ? float.PositiveInfinity : LevelShares[level - 1],
            });
        }
        node.SetParent(body);
        return node;
    }

    private static Node AddDistant(Node body, string name, Mesh? mesh, (int Width, int Height) picture, OrderedDictionary<string, Vector4> areas)
    {
        Node node = Node.Detached(name);
        var pieces = from area in areas select PieceOf(body, area.Key, area.Value);
        node.AddComponent(new DistantModel(mesh!, picture, [.. pieces]) { LargestShare = LevelShares[^1] });
        node.SetParent(body);
        return node;
    }

    /// <summary>Finds a piece for the distant mesh. The mane is the second part of the body.</summary>
    private static DistantPiece PieceOf(Node body, string name, Vector4 area)
    {
        bool isMane = name == HorseParts.Mane;
        Node piece = body.Children.First(piece => piece.Name == (isMane ? HorseParts.Body : name));
        return new DistantPiece(piece.GetComponent<SkinnedRenderer>()!, isMane ? 1 : 0, area, HasHoles: isMane || name == HorseParts.Tail);
    }

    private static Node AddShadow(Node body, string name, Mesh mesh)
    {
        Node node = Node.Detached(name);
        node.AddComponent(new SkinnedRenderer { Mesh = mesh, Shadows = ShadowCasting.Only });
        node.SetParent(body);
        return node;
    }

    private static Node AddMarker(Node figure, string tag)
    {
        Node marker = Node.Detached(tag);
        marker.Tag = tag;
        marker.SetActive(false);
        marker.LocalPosition = new Vector3(0, MarkerHeight, 0);
        marker.SetParent(figure);
        return marker;
    }
}
