/*
 * Paints eight strips side by side: x picks the strip and the place across it, y runs along it.
 * Paint hands each pixel to the painter of its strip, in the order set by the constants of Strip,
 * so the two must change together. Most painters take y as a point on a circle and sample noise
 * there, which makes the ends meet; NamePlate takes it as a plain share of the length. Painted
 * builds on Wood.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Paints the strips of <see cref="Strip"/>. It goes on without a seam along the strips.</summary>
internal static class StuffPicture
{
    private const int Size = 1024;
    private static readonly Vector3 Sapwood = new(0.96f, 0.88f, 0.77f), Heartwood = new(0.60f, 0.47f, 0.37f);

    /// <summary>
    /// Made once, as Paint consults them for each pixel of the plates. Index 0 holds the number 1.
    /// </summary>
    private static readonly Lettering[] StallNumbers = [.. Enumerable.Range(1, Strip.Plates).Select(number => new Lettering($"{number}"))];

    public static Bitmap Paint() => Bitmap.Paint(Size, Size, (x, y) =>
    {
        // For example, x = 300 gives 2.348: strip 2, at 0.348 of its width.
        float place = (x + 0.5f) / Size * Strip.Count;
        int strip = (int)place;
        float across = place - strip, turn = MathF.Tau * y / Size;
        var ring = new Vector3(MathF.Cos(turn), MathF.Sin(turn), 0);
        var color = strip switch
        {
            < Strip.WoodCount => Wood(ring, across, strip),
            < Strip.NamePlate => Painted(ring, across, strip),
            Strip.NamePlate => NamePlate((y + 0.5f) / Size, across),
            Strip.Hay => Hay(ring, across),
            _ => Plain(ring, across),
        };
        return new Vector4(color, 1);
    });

    private static Vector3 Wood(Vector3 ring, float across, int board)
    {
        // Moves each board to another region of the noise, so that no two share their grain.
        var seed = new Vector3(0, 0, board * 37.3f);
        float wander = Noise.Clouds(ring * 0.8f + new Vector3(0, 0, across * 0.9f) + seed, 2);

        // Few knots; the grain flows round them.
        float knot = Noise.Spots(ring * 1.3f + new Vector3(0, 0, across * 0.7f) + seed, 0.04f, 0.10f, out _);
        // 1 close to a knot and 0 far from it; added to the ring coordinate below, it bends the
        // grain aside.
        float aroundKnot = Curves.Smooth(3.2f, 0.9f, knot);

        // The coordinate changes much faster across the board than along it, which draws the noise
        // out into long lines. Fibres use the same trick at finer scales.
        float rings = Noise.Value(ring * 0.9f + new Vector3(0, 0, across * 14 + wander * 8 + aroundKnot * 2.5f) + seed);
        float fibre = Noise.Value(ring * 5 + new Vector3(0, 0, across * 60) + seed), fine = Noise.Value(ring * 14 + new Vector3(0, 0, across * 130) + seed);
        float weather = Noise.Clouds(ring * 2.2f + new Vector3(0, 0, across * 2) + seed * 2, 3);
        // The terms can add up to less than 0 or more than 1, hence the clamp before blending.
        float dark = 0.34f * rings + 0.22f * fibre + 0.14f * fine + 0.45f * (weather - 0.3f) + 0.3f * Curves.Smooth(1, 0.3f, knot);
        var color = Vector3.Lerp(Sapwood, Heartwood, Math.Clamp(dark, 0, 1));

        // Cracks along the grain, edges rubbed bright and a dark gap to the next board.
        float crack = Curves.Smooth(0.84f, 0.93f, Noise.Value(ring * 2.0f + new Vector3(0, 0, across * 34 + 9) + seed));
        float edge = MathF.Min(across, 1 - across);
        color *= 1 - 0.35f * crack;
        color *= 1 - 0.12f * Curves.Smooth(1.1f, 0.3f, knot);
        // One factor rises and the other falls, so their product brightens only a narrow band
        // beside the edge.
        color *= 1 + 0.10f * Curves.Smooth(0.03f, 0.06f, edge) * Curves.Smooth(0.14f, 0.07f, edge);
        // The outermost rim keeps 40% of its colour, which reads as the gap.
        return color * (0.40f + 0.60f * Curves.Smooth(0.006f, 0.04f, edge));
    }

    /// <summary>Grain and gaps show through the paint, but not the wood's colour.</summary>
    private static Vector3 Painted(Vector3 ring, float across, int board) =>
        new((0.44f + 0.64f * Wood(ring, across, board).Y) * (0.72f + 0.28f * Curves.Smooth(0.03f, 0.075f, MathF.Min(across, 1 - across))));

    private static Vector3 Hay(Vector3 ring, float across)
    {
        // Shifts the stalks sideways by a slowly changing amount, so that they weave instead of
        // running straight.
        float tangle = 7 * Noise.Clouds(ring * 6 + new Vector3(0, 0, across * 5), 2);
        float stalk = Noise.Value(ring * 16 + new Vector3(0, 0, across * 44 + tangle));
        return Vector3.Lerp(new(0.64f, 0.59f, 0.50f), Vector3.One, Curves.Smooth(0.15f, 0.75f, stalk));
    }

    /// <summary>The number plates, one for each stall, end to end: the number is engraved, with a line round it.</summary>
    private static Vector3 NamePlate(float along, float up)
    {
        // The whole part is the plate's index and the fraction the place along it. As along stays
        // below 1, the index stays within StallNumbers.
        float plate = along * Strip.Plates;
        // Measured from the plate's middle in plate heights, so x runs from -0.75 to 0.75 and
        // digits are not stretched.
        var place = new Vector2((plate % 1 - 0.5f) * Strip.PlateShape, up - 0.5f);
        float fromEdge = MathF.Min(Strip.PlateShape / 2 - MathF.Abs(place.X), 0.5f - MathF.Abs(place.Y));
        // The larger of the two, so that a digit touching the line is not cut twice as deep.
        float cut = MathF.Max(StallNumbers[(int)plate].Cover(place / 0.5f), fromEdge is > 0.08f and < 0.12f ? 1 : 0);
        return new Vector3((0.8f + 0.2f * up) * (1 - 0.7f * cut));
    }

    private static Vector3 Plain(Vector3 ring, float across) => Vector3.One * (0.86f + 0.14f * Noise.Clouds(ring * 3 + new Vector3(0, 0, across * 5), 3));
}
