/*
 * Shifts the surface of the rider's clothes by creases made from noise. RiderAnatomy adds Shirt,
 * Breeches and Boots to its distance fields as details, and they weight Crease by closeness to the
 * joints in RiderJoints, so a moved joint takes its folds along. The result depends on the place
 * alone.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Folds in the rider's clothes: creases gather where a joint bends and run out over the cloth.</summary>
internal static class ClothFolds
{
    public static float Shirt(Vector3 place)
    {
        float sleeve = Curves.Smooth(0.15f, 0.20f, place.X);
        float billow = Noise.Clouds(new Vector3(place.X * 7, place.Y * 10, place.Z * 7), 2) - 0.5f;
        var slant = new Vector3(place.X * 9, (place.Y - place.Z * 0.55f) * 27, place.Z * 6 + place.X * 8);
        float body = Crease(slant) * (0.4f + 0.6f * Curves.Smooth(0.30f, 0.08f, place.Z));
        float alongArm = Vector3.Dot(place - RiderJoints.Shoulder, Vector3.Normalize(RiderJoints.Elbow - RiderJoints.Shoulder));
        float atElbow = 1 - MathF.Min(1, (place - RiderJoints.Elbow).Length() / 0.16f);
        float arm = Crease(new Vector3(place.X * 9 + 3, alongArm * 24 + place.Z * 11, place.Z * 12)) * (0.45f + 0.9f * atElbow);
        // At sleeve 0 only the body's creases count, at 1 only the arm's; the mix between hides
        // the change.
        return -0.008f * billow - 0.0055f * (body + (arm - body) * sleeve);
    }

    public static float Breeches(Vector3 place)
    {
        float atKnee = 1 - MathF.Min(1, (place - RiderJoints.Knee).Length() / 0.17f);
        float atHip = 1 - MathF.Min(1, (place - RiderJoints.Hip - new Vector3(0, -0.05f, 0.09f)).Length() / 0.17f);
        // The stronger of the two weights counts; farther than 0.17 from both centres it is 0 and
        // the cloth stays smooth.
        return -0.0042f * Crease(new Vector3(place.X * 10, place.Y * 30 + place.Z * 18, place.Z * 12 - place.Y * 6)) * MathF.Max(atKnee, atHip);
    }

    public static float Boots(Vector3 place)
    {
        float atAnkle = 1 - MathF.Min(1, (place - RiderJoints.Ankle).Length() / 0.09f);
        return -0.0035f * Crease(new Vector3(place.X * 8, place.Y * 55, place.Z * 20)) * atAnkle;
    }

    /// <summary>The height of the creases at a place: round ridges with sharp valleys between them, from -0.5 to 0.5.</summary>
    private static float Crease(Vector3 place)
    {
        float wave = Noise.Clouds(place, 2);
        float ridge = MathF.Min(1, MathF.Abs(wave - 0.5f) * 4);
        // A wave of 0.5 gives ridge 0 and about -0.36; from 0.25 away the ridge is capped at 1,
        // giving 0.51. The 0.02 rounds the bottom of the valley.
        return MathF.Sqrt(ridge * ridge + 0.02f) - 0.5f;
    }
}
