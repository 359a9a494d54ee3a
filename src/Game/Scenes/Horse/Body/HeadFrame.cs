using System.Numerics;

namespace Klavern;

/// <summary>Places on the horse's head, measured along the face from the poll and out from the line of the forehead.</summary>
public static class HeadFrame
{
    /// <summary>How far the face points below level, in degrees.</summary>
    public const float Slope = 46;

    public static readonly Vector3 Poll = new(0, 1.985f, 1.125f);

    private const float Size = 1.05f;

    private static readonly float Cos = MathF.Cos(Slope * MathF.PI / 180);
    private static readonly float Sin = MathF.Sin(Slope * MathF.PI / 180);

    /// <summary>Straight out of the forehead.</summary>
    public static Vector3 Outwards => new(0, Cos, Sin);

    public static Vector3 At(float along, float outwards, float side = 0) =>
        Poll + new Vector3(side, (outwards * Cos - along * Sin) * Size, (along * Cos + outwards * Sin) * Size);

    /// <summary>The opposite of <see cref="At"/>: X is the distance along the face, Y the height over it.</summary>
    public static Vector2 Locate(Vector3 place)
    {
        var d = place - Poll;
        return new Vector2(d.Z * Cos - d.Y * Sin, d.Y * Cos + d.Z * Sin) / Size;
    }
}
