using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>The rider's skin in several tones, with eyes, brows, lips, short hair and the chin strap.</summary>
internal static class FacePainter
{
    private static readonly (Vector3 Skin, Vector3 Hair)[] Tones =
    [
        (new(0.84f, 0.62f, 0.50f), new(0.30f, 0.19f, 0.11f)), (new(0.89f, 0.68f, 0.57f), new(0.55f, 0.37f, 0.19f)),
        (new(0.76f, 0.55f, 0.41f), new(0.13f, 0.09f, 0.07f)), (new(0.62f, 0.42f, 0.29f), new(0.09f, 0.07f, 0.06f)),
        (new(0.45f, 0.29f, 0.20f), new(0.07f, 0.05f, 0.05f)), (new(0.32f, 0.20f, 0.14f), new(0.05f, 0.04f, 0.04f)),
    ];

    /// <summary>"Skintone1" and on, as the roster numbers them.</summary>
    public static IEnumerable<string> Names => Enumerable.Range(1, Tones.Length).Select(number => "Skintone" + number);

    public static Bitmap Draw(SurfaceMap face, int tone) => face.Paint(texel => new Vector4(ColorAt(texel, Tones[tone]), 1));

    private static Vector3 ColorAt(SurfaceTexel texel, (Vector3 Skin, Vector3 Hair) tone)
    {
        var place = texel.Place - RiderJoints.Head;
        place.X = MathF.Abs(place.X);
        float mottled = Noise.Clouds(texel.Place * 60) - 0.5f;
        var skin = tone.Skin * (1 + 0.07f * mottled) * (0.78f + 0.12f * texel.Openness);
        if (place.Y < -0.2f) return skin;
        Vector3 red = new(skin.X, skin.Y * 0.82f, skin.Z * 0.80f);
        skin = Vector3.Lerp(skin, red, 0.55f * Smooth(0.042f, 0.008f, (place - new Vector3(0.037f, -0.034f, 0.08f)).Length()));
        skin = Vector3.Lerp(skin, red, 0.6f * Smooth(0.022f, 0.008f, (place - new Vector3(0, -0.037f, 0.105f)).Length()));
        float aboveMouth = place.Y + 0.0665f - 3 * place.X * place.X, front = Smooth(0.06f, 0.075f, place.Z);
        float lips = Smooth(1.1f, 0.7f, new Vector2(place.X / 0.023f, aboveMouth / 0.0075f).Length()) * front;
        skin = Vector3.Lerp(skin, new Vector3(skin.X * 0.84f, skin.Y * 0.68f, skin.Z * 0.66f), lips);
        skin *= 1 - 0.6f * front * Smooth(0.0015f, 0.0004f, MathF.Abs(aboveMouth)) * Smooth(0.027f, 0.022f, place.X);
        if (place.Z > 0.05f) skin = WithEye(skin, new Vector2(place.X - RiderHeadAnatomy.Eye.X, place.Y - RiderHeadAnatomy.Eye.Y), tone.Hair);
        float beard = Smooth(-0.045f, -0.06f, place.Y) * Smooth(-0.03f, 0.02f, place.Z) * (1 - lips);
        skin = Vector3.Lerp(skin, tone.Hair, 0.14f * beard);
        float hairline = Smooth(0.002f, -0.010f, place.Z + 0.030f + 0.012f * mottled)
            * Smooth(-0.062f, -0.050f, place.Y + 0.01f * mottled) * Smooth(0.085f, 0.078f, place.X);
        hairline = MathF.Max(hairline,
            Smooth(-0.012f, -0.004f, place.Y + 0.008f * mottled) * Smooth(0.040f, 0.032f, place.Z - 0.5f * place.Y) * Smooth(0.073f, 0.070f, place.X));
        skin = Vector3.Lerp(skin, tone.Hair * (0.8f + 0.6f * Noise.Value(texel.Place * new Vector3(500, 90, 500))), hairline);
        return OnStrap(place) ? new Vector3(0.10f, 0.10f, 0.11f) : skin;
    }

    /// <param name="at">From the middle of the eye, outwards and up.</param>
    private static Vector3 WithEye(Vector3 skin, Vector2 at, Vector3 hair)
    {
        float across = at.X / 0.0135f, arch = 1 - across * across;
        skin *= 1 - 0.20f * Smooth(0.022f, 0.008f, (at * new Vector2(1, 1.5f)).Length());
        float brow = Smooth(0.0036f, 0.0016f, MathF.Abs(at.Y - 0.0165f + 11 * (at.X - 0.004f) * (at.X - 0.004f)))
            * Smooth(0.023f, 0.016f, MathF.Abs(at.X - 0.002f));
        skin = Vector3.Lerp(skin, hair * 0.8f, brow * 0.9f);
        if (arch < -0.15f) return skin;
        float upperLid = 0.0048f * arch, lowerLid = -0.0036f * arch, fromPupil = (at - new Vector2(0, 0.001f)).Length();
        var iris = Vector3.Lerp(new(0.03f), new(0.24f, 0.16f, 0.09f), Smooth(0.0018f, 0.0028f, fromPupil));
        var eye = Vector3.Lerp(iris, new(0.80f, 0.77f, 0.73f), Smooth(0.0052f, 0.0062f, fromPupil));
        skin = Vector3.Lerp(skin, eye, Smooth(-0.0005f, 0.0005f, MathF.Min(upperLid - at.Y, at.Y - lowerLid)));
        return Vector3.Lerp(skin, hair * 0.4f, 0.85f * Smooth(0.0016f, 0.0006f, MathF.Abs(at.Y - upperLid)));
    }

    /// <summary>The helmet's strap runs from before the ear under the chin.</summary>
    private static bool OnStrap(Vector3 place) =>
        MathF.Abs(place.Z - 0.016f + 0.30f * (place.Y + 0.01f)) < 0.0045f && place is { Y: < 0.02f and > -0.118f, X: < 0.074f };
}
