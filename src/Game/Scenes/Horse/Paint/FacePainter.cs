/*
 * Paints a rider's face texel by texel. Draw picks a Face by its index, and ColorAt starts from
 * the plain skin and lays marks, beard, mouth, eye, hair and strap over it in that order, so later
 * layers cover earlier ones. Places are measured from the head joint with X folded to one side, so
 * one set of numbers serves both halves. Smooth with its larger edge first fades out as the value
 * grows.
 */
using System.Numerics;
using Klavern.Engine.Modelling;
using static Klavern.Engine.Modelling.Curves;

namespace Klavern;

/// <summary>The riders' faces: each has its own skin, hair, eyes, brows and marks, by which one knows it again. The chin strap is painted on as well.</summary>
internal static class FacePainter
{
    /// <summary>"Skintone1" and on, as the roster numbers them.</summary>
    private static readonly Face[] Faces =
    [
        new(new(0.85f, 0.63f, 0.51f), Hair: new(0.33f, 0.18f, 0.10f), Iris: new(0.26f, 0.38f, 0.26f)) { Freckles = 1, BrowArch = 1.5f, BrowWidth = 0.8f },
        new(new(0.89f, 0.68f, 0.57f), Hair: new(0.40f, 0.26f, 0.14f), Iris: new(0.25f, 0.40f, 0.55f)) { Blush = 1.5f, BrowArch = 0.7f },
        new(new(0.76f, 0.55f, 0.41f), Hair: new(0.12f, 0.08f, 0.06f), Iris: new(0.36f, 0.23f, 0.09f)) { BrowWidth = 1.35f, HasMole = true },
        new(new(0.62f, 0.42f, 0.29f), Hair: new(0.08f, 0.06f, 0.05f), Iris: new(0.20f, 0.11f, 0.05f)) { BrowWidth = 1.2f, BrowArch = 0.5f },
        new(new(0.47f, 0.31f, 0.22f), Hair: new(0.06f, 0.05f, 0.05f), Iris: new(0.15f, 0.08f, 0.04f)) { BrowArch = 1.4f, LipRed = 1.3f },
        new(new(0.37f, 0.24f, 0.17f), Hair: new(0.05f, 0.04f, 0.04f), Iris: new(0.12f, 0.07f, 0.04f)) { Beard = 0.5f, LipRed = 1.2f },
    ];

    /// <summary>
    /// The order is that of Faces, so a name's position here is the tone that Draw expects:
    /// "Skintone3" is at 2.
    /// </summary>
    public static IEnumerable<string> Names => Enumerable.Range(1, Faces.Length).Select(number => "Skintone" + number);

    /// <summary>For other pictures of the same rider.</summary>
    public static (Vector3 Skin, Vector3 Hair, Vector3 Iris) ColorsOf(string name)
    {
        // An unknown name gives -1, which Max turns into the first face.
        var face = Faces[Math.Max(Names.ToList().IndexOf(name), 0)];
        return (face.Skin, face.Hair, face.Iris);
    }

    public static Bitmap Draw(SurfaceMap face, int tone) => face.Paint(texel => new Vector4(ColorAt(texel, Faces[tone]), 1));

