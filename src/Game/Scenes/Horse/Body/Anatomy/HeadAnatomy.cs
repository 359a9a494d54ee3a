/*
 * Adds the horse's head to the field that HorseAnatomy fills, after the trunk, so that it melts
 * into the neck. Places are measured along the face, outwards from it and to the side, and
 * HeadFrame.At turns them into the horse's space. Slice and Ear make the stations of tubes, while
 * Add makes ellipsoids. Order counts: a carving shape follows the solids it hollows and precedes
 * those it must spare.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The horse's head, described along the face with <see cref="HeadFrame"/>.</summary>
internal static class HeadAnatomy
{
    private const float Slope = HeadFrame.Slope;

    public static void AddTo(DistanceField horse)
    {
        horse.Shapes.Add(new Tube(
        [
            Slice(0.00f, 0.004f, -0.110f, 0.054f), Slice(0.08f, 0.012f, -0.140f, 0.072f), Slice(0.17f, 0.017f, -0.150f, 0.080f),
            Slice(0.26f, 0.007f, -0.146f, 0.068f), Slice(0.36f, 0.002f, -0.134f, 0.056f), Slice(0.46f, 0.001f, -0.120f, 0.050f),
            Slice(0.54f, -0.003f, -0.114f, 0.052f), Slice(0.578f, -0.020f, -0.106f, 0.047f),
        ], subdivisions: 3, startCap: 0.04f, endCap: 0.022f)
        { Blend = 0.03f, Squareness = 2.5f });
        Add(horse, 0.05f, (0.005f, -0.028f, 0), new(0.045f, 0.034f, 0.050f), 0); // poll
        Add(horse, 0.045f, (0.165f, -0.156f, 0.048f), new(0.039f, 0.112f, 0.122f), Slope); // cheek, blended widely: a narrow crease is dark, like a second ear
        // With side 0.036 and half width 0.030 the first station spans 0.006 to 0.066, so the bone
        // stays clear of the middle plane and leaves a groove for the skin added next.
        horse.Shapes.Add(new Tube(
        [
            Slice(0.17f, -0.17f, -0.245f, 0.030f, 0.036f), Slice(0.29f, -0.13f, -0.216f, 0.031f, 0.030f),
            Slice(0.42f, -0.10f, -0.170f, 0.029f, 0.017f), Slice(0.52f, -0.095f, -0.148f, 0.032f, 0.009f),
        ])
        { Blend = 0.025f }); // jaw
        Add(horse, 0.03f, (0.325f, -0.110f, 0.022f), new(0.032f, 0.055f, 0.140f), Slope + 6); // skin between the jaws
        Add(horse, 0.012f, (0.545f, -0.124f, 0), new(0.040f, 0.034f, 0.042f), Slope); // chin and lower lip
        Add(horse, 0.03f, (0.556f, -0.044f, 0.032f), new(0.027f, 0.038f, 0.039f), Slope + 20); // nostril wing
        AddEye(horse);
        // Follows the nostril wing because it hollows it; added earlier, it would be filled again.
        Add(horse, 0.010f, (0.570f, -0.038f, 0.058f), new(0.015f, 0.014f, 0.026f), Slope - 50, carves: true); // nostril
        AddEar(horse);
    }

    private static void AddEye(DistanceField horse)
    {
        Add(horse, 0.02f, (0.178f, -0.030f, 0.066f), new(0.026f, 0.026f, 0.044f), Slope + 8); // brow
        // Cut before the lids are added, or it would take away the parts of them that cross it.
        Add(horse, 0.012f, (0.187f, -0.050f, 0.096f), new(0.020f, 0.0145f, 0.0235f), Slope + 8, carves: true); // socket
        // facial crest
        horse.Shapes.Add(new Tube([Slice(0.20f, -0.078f, -0.096f, 0.009f, 0.066f), Slice(0.30f, -0.080f, -0.092f, 0.007f, 0.046f)]) { Blend = 0.03f });
        // The lids leave an almond between them: in the middle the upper ends at -0.037 and the
        // lower starts at -0.066, a gap of 0.029, but at the corners only 0.005 to 0.007 remains.
        horse.Shapes.Add(new Tube(
        [
            Slice(0.163f, -0.040f, -0.049f, 0.005f, 0.0835f), Slice(0.185f, -0.028f, -0.037f, 0.006f, 0.0885f),
            Slice(0.208f, -0.042f, -0.050f, 0.005f, 0.0810f),
        ])
        { Blend = 0.012f }); // upper lid
        horse.Shapes.Add(new Tube(
        [
            Slice(0.165f, -0.056f, -0.062f, 0.004f, 0.0820f), Slice(0.187f, -0.066f, -0.072f, 0.004f, 0.0820f),
            Slice(0.208f, -0.055f, -0.061f, 0.004f, 0.0780f),
        ])
        { Blend = 0.012f }); // lower lid
    }

    /// <summary>A leaf, hollowed from the front.</summary>
    private static void AddEar(DistanceField horse)
    {
        horse.Shapes.Add(new Tube(
        [
            Ear(0, 0.021f, 0.024f, 0.024f), Ear(0.28f, 0.0315f, 0.027f, 0.026f), Ear(0.55f, 0.0305f, 0.024f, 0.021f), Ear(0.82f, 0.0195f, 0.015f, 0.012f),
            Ear(1, 0.0065f, 0.006f, 0.006f),
        ], endCap: 0.006f)
        { Blend = 0.015f });
        // The hollow reaches 0.030 to 0.040 forward, beyond the leaf's front of at most 0.026, so
        // it opens the ear there. Its smaller width and back reach leave the rims and the rear
        // wall standing.
        horse.Shapes.Add(new Tube(
        [
            Ear(0.16f, 0.0080f, 0.002f, 0.040f), Ear(0.42f, 0.0150f, 0.005f, 0.040f), Ear(0.62f, 0.0135f, 0.005f, 0.040f), Ear(0.80f, 0.0060f, 0.002f, 0.030f),
        ])
        { Blend = 0.010f, Carves = true });
    }

    private static Station Ear(float height, float halfWidth, float back, float front)
    {
        var root = HeadFrame.At(0.012f, -0.012f, 0.043f);
        // Height runs from 0 at the root to 1 at the tip, 0.155 higher. The sine bows the ear
        // forward: 0.004 at the root, about 0.016 halfway and 0.006 at the tip.
        var rise = new Vector3(0.006f * height + 0.022f * height * height, 0.155f * height, 0.004f + 0.012f * MathF.Sin(height * 3));
        return new Station(root + rise, halfWidth, back, front);
    }

    private static Station Slice(float along, float top, float bottom, float halfWidth, float side = 0)
    {
        // Top and bottom are outlines seen from the side, but a station wants a centre and
        // reaches: 0.017 and -0.150 give a middle of -0.0665 and 0.0835 each way.
        float middle = (top + bottom) / 2;
        return new Station(HeadFrame.At(along, middle, side), halfWidth, top - middle, middle - bottom);
    }

    private static void Add(DistanceField horse, float blend, (float Along, float Outwards, float Side) at, Vector3 radii, float pitch, bool carves = false) =>
        horse.Shapes.Add(new Ellipsoid(HeadFrame.At(at.Along, at.Outwards, at.Side), radii, pitch) { Blend = blend, Carves = carves });
}
