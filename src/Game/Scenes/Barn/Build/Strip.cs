using System.Numerics;

namespace Klavern;

/// <summary>A strip of the picture of materials: boards with their worn edges, rope, and plain paint.</summary>
internal readonly record struct Strip(int Index, float Offset)
{
    public const int Count = 8, WoodCount = 6;

    /// <summary>So many units of length lie between the strip's ends.</summary>
    private const float Length = 8;

    public static Strip Pick(Stuff stuff, Random random) => new(stuff switch
    {
        Stuff.Wood => random.Next(WoodCount),
        Stuff.Rope => WoodCount,
        _ => WoodCount + 1,
    }, random.NextSingle());

    public Vector2 Uv(float across, float along) => new((Index + 0.03f + 0.94f * across) / Count, Offset + along / Length);
}