    private static Vector3 ColorAt(SurfaceTexel texel, Face face)
    {
        var place = texel.Place - RiderJoints.Head;
        bool isRight = place.X > 0;
        // The noise below reads the unfolded texel.Place, so mottling and freckles are not
        // mirrored.
        place.X = MathF.Abs(place.X);
        float mottled = Noise.Clouds(texel.Place * 60) - 0.5f;
        var skin = face.Skin * (1 + 0.06f * mottled) * (0.76f + 0.14f * texel.Openness);
        // Beard has no lower limit of its own; this return is what ends it.
        if (place.Y < -0.2f) return skin;
        float front = Smooth(0.055f, 0.07f, place.Z);
        skin = Redden(skin, 0.5f * face.Blush * Smooth(0.036f, 0.006f, (place - new Vector3(0.040f, -0.034f, 0.074f)).Length()));
        skin = Redden(skin, 0.6f * Smooth(0.020f, 0.006f, (place - new Vector3(0, -0.043f, 0.108f)).Length()));
        // Distance from a slanting crease: at Y = -0.056 it lies at X = 0.0225, and further out
        // the lower it goes.
        float besideMouth = MathF.Abs(place.X - 0.019f + 0.35f * (place.Y + 0.046f));
        skin *= 1 - 0.13f * front * Smooth(0.007f, 0.001f, besideMouth) * Smooth(0.016f, 0.004f, MathF.Abs(place.Y + 0.056f));
        skin *= 1 - 0.75f * Smooth(0.0045f, 0.0020f, (place - new Vector3(0.0062f, -0.0500f, 0.0990f)).Length()); // nostril
        float freckle = Noise.Spots(texel.Place * 190, 0.10f, 0.42f, out _);
        // Blue loses most and red least, so the spots turn brown rather than grey.
        skin *= Vector3.One - new Vector3(0.12f, 0.24f, 0.32f) * face.Freckles * Smooth(1, 0.6f, freckle)
            * Smooth(0.045f, 0.020f, (place - new Vector3(0.016f, -0.028f, 0.09f)).Length());
        if (face.HasMole && isRight) skin *= 1 - 0.7f * Smooth(0.0021f, 0.0011f, new Vector2(place.X - 0.030f, place.Y + 0.052f).Length()) * front;

        float beard = Smooth(-0.050f, -0.062f, place.Y) * Smooth(-0.03f, 0.02f, place.Z);
        skin = Vector3.Lerp(skin, face.Hair, face.Beard * beard * (0.7f + 0.6f * Noise.Value(texel.Place * 700)));
        skin = WithMouth(skin, place, front, face);
        if (place.Z > 0.05f) skin = WithEye(skin, new Vector2(place.X, place.Y) - new Vector2(RiderHeadAnatomy.Eye.X, RiderHeadAnatomy.Eye.Y), isRight, face);
        // Dividing by the radii turns the ellipsoid into a unit sphere, so a length below 1 is
        // inside. The ear gets neither hair nor strap.
        bool isEar = ((place - new Vector3(0.075f, -0.018f, -0.004f)) / new Vector3(0.013f, 0.030f, 0.019f)).Length() < 1;
        if (!isEar) skin = Vector3.Lerp(skin, face.Hair * (0.8f + 0.6f * Noise.Value(texel.Place * new Vector3(500, 90, 500))), Hairline(place, mottled));
        return Vector3.Lerp(skin, new Vector3(0.10f, 0.10f, 0.11f), isEar ? 0 : Strap(place));
    }

    /// <summary>
    /// Red stays and the rest drops: a share of 0.75 leaves 0.85 of the green.
    /// </summary>
    private static Vector3 Redden(Vector3 skin, float share) => skin * Vector3.Lerp(Vector3.One, new(1, 0.80f, 0.78f), share);

    private static Vector3 WithMouth(Vector3 skin, Vector3 place, float front, Face face)
    {
        // The upper lip has a bow, the lower one is full.
        float seam = -0.0692f + 6 * place.X * place.X, above = place.Y - seam, across = 1 - place.X * place.X / (0.0235f * 0.0235f);
        // Beyond the corners of the mouth, 0.0235 from its middle, across is negative and its root
        // below would be NaN.
        if (across <= 0) return skin;
        float top = 0.0062f * MathF.Sqrt(across) - 0.0016f * Smooth(0.006f, 0, place.X), bottom = -0.0080f * MathF.Sqrt(across);
        // The smaller distance to the two edges is positive only between them.
        float lips = Smooth(-0.0004f, 0.0010f, MathF.Min(top - above, above - bottom)) * front;
        // Lerp does not clamp, so a LipRed of 1.3 goes past the given red, to 0.636 of the green.
        var red = skin * Vector3.Lerp(Vector3.One, new(0.90f, 0.72f, 0.71f), face.LipRed) * (above > 0 ? 0.90f : 1.04f);
        skin = Vector3.Lerp(skin, red, lips);
        return skin * (1 - 0.62f * front * Smooth(0.0016f, 0.0003f, MathF.Abs(above)) * Smooth(0, 0.15f, across));
    }

