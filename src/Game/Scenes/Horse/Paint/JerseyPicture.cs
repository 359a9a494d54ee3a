/*
 * Paints a small picture of a shirt from the same pattern functions that colour the rider's silks.
 * Paint looks the pattern up and has Average sample ColorAt several times within a pixel; ColorAt
 * finds body, sleeve or outline and describes the place to the pattern as a SilkPlace. The shape
 * tests take a point folded onto the right half, while the pattern gets the signed x, so patterns
 * may differ between the sides.
 */
using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// A shirt laid out flat, to choose a pattern from. Coordinates run from -1 to 1, y down; one side is drawn and mirrored.
/// </summary>
internal static class JerseyPicture
{
    public const int Size = 144;

    private const int SamplesPerSide = 2;
    private const float Outline = 0.05f, HalfWidth = 0.43f, Hem = 0.82f, Neck = -0.70f;
    /// <summary>
    /// Patterns measure across the shirt in metres, so the body's edge at 0.43 has to become 0.17.
    /// </summary>
    private const float MetresPerUnit = 0.17f / HalfWidth;

    private static readonly Vector2 Shoulder = new(0.34f, -0.46f), Cuff = new(0.74f, 0.12f), Collar = new(0, -0.80f);
    private static readonly Vector3 Ink = new(0.08f, 0.13f, 0.11f), Weave = new(0.937f, 0.902f, 0.847f);

    /// <summary>Draws a shirt. Null for a pattern that does not exist. Whoever asks owns the texture.</summary>
    public static Texture? Draw(string pattern, TeamColors colors) => Paint(pattern, colors) is { } pixels ? new Texture(Size, Size, pixels) : null;

    /// <summary>Draws a shirt as pixels, on any thread.</summary>
    public static Color32[]? Paint(string pattern, TeamColors colors)
    {
        if (!SilkPatterns.All.TryGetValue(pattern, out var colorAt)) return null;
        // Patterns return an index into this array, so its order must match Base, Crest and Trim
        // in SilkPatterns.
        Vector3[] cloth = [.. colors.GetColorArray().Select(color => new Vector3(color.R, color.G, color.B) * Weave)];
        return Bitmap.Paint(Size, Size, (x, y) => Average(x, y, place => ColorAt(place, colorAt, cloth))).Pixels;
    }

    private static Vector4 Average(int x, int y, Func<Vector2, Vector4> colorAt)
    {
        var sum = Vector4.Zero;
        for (int i = 0; i < SamplesPerSide * SamplesPerSide; i++)
        {
            var inPixel = new Vector2(i % SamplesPerSide + 0.5f, i / SamplesPerSide + 0.5f) / SamplesPerSide;
            var color = colorAt((new Vector2(x, y) + inPixel) / Size * 2 - Vector2.One);
            // Colours are weighted by alpha, so that clear samples do not darken the edge: one red
            // sample and three clear ones give pure red at alpha 0.25.
            sum += new Vector4(color.X * color.W, color.Y * color.W, color.Z * color.W, color.W);
        }
        // Without a covered sample the division below would be 0 by 0.
        if (sum.W == 0) return Vector4.Zero;
        return new Vector4(sum.X / sum.W, sum.Y / sum.W, sum.Z / sum.W, sum.W / (SamplesPerSide * SamplesPerSide));
    }

    private static Vector4 ColorAt(Vector2 place, Func<SilkPlace, int> colorAt, Vector3[] cloth)
    {
        var half = place with { X = MathF.Abs(place.X) };
        // The body wins where both shapes overlap, so such a place gets no sleeve value.
        bool isBody = IsBody(half, 0), isSleeve = !isBody && IsSleeve(half, 0);
        if (!isBody && !isSleeve) return IsBody(half, Outline) || IsSleeve(half, Outline) ? new Vector4(Ink, 1) : Vector4.Zero;

        bool isCollar = isBody && ToCollar(half) < 0.09f;
        // Y points down here but Up rises from 0 at the hem to 1 at the neck.
        var at = new SilkPlace(place.X * MetresPerUnit, (Hem - place.Y) / (Hem - Neck), isSleeve ? AlongSleeve(half) : null, isCollar);
        var color = cloth[colorAt(at)];
        // The armhole is darkened only where the sleeve overlaps the outer 0.035 of the body.
        bool isSeam = isBody && IsSleeve(half, 0) && !IsBody(half, -0.035f);
        return new Vector4(color * (isSeam ? 0.72f : 1 - 0.10f * half.X), 1);
    }

    private static bool IsBody(Vector2 half, float grow)
    {
        // The shoulders slope: the top edge drops from -0.70 in the middle to about -0.52 at the
        // side. A positive grow also narrows the collar's opening, which gives it an inked rim.
        float top = Neck + half.X * 0.42f - grow;
        return half.X < HalfWidth + grow && half.Y < Hem + grow && half.Y > top && ToCollar(half) > -grow;
    }

    private static bool IsSleeve(Vector2 half, float grow)
    {
        var way = Cuff - Shoulder;
        var (along, across) = (AlongSleeve(half), MathF.Abs((half.X - Shoulder.X) * way.Y - (half.Y - Shoulder.Y) * way.X) / way.Length());
        // Along is a share of the sleeve's length, about 0.70, so grow is divided by that length;
        // across is already in picture units. The shoulder end does not grow.
        return along > 0 && along < 1 + grow / way.Length() && across < 0.205f + grow;
    }

    private static float AlongSleeve(Vector2 half) => Vector2.Dot(half - Shoulder, Cuff - Shoulder) / (Cuff - Shoulder).LengthSquared();

    /// <summary>The distance from the collar's edge, negative inside the opening.</summary>
    private static float ToCollar(Vector2 half) => Vector2.Distance(half, Collar) - 0.2f;
}
