using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The lowest level of detail. From afar a horse is one mesh with one small picture, and so is its rider: a field of twelve takes two dozen drawings.
/// These are the pieces of both and where each is painted, as left, top, width and height in shares.
/// </summary>
internal static class DistantPieces
{
    public static readonly (int Width, int Height) HorsePicture = (640, 512), RiderPicture = (512, 512);

    public static readonly OrderedDictionary<string, Vector4> Horse = new()
    {
        [HorseParts.Body] = new(0, 0, 0.8f, 1), [HorseParts.Mane] = new(0.8f, 0, 0.2f, 0.5f), [HorseParts.Tail] = new(0.8f, 0.5f, 0.2f, 0.5f),
    };

    public static readonly OrderedDictionary<string, Vector4> Rider = new()
    {
        [HorseParts.Shirt] = new(0, 0, 0.5f, 0.5f), [HorseParts.Outfit] = new(0.5f, 0, 0.5f, 0.5f), [HorseParts.Saddle] = new(0, 0.5f, 0.5f, 0.5f),
        [HorseParts.Face] = new(0.5f, 0.5f, 0.5f, 0.25f), [HorseParts.Cap] = new(0.5f, 0.75f, 0.5f, 0.25f),
    };

    /// <summary>Solid pieces first; a second part holds hair and cloth, which show both sides.</summary>
    public static Mesh Join(string name, OrderedDictionary<string, Vector4> areas, IReadOnlyDictionary<string, SkinnedMeshData> pieces)
    {
        var parts = areas.ToLookup(area => area.Key is HorseParts.Mane or HorseParts.Tail or HorseParts.Saddle, area => Move(pieces[area.Key], area.Value));
        return Mesh.FromModel(name, SkinnedMeshData.Join(name, [.. parts[false]]), SkinnedMeshData.Join(name, [.. parts[true]]));
    }

    private static SkinnedMeshData Move(SkinnedMeshData piece, Vector4 area) =>
        piece with
        {
            Uvs = [.. piece.Uvs.Select(uv => new Vector2(area.X, area.Y) + Vector2.Clamp(uv, Vector2.Zero, Vector2.One) * new Vector2(area.Z, area.W))],
        };
}