    /// <param name="at">From the middle of the eye, outwards and up.</param>
    private static Vector3 WithEye(Vector3 skin, Vector2 at, bool isRight, Face face)
    {
        skin *= 1 - 0.22f * Smooth(0.021f, 0.008f, (at * new Vector2(1, 1.5f)).Length());
        float brow = face.BrowWidth * (0.0030f - 0.0011f * Smooth(-0.004f, 0.020f, at.X));
        // A parabola: a larger BrowArch drops the ends faster, while the height at X = 0.005 stays
        // 0.0175.
        float middle = 0.0172f - 9 * face.BrowArch * (at.X - 0.005f) * (at.X - 0.005f) + 0.06f * at.X;
        float inBrow = Smooth(brow + 0.0006f, brow - 0.0008f, MathF.Abs(at.Y - middle)) * Smooth(0.0215f, 0.017f, MathF.Abs(at.X - 0.002f));
        skin = Vector3.Lerp(skin, face.Hair * 0.85f, 0.88f * inBrow);
        // The brow reaches further out than the eye, so it has to be painted before this return.
        if (MathF.Abs(at.X) > 0.0150f) return skin;

        var (upper, lower) = RiderHeadAnatomy.LidsAt(at.X);
        float fromPupil = (at - new Vector2(0, 0.0010f)).Length();
        // The eye is built from the pupil outwards, and each Lerp replaces all beyond its radius:
        // iris from 0.0026, dark rim from 0.0051, white from 0.0058.
        var eye = Vector3.Lerp(new(0.03f), face.Iris * (0.75f + 0.5f * Smooth(0.003f, -0.003f, at.Y)), Smooth(0.0019f, 0.0026f, fromPupil));
        eye = Vector3.Lerp(eye, new(0.05f), Smooth(0.0042f, 0.0051f, fromPupil));
        eye = Vector3.Lerp(eye, new Vector3(0.80f, 0.77f, 0.74f) * (1 - 0.25f * Smooth(0.008f, 0.013f, MathF.Abs(at.X))), Smooth(0.0050f, 0.0058f, fromPupil));
        eye *= 1 - 0.45f * Smooth(0.0030f, 0, upper - at.Y); // the upper lid throws a shade
        // Both eyes mirror the same light.
        eye = Vector3.Lerp(eye, new(0.97f), Smooth(0.0013f, 0.0006f, (at - new Vector2(isRight ? 0.0014f : -0.0014f, 0.0028f)).Length()));
        // Until here the eye has no outline; the lids cut it out, with a soft edge.
        skin = Vector3.Lerp(skin, eye, Smooth(-0.0004f, 0.0005f, MathF.Min(upper - at.Y, at.Y - lower)));
        return Vector3.Lerp(skin, face.Hair * 0.35f, 0.9f * Smooth(0.0015f, 0.0005f, MathF.Abs(at.Y - upper)));
    }

    /// <summary>
    /// The larger of two patches, nape and temple. The mottling shifts their limits, which makes
    /// the edge uneven.
    /// </summary>
    private static float Hairline(Vector3 place, float mottled)
    {
        float neck = Smooth(0.002f, -0.010f, place.Z + 0.030f + 0.012f * mottled) * Smooth(-0.062f, -0.050f, place.Y + 0.01f * mottled);
        float temple = Smooth(-0.012f, -0.004f, place.Y + 0.008f * mottled) * Smooth(0.040f, 0.032f, place.Z - 0.5f * place.Y);
        return MathF.Max(neck, temple);
    }

    /// <summary>The helmet's strap runs from before the ear under the chin.</summary>
    private static float Strap(Vector3 place) =>
        Smooth(0.0052f, 0.0040f, MathF.Abs(place.Z - 0.016f + 0.30f * (place.Y + 0.01f))) * Smooth(-0.120f, -0.117f, place.Y) * Smooth(0.022f, 0.019f, place.Y);

    /// <summary>
    /// Most marks are factors on a built-in strength, where 1 leaves it as it is; Freckles and
    /// Beard start at 0, which paints none.
    /// </summary>
    private sealed record Face(Vector3 Skin, Vector3 Hair, Vector3 Iris)
    {
        public float Freckles { get; init; }
        public float Blush { get; init; } = 1;
        public float BrowWidth { get; init; } = 1;
        public float BrowArch { get; init; } = 1;
        public float LipRed { get; init; } = 1;
        public float Beard { get; init; }
        public bool HasMole { get; init; }
    }
}
