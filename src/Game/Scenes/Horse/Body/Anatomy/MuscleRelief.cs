using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Borders of muscles, tendons, ribs and veins, drawn as lines in the side view (height, then depth).</summary>
internal static class MuscleRelief
{
    public static void AddTo(DistanceField horse)
    {
        AddForehand(horse);
        AddQuarters(horse);
        AddBarrel(horse);
        AddHead(horse);
        AddVeins(horse);
        AddSkinFolds(horse);
    }

    private static void AddForehand(DistanceField horse)
    {
        Add(horse, 0.040f, 0.0036f, 0.0016f, 0.03f, (1.52f, 0.50f), (1.36f, 0.63f), (1.20f, 0.725f)); // front edge of the shoulder blade
        Add(horse, 0.030f, -0.0014f, 0, 0.05f, (1.48f, 0.43f), (1.34f, 0.50f), (1.20f, 0.575f)); // its spine
        Add(horse, 0.044f, 0.0038f, -0.0024f, 0.08f, (1.36f, 0.315f), (1.26f, 0.318f), (1.13f, 0.335f), (0.99f, 0.385f)); // behind the triceps
        Add(horse, 0.024f, 0.0040f, 0.0020f, 0.08f, (1.29f, 0.40f), (1.16f, 0.47f), (1.05f, 0.53f)); // between its heads
        Add(horse, 0.016f, 0.0035f, 0.0015f, 0.10f, (0.97f, 0.52f), (0.82f, 0.512f), (0.66f, 0.505f)); // forearm
        Add(horse, 0.0065f, 0.0036f, 0, 0.133f, (0.45f, 0.476f), (0.36f, 0.4725f), (0.26f, 0.472f)); // tendon
        Add(horse, 0.040f, 0.0040f, 0.0020f, 0.02f, (1.86f, 0.965f), (1.70f, 0.83f), (1.56f, 0.66f)); // upper neck
    }

    private static void AddQuarters(DistanceField horse)
    {
        Add(horse, 0.036f, 0.0050f, 0.0030f, 0.06f, (1.48f, -0.58f), (1.32f, -0.60f), (1.14f, -0.565f), (0.97f, -0.50f)); // front edge of the hamstrings
        Add(horse, 0.022f, 0.0035f, 0.0015f, 0.06f, (1.36f, -0.70f), (1.20f, -0.69f), (1.03f, -0.65f), (0.88f, -0.61f)); // and their rear part
        Add(horse, 0.020f, 0.0035f, 0.0020f, 0.10f, (0.97f, -0.45f), (0.86f, -0.54f), (0.73f, -0.65f)); // gaskin
        Add(horse, 0.0065f, 0.0036f, 0, 0.131f, (0.53f, -0.772f), (0.42f, -0.774f), (0.28f, -0.770f)); // tendon
    }

    private static void AddBarrel(DistanceField horse)
    {
        Add(horse, 0.055f, 0.0080f, 0, 0.10f, (1.45f, -0.16f), (1.32f, -0.205f), (1.18f, -0.235f), (1.05f, -0.26f)); // hollow of the flank
        Add(horse, 0.035f, 0.0022f, -0.0008f, 0.17f, (1.30f, -0.20f), (1.20f, -0.15f), (1.12f, -0.09f), (1.04f, 0.03f), (0.99f, 0.16f)); // edge of the ribs
        for (int rib = 0; rib < 8; rib++)
        {
            float z = 0.27f - rib * 0.054f;
            Add(horse, 0.014f, 0.0002f + 0.0003f * Noise.Hash(rib, 3, 1), 0, 0.15f, (1.36f, z + 0.02f), (1.20f, z - 0.008f), (1.03f + rib * 0.014f, z));
        }
    }

    private static void AddHead(DistanceField horse)
    {
        AddToHead(horse, 0.006f, -0.0016f, (0.22f, -0.20f), (0.28f, -0.135f), (0.36f, -0.085f), (0.42f, -0.045f)); // vein of the face
        AddToHead(horse, 0.012f, 0.0030f, (0.205f, -0.075f), (0.27f, -0.105f), (0.27f, -0.18f)); // front edge of the cheek
        AddToHead(horse, 0.0050f, 0.0045f, (0.47f, -0.094f), (0.53f, -0.089f), (0.61f, -0.080f)); // mouth
        AddToHead(horse, 0.008f, 0.0025f, (0.48f, -0.055f), (0.52f, -0.020f), (0.56f, -0.008f)); // behind the nostril
    }

