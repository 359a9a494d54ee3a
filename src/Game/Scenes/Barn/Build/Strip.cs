using System.Numerics;

namespace Klavern;

/// <summary>A strip of the picture of materials: bare and painted boards with their worn edges, number plates, hay, and plain colour.</summary>
internal readonly record struct Strip(int Index, float Offset)
{
    public const int Count = 8, WoodCount = 3, PaintedCount = 2;
    public const int NamePlate = WoodCount + PaintedCount, Hay = NamePlate + 1, Plain = NamePlate + 2;

    /// <summary>How many number plates lie on their strip, one for each stall, and how many times as long as high each is.</summary>
    public const int Plates = BarnPlan.StallsPerSide * 2;
    public const float PlateShape = 1.5f;

    /// <summary>The length in the barn that one run of the strip covers.</summary>
    public const float Length = 8;

    public static Strip Pick(Stuff stuff, Random random) => new(stuff switch
    {
        Stuff.Wood => random.Next(WoodCount),
        Stuff.Painted => WoodCount + random.Next(PaintedCount),
        Stuff.Hay => Hay,
        _ => Plain,
    }, random.NextSingle());

    public Vector2 Uv(float across, float along) => new((Index + 0.03f + 0.94f * across) / Count, Offset + along / Length);
}
