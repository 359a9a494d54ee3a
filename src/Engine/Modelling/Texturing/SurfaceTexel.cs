using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>What lies under one texel, packed so that the map of a whole body stays small in memory and on disk.</summary>
public readonly struct SurfaceTexel(Vector3 place, Vector3 normal, float openness = 1, float ridge = 0)
{
    /// <summary>Places within this many metres of the origin can be told apart to a fraction of a millimetre.</summary>
    private const float Reach = 3;

    private readonly ushort _x = Pack(place.X), _y = Pack(place.Y), _z = Pack(place.Z);
    private readonly sbyte _normalX = (sbyte)MathF.Round(normal.X * 127), _normalY = (sbyte)MathF.Round(normal.Y * 127),
        _normalZ = (sbyte)MathF.Round(normal.Z * 127);
    private readonly byte _openness = (byte)(Math.Clamp(openness, 0, 1) * 255);
    private readonly sbyte _ridge = (sbyte)(Math.Clamp(ridge, -1, 1) * 127);
    private readonly bool _isCovered = true;

    public Vector3 Place => new Vector3(_x, _y, _z) * (2 * Reach / ushort.MaxValue) - new Vector3(Reach);

    public Vector3 Normal => new Vector3(_normalX, _normalY, _normalZ) / 127;

    /// <summary>1 under a free sky, towards 0 in folds.</summary>
    public float Openness => _openness / 255f;

    /// <summary>Above 0 on ridges, below in grooves.</summary>
    public float Ridge => _ridge / 127f;

    /// <summary>The texel shows the body or its nearest surroundings; all others are never seen.</summary>
    public bool IsCovered => _isCovered;

    /// <summary>The same texel on the other side of the body.</summary>
    public SurfaceTexel Mirrored => new(Place * new Vector3(-1, 1, 1), Normal * new Vector3(-1, 1, 1), Openness, Ridge);

    private static ushort Pack(float value) => (ushort)MathF.Round((value + Reach) / (2 * Reach) * ushort.MaxValue);
}