    /// <summary>Adds the veins, which stand out on shoulder, belly and legs under the thin skin of a thoroughbred.</summary>
    private static void AddVeins(DistanceField horse)
    {
        // shoulder to forearm
        AddVein(horse, 0.0052f, 0.10f, (1.24f, 0.62f), (1.13f, 0.575f), (1.05f, 0.60f), (0.96f, 0.555f), (0.86f, 0.528f), (0.74f, 0.520f));
        AddVein(horse, 0.0042f, 0.10f, (1.06f, 0.598f), (1.01f, 0.52f), (0.95f, 0.49f));
        // along the girth to the flank
        AddVein(horse, 0.0060f, 0.13f, (0.99f, 0.36f), (0.955f, 0.26f), (0.975f, 0.13f), (0.955f, 0.00f), (0.99f, -0.12f), (1.04f, -0.20f));
        AddVein(horse, 0.0042f, 0.13f, (0.965f, 0.20f), (1.02f, 0.12f), (1.05f, 0.02f), (1.10f, -0.04f));
        AddVein(horse, 0.0050f, 0.08f, (1.10f, -0.40f), (1.00f, -0.43f), (0.90f, -0.47f), (0.80f, -0.56f), (0.71f, -0.655f)); // over the gaskin
        AddVein(horse, 0.0040f, 0.10f, (0.72f, 0.505f), (0.60f, 0.512f), (0.50f, 0.530f));
        AddVein(horse, 0.0036f, 0.115f, (0.43f, 0.480f), (0.33f, 0.478f), (0.25f, 0.480f));
        AddVein(horse, 0.0036f, 0.115f, (0.52f, -0.745f), (0.40f, -0.752f), (0.28f, -0.748f));
    }

    /// <summary>Adds folds of skin in front of a joint that closes.</summary>
    private static void AddSkinFolds(DistanceField horse)
    {
        for (int fold = 0; fold < 4; fold++)
        {
            float step = fold * 0.021f;
            // behind the elbow
            Add(horse, 0.0085f, 0.0013f, 0.0004f, 0.09f, (1.03f - step, 0.375f + step * 0.3f), (0.985f - step, 0.405f + step * 0.4f), (0.955f - step, 0.45f));
            // before the stifle
            Add(horse, 0.0095f, 0.0016f, 0.0005f, 0.10f, (1.10f - step * 1.3f, -0.235f - step),
                (1.02f - step * 1.2f, -0.255f - step), (0.95f - step, -0.30f - step));
        }
        for (int fold = 0; fold < 3; fold++)
        {
            float step = fold * 0.024f;
            // at the throat
            Add(horse, 0.010f, 0.0018f, 0.0006f, 0.02f, (1.90f - step, 1.02f - step * 0.8f), (1.82f - step, 1.045f - step), (1.74f - step, 1.075f - step));
        }
    }

    private static void AddVein(DistanceField horse, float width, float outside, params ReadOnlySpan<(float Y, float Z)> line) =>
        Add(horse, width, -0.0012f, 0, outside, line);

    /// <summary>Adds a line of relief. A broad one is made deeper than it measures, or daylight washes it out.</summary>
    private static void Add(DistanceField horse, float width, float depth, float step, float outside, params ReadOnlySpan<(float Y, float Z)> line)
    {
        float strength = width > 0.015f ? 1.6f : 1.15f;
        var points = new Vector2[line.Length];
        for (int i = 0; i < points.Length; i++) points[i] = new Vector2(line[i].Z, line[i].Y);
        horse.Details.Add(new Relief(points) { Width = width, Depth = depth * strength, Step = step * strength, Outside = outside }.Offset);
    }

    private static void AddToHead(DistanceField horse, float width, float depth, params ReadOnlySpan<(float Along, float Outwards)> line)
    {
        var points = new Vector2[line.Length];
        for (int i = 0; i < points.Length; i++)
        {
            var place = HeadFrame.At(line[i].Along, line[i].Outwards);
            points[i] = new Vector2(place.Z, place.Y);
        }
        horse.Details.Add(new Relief(points) { Width = width, Depth = depth, Outside = 0.005f }.Offset);
    }
}
