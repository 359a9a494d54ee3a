using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>The rider's skin in several tones, with brows, lips, short hair, the chin strap and the goggles.</summary>
internal static class FacePainter
{
    private static readonly (Vector3 Skin, Vector3 Hair)[] Tones =
    [
        (new(0.85f, 0.65f, 0.53f), new(0.30f, 0.19f, 0.11f)), (new(0.90f, 0.71f, 0.60f), new(0.55f, 0.37f, 0.19f)), (new(0.76f, 0.55f, 0.41f), new(0.13f, 0.09f, 0.07f)),
        (new(0.62f, 0.42f, 0.29f), new(0.09f, 0.07f, 0.06f)), (new(0.45f, 0.29f, 0.20f), new(0.07f, 0.05f, 0.05f)), (new(0.32f, 0.20f, 0.14f), new(0.05f, 0.04f, 0.04f)),
    ];

    /// <summary>"Skintone1" and on, as the roster numbers them.</summary>
    public static IEnumerable<string> Names => Enumerable.Range(1, Tones.Length).Select(number => "Skintone" + number);

    public static Bitmap Draw(SurfaceMap face, int tone) => face.Paint(texel => new Vector4(ColorAt(texel, Tones[tone]), 1));

    private static Vector3 ColorAt(SurfaceTexel texel, (Vector3 Skin, Vector3 Hair) tone)
    {
        var place = texel.Place - RiderJoints.Head;
        place.X = MathF.Abs(place.X);
        float mottled = Noise.Clouds(texel.Place * 60) - 0.5f;
        var skin = tone.Skin * (1 + 0.07f * mottled) * (0.86f + 0.14f * texel.Openness);
        if (place.Y < -0.2f) return skin;
        if (IsGoggles(place, texel.Normal, out float rim))
            return rim > 0.80f ? new Vector3(0.08f, 0.08f, 0.09f) : Vector3.Lerp(new(0.05f, 0.07f, 0.11f), new(0.22f, 0.26f, 0.34f), Smooth(-0.02f, 0.02f, place.Y));
        Vector3 red = new(skin.X, skin.Y * 0.82f, skin.Z * 0.80f);
        skin = Vector3.Lerp(skin, red, 0.8f * Smooth(0.034f, 0.008f, (place - new Vector3(0.037f, -0.034f, 0.08f)).Length()));
        skin = Vector3.Lerp(skin, red, 0.6f * Smooth(0.022f, 0.008f, (place - new Vector3(0, -0.037f, 0.112f)).Length()));
        float lips = Smooth(1.1f, 0.8f, new Vector2(place.X / 0.0225f, (place.Y + 0.0665f) / 0.0105f).Length()) * Smooth(0.07f, 0.085f, place.Z);
        skin = Vector3.Lerp(skin, new Vector3(skin.X * 0.84f, skin.Y * 0.68f, skin.Z * 0.66f), lips);
        float beard = Smooth(-0.045f, -0.06f, place.Y) * Smooth(-0.03f, 0.02f, place.Z) * (1 - lips);
        skin = Vector3.Lerp(skin, tone.Hair, 0.10f * beard);
        float hairline = Smooth(0.002f, -0.010f, place.Z + 0.030f + 0.012f * mottled)
            * Smooth(-0.062f, -0.050f, place.Y + 0.01f * mottled) * Smooth(0.085f, 0.078f, place.X);
        skin = Vector3.Lerp(skin, tone.Hair * (0.8f + 0.6f * Noise.Value(texel.Place * new Vector3(500, 90, 500))), hairline);
        return OnStrap(place) ? new Vector3(0.10f, 0.10f, 0.11f) : skin;
    }

    private static bool IsGoggles(Vector3 place, Vector3 normal, out float rim)
    {
        var inside = (place - new Vector3(0, -0.004f, 0.050f)) / new Vector3(0.066f, 0.024f, 0.056f);
        rim = MathF.Max(MathF.Abs(inside.Y), MathF.Abs(inside.X) * 0.92f);
        return MathF.Abs(inside.Length() - 1) < 0.07f && place.Z > 0.055f && MathF.Abs(normal.Y) < 0.99f;
    }

    /// <summary>The strap of the goggles runs back under the helmet, the helmet's own from the ear under the chin.</summary>
    private static bool OnStrap(Vector3 place)
    {
        bool goggles = MathF.Abs(place.Y + 0.002f) < 0.008f && place is { Z: < 0.075f, X: > 0.045f and < 0.0745f };
        float chin = place.Z - 0.012f - 0.36f * -(place.Y + 0.01f);
        return goggles || MathF.Abs(chin) < 0.0055f && place is { Y: < -0.008f and > -0.118f, X: < 0.074f };
    }
}
