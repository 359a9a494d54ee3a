using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Horse and rider as plain data, the same for every horse; coats, silks and numbers are painted on separately.</summary>
public sealed class HorseModel
{
    /// <summary>The pieces by level of detail: 0 for portraits and the barn, 1 for riders close to the camera, 2 for the field.</summary>
    public required IReadOnlyList<IReadOnlyList<SkinnedMeshData>> Levels { get; init; }

    /// <summary>Horse and rider in one closed piece, only for casting shadows.</summary>
    public required SkinnedMeshData Shadow { get; init; }

    /// <summary>Shadow of a horse without rider.</summary>
    public required SkinnedMeshData BareShadow { get; init; }

    /// <summary>
    /// By the piece's name: normals in the space of the rest pose (red, green, blue from -1 to 1) with ambient occlusion in alpha.
    /// Pieces without one use their vertex normals.
    /// </summary>
    public required IReadOnlyDictionary<string, Picture> Reliefs { get; init; }

    /// <summary>By the piece's name: colours of the pieces that look the same on every horse, and the light grey strands of mane and tail.</summary>
    public required IReadOnlyDictionary<string, Picture> Paintings { get; init; }

    /// <summary>What lies under the texels of the pieces that are painted per horse.</summary>
    public required IReadOnlyDictionary<string, SurfaceMap> Maps { get; init; }

    /// <param name="textureSize">Width of the coat's textures.</param>
    public static HorseModel Make(int textureSize = 2048) => HorseModelMaker.Make(textureSize);
}
