/*
 * Models the horse's trunk as tubes in the distance field it is handed. AddTo lays the barrel from
 * croup to chest, then the neck rising out of it, then a thin tube that carves a groove. Slice
 * lets the barrel be given by back and belly heights, which it turns into stations.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Barrel, withers, croup and neck.</summary>
internal static class TrunkAnatomy
{
    public static void AddTo(DistanceField horse)
    {
        horse.Shapes.Add(new Tube(
        [
            Slice(-0.67f, top: 1.425f, bottom: 1.12f, halfWidth: 0.140f, middle: 0.5f),
            Slice(-0.47f, top: 1.535f, bottom: 1.03f, halfWidth: 0.210f, middle: 0.5f),
            Slice(-0.26f, top: 1.546f, bottom: 0.985f, halfWidth: 0.243f),
            Slice(-0.06f, top: 1.512f, bottom: 0.915f, halfWidth: 0.268f),
            Slice(0.14f, top: 1.520f, bottom: 0.872f, halfWidth: 0.270f),
            Slice(0.32f, top: 1.575f, bottom: 0.860f, halfWidth: 0.243f, middle: 0.42f),
            Slice(0.47f, top: 1.588f, bottom: 0.880f, halfWidth: 0.205f, middle: 0.42f),
            Slice(0.60f, top: 1.47f, bottom: 0.95f, halfWidth: 0.165f, middle: 0.46f),
        ], subdivisions: 3, startCap: 0.10f, endCap: 0.12f)
        { Blend = 0.02f, Pinch = 0.55f });
        // The first station lies inside the barrel, whose last slice is at z 0.60, so the two
        // overlap and the wider blend, 0.09 against 0.02, has flesh to join.
        horse.Shapes.Add(new Tube(
        [
            new(0, 1.330f, 0.50f, 0.172f, 0.26f, 0.25f), new(0, 1.410f, 0.640f, 0.150f, 0.230f, 0.240f),
            new(0, 1.555f, 0.780f, 0.114f, 0.212f, 0.206f), new(0, 1.720f, 0.905f, 0.090f, 0.176f, 0.164f),
            new(0, 1.865f, 1.010f, 0.075f, 0.128f, 0.122f), new(0, 1.930f, 1.065f, 0.060f, 0.075f, 0.085f),
        ], startCap: 0.1f, endCap: 0.05f)
        { Blend = 0.09f, Pinch = 0.45f });
        Tube jugularGroove = new(
        [
            new(0.075f, 1.82f, 1.070f, 0.012f, 0.014f, 0.014f), new(0.112f, 1.51f, 0.900f, 0.014f, 0.016f, 0.016f),
            new(0.115f, 1.30f, 0.800f, 0.016f, 0.018f, 0.018f),
        ])
        { Blend = 0.035f, Carves = true };
        horse.Shapes.Add(jugularGroove);
    }

    private static Station Slice(float z, float top, float bottom, float halfWidth, float middle = 0.45f)
    {
        // Middle is the share of the height below the centre. At z 0.14 the height is 0.648, so
        // the centre lies 0.2916 above the bottom, at 1.1636, with 0.3564 left above it.
        float centre = bottom + (top - bottom) * middle;
        return new Station(new Vector3(0, centre, z), halfWidth, top - centre, centre - bottom);
    }
}
