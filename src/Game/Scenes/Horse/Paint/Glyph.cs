/*
 * Measures how deep a point lies in a short text, so that a painter can ink numbers without a
 * font. Cover maps the point into a row of boxes, one for each character, and takes the smallest
 * distance that ToStroke finds to their lines. Those lines come from a table filled once, whose
 * curves Round cuts into straight pieces.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Bold digits and one letter, drawn as brush strokes in a box 1 wide and 1.5 high with y pointing up.</summary>
internal static class Glyph
{
    /// <summary>
    /// Half the thickness of a line, since it is compared with the distance from the line's middle:
    /// one at height 0.17 reaches down to 0.035 and stays in the box.
    /// </summary>
    private const float Brush = 0.135f;

    /// <summary>
    /// A stroke joins its points in order, so reordering them changes the shape. A character
    /// without an entry makes Cover throw.
    /// </summary>
    private static readonly Dictionary<char, Vector2[][]> Strokes = new()
    {
        ['0'] = [Round(0.5f, 0.75f, 0.33f, 0.58f, 0, 360)],
        ['1'] = [[new(0.28f, 1.08f), new(0.55f, 1.33f), new(0.55f, 0.17f)]],
        ['2'] = [[.. Round(0.5f, 0.98f, 0.32f, 0.35f, 165, -35), new(0.20f, 0.20f), new(0.86f, 0.20f)]],
        ['3'] = [[.. Round(0.48f, 1.05f, 0.30f, 0.28f, 150, -90), .. Round(0.48f, 0.46f, 0.35f, 0.30f, 90, -150)]],
        ['4'] = [[new(0.66f, 0.17f), new(0.66f, 1.33f), new(0.14f, 0.50f), new(0.90f, 0.50f)]],
        ['5'] = [[new(0.80f, 1.31f), new(0.27f, 1.31f), new(0.23f, 0.80f), .. Round(0.48f, 0.52f, 0.34f, 0.36f, 105, -150)]],
        ['6'] = [Round(0.62f, 0.56f, 0.44f, 0.77f, 68, 180), Round(0.5f, 0.47f, 0.32f, 0.30f, 0, 360)],
        ['7'] = [[new(0.16f, 1.31f), new(0.83f, 1.31f), new(0.40f, 0.17f)]],
        ['8'] = [Round(0.5f, 1.06f, 0.27f, 0.27f, 0, 360), Round(0.5f, 0.47f, 0.33f, 0.31f, 0, 360)],
        ['9'] = [Round(0.38f, 0.94f, 0.44f, 0.77f, -112, 0), Round(0.5f, 1.03f, 0.32f, 0.30f, 0, 360)],
        ['B'] = [[new(0.22f, 0.17f), new(0.22f, 1.33f), new(0.48f, 1.33f), .. Round(0.48f, 1.06f, 0.29f, 0.27f, 90, -90), new(0.22f, 0.78f)],
            [new(0.48f, 0.78f), .. Round(0.48f, 0.47f, 0.34f, 0.30f, 90, -90), new(0.22f, 0.17f)]],
    };

    /// <summary>1 inside the writing, 0 outside, smooth over <paramref name="softness"/> between. The text stands in the middle of a box 1 high.</summary>
    public static float Cover(string text, Vector2 place, float softness)
    {
        float nearest = float.MaxValue;
        // The middle of the text falls on place.X 0.5: with two characters that gives 1, the
        // border between the first box and the second.
        Vector2 at = new((place.X - 0.5f) * 1.5f + text.Length * 0.5f, place.Y * 1.5f);
        for (int i = 0; i < text.Length; i++)
        {
            foreach (var stroke in Strokes[text[i]]) nearest = MathF.Min(nearest, ToStroke(at - new Vector2(i, 0), stroke));
        }
        // The larger edge comes first, so that cover falls as the distance grows.
        return Curves.Smooth(Brush + softness, Brush - softness, nearest);
    }

    private static float ToStroke(Vector2 place, Vector2[] stroke)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < stroke.Length - 1; i++)
        {
            var line = stroke[i + 1] - stroke[i];
            // Clamping keeps the nearest point on the piece itself, which also rounds the ends of
            // a stroke.
            float t = Math.Clamp(Vector2.Dot(place - stroke[i], line) / line.LengthSquared(), 0, 1);
            nearest = MathF.Min(nearest, (place - stroke[i] - line * t).Length());
        }
        return nearest;
    }

    private static Vector2[] Round(float x, float y, float width, float height, float fromDegrees, float toDegrees)
    {
        // Both ends are included, so 17 points make 16 pieces: from 150 to -90 degrees each step
        // is -15, clockwise. Width and height are radii.
        var arc = new Vector2[17];
        for (int i = 0; i < arc.Length; i++)
        {
            (float sin, float cos) = MathF.SinCos((fromDegrees + (toDegrees - fromDegrees) * i / (arc.Length - 1)) * MathF.PI / 180);
            arc[i] = new Vector2(x + cos * width, y + sin * height);
        }
        return arc;
    }
}
