/*
 * Adds the right foreleg and then the right hind leg to the horse's field, each from the big
 * muscles down to the hoof. Tubes follow the bones through stations, ellipsoids fill out single
 * muscles, and the blend decides how far a shape melts into those before it. Coordinates are
 * metres in the horse's own space: sideways, height, forward. MuscleRelief draws its lines at
 * fixed heights and depths over these shapes, so a limb that is moved needs its lines moved too.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Shoulder and foreleg, quarters and hind leg.</summary>
internal static class LegAnatomy
{
    public static void AddTo(DistanceField horse)
    {
        AddForeleg(horse);
        AddHindLeg(horse);
    }

    private static void AddForeleg(DistanceField horse)
    {
        horse.Shapes.Add(new Tube(
        [
            new(0.075f, 1.46f, 0.42f, 0.055f, 0.09f, 0.09f), new(0.125f, 1.32f, 0.52f, 0.083f, 0.105f, 0.12f),
            new(0.140f, 1.13f, 0.620f, 0.078f, 0.085f, 0.12f),
        ], endCap: 0.07f)
        { Blend = 0.065f }); // shoulder
        Add(horse, 0.035f, new(0.152f, 1.10f, 0.475f), new(0.080f, 0.19f, 0.115f), 28); // triceps
        // Reaches 0.034 past the middle plane (0.070 - 0.104), so that the two halves of the
        // breast meet without a gap.
        Add(horse, 0.08f, new(0.070f, 1.115f, 0.640f), new(0.104f, 0.170f, 0.095f), -12); // breast
        Add(horse, 0.06f, new(0.060f, 0.965f, 0.535f), new(0.095f, 0.085f, 0.115f)); // between breast and forearm
        // One tube from forearm to pastern. Half widths swell at the joints, 0.044 at the knee
        // against 0.025 in the cannon below it, and from height 0.225 down the stations move
        // forward, from 0.490 to 0.548, for the slope of the pastern.
        horse.Shapes.Add(new Tube(
        [
            new(0.150f, 1.02f, 0.515f, 0.065f, 0.090f, 0.100f), new(0.150f, 0.90f, 0.500f, 0.065f, 0.082f, 0.086f),
            new(0.144f, 0.77f, 0.494f, 0.053f, 0.063f, 0.067f), new(0.139f, 0.64f, 0.494f, 0.0385f, 0.042f, 0.046f),
            new(0.136f, 0.555f, 0.495f, 0.040f, 0.042f, 0.043f), new(0.135f, 0.500f, 0.497f, 0.044f, 0.047f, 0.045f),
            new(0.134f, 0.440f, 0.492f, 0.033f, 0.035f, 0.040f), new(0.133f, 0.360f, 0.489f, 0.0250f, 0.0265f, 0.037f),
            new(0.132f, 0.280f, 0.488f, 0.0250f, 0.0265f, 0.037f), new(0.132f, 0.225f, 0.490f, 0.031f, 0.031f, 0.042f),
            new(0.132f, 0.165f, 0.513f, 0.0255f, 0.026f, 0.031f), new(0.132f, 0.105f, 0.548f, 0.032f, 0.032f, 0.034f),
        ])
        { Blend = 0.04f });
        Add(horse, 0.02f, new(0.135f, 0.508f, 0.456f), new(0.016f, 0.024f, 0.016f)); // back of the knee
        // Starts at height 0.090, just under the leg's last station at 0.105; the two have to move
        // together or the hoof parts from the leg.
        AddHoof(horse, new(0.132f, 0.090f, 0.556f, 0.0405f, 0.0415f, 0.043f), new(0.132f, -0.01f, 0.582f, 0.055f, 0.061f, 0.060f));
    }

    private static void AddHindLeg(DistanceField horse)
    {
        Add(horse, 0.05f, new(0.115f, 1.30f, -0.48f), new(0.141f, 0.185f, 0.240f), -14); // rump
        horse.Shapes.Add(new Tube(
        [
            new(0.085f, 1.31f, -0.655f, 0.070f, 0.07f, 0.080f), new(0.100f, 1.19f, -0.695f, 0.080f, 0.11f, 0.090f),
            new(0.115f, 1.03f, -0.655f, 0.080f, 0.12f, 0.085f), new(0.125f, 0.89f, -0.600f, 0.056f, 0.08f, 0.062f),
        ])
        { Blend = 0.07f }); // hamstrings
        Add(horse, 0.06f, new(0, 1.350f, -0.60f), new(0.120f, 0.115f, 0.16f), -24); // croup to tail head
        Add(horse, 0.05f, new(0.165f, 1.08f, -0.57f), new(0.069f, 0.16f, 0.095f)); // outer thigh
        // The bends of the leg lie in the depths: forward to -0.440 at the thigh, back to -0.757
        // in the cannon, then forward again to -0.686 above the hoof.
        horse.Shapes.Add(new Tube(
        [
            new(0.135f, 1.27f, -0.46f, 0.112f, 0.140f, 0.17f), new(0.155f, 1.10f, -0.440f, 0.107f, 0.130f, 0.18f),
            new(0.155f, 0.97f, -0.455f, 0.087f, 0.108f, 0.13f), new(0.150f, 0.86f, -0.540f, 0.077f, 0.100f, 0.104f),
            new(0.141f, 0.745f, -0.637f, 0.054f, 0.070f, 0.072f), new(0.134f, 0.655f, -0.707f, 0.038f, 0.044f, 0.048f),
            new(0.132f, 0.590f, -0.742f, 0.040f, 0.048f, 0.046f), new(0.131f, 0.520f, -0.756f, 0.034f, 0.038f, 0.042f),
            new(0.130f, 0.430f, -0.757f, 0.0265f, 0.0285f, 0.037f), new(0.130f, 0.310f, -0.755f, 0.0265f, 0.0285f, 0.037f),
            new(0.130f, 0.240f, -0.750f, 0.032f, 0.032f, 0.042f), new(0.130f, 0.175f, -0.722f, 0.027f, 0.027f, 0.032f),
            new(0.130f, 0.110f, -0.686f, 0.032f, 0.032f, 0.034f),
        ])
        { Blend = 0.04f });
        Add(horse, 0.05f, new(0.055f, 1.05f, -0.50f), new(0.075f, 0.17f, 0.14f), 15); // inner thigh
        // Runs behind the leg, at -0.798 where the leg's own station is at -0.707. The narrow
        // blend keeps it a separate cord; a wide one would fill the hollow before it.
        horse.Shapes.Add(new Tube(
        [
            new(0.138f, 0.85f, -0.650f, 0.022f, 0.06f, 0.018f), new(0.134f, 0.75f, -0.735f, 0.013f, 0.055f, 0.014f),
            new(0.132f, 0.672f, -0.798f, 0.020f, 0.040f, 0.016f), new(0.131f, 0.57f, -0.792f, 0.018f, 0.02f, 0.012f),
        ])
        { Blend = 0.022f }); // tendon and point of the hock
        AddHoof(horse, new(0.130f, 0.090f, -0.676f, 0.0395f, 0.0415f, 0.043f), new(0.130f, -0.01f, -0.652f, 0.052f, 0.060f, 0.059f));
        // The widest blend of the leg shapes makes this a soft rise instead of a knob.
        Add(horse, 0.09f, new(0.158f, 1.405f, -0.285f), new(0.055f, 0.055f, 0.085f)); // point of the hip
    }

    /// <summary>
    /// The sole's station lies 0.01 under the ground, which HorseAnatomy sets at 0, so the hoof
    /// meets it with its full section. The small blend keeps the edge between hoof and skin
    /// visible.
    /// </summary>
    private static void AddHoof(DistanceField horse, Station top, Station sole) =>
        horse.Shapes.Add(new Tube([top, sole], startCap: 0.012f) { Blend = 0.013f });

    private static void Add(DistanceField horse, float blend, Vector3 centre, Vector3 radii, float pitch = 0) =>
        horse.Shapes.Add(new Ellipsoid(centre, radii, pitch) { Blend = blend });
}
