using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Face, neck, hands and headgear of the rider; places are relative to the middle of the head.</summary>
public static class RiderHeadAnatomy
{
    /// <summary>The middle of the right eye.</summary>
    public static readonly Vector3 Eye = new(0.030f, -0.008f, 0.072f);

    /// <summary>The round shell of the helmet.</summary>
    public static readonly Vector3 ShellAt = new(0, 0.030f, -0.002f), ShellRadii = new(0.090f, 0.094f, 0.110f);

    /// <summary>The silk over the helmet.</summary>
    public const float SilkThickness = 0.0045f;

    private static readonly Vector3 Centre = RiderJoints.Head;

    /// <summary>Everything that shows skin.</summary>
    public static DistanceField Skin()
    {
        var skin = new DistanceField();
        AddFace(skin);
        skin.Shapes.Add(new Tube(
        [
            new(RiderJoints.Neck + new Vector3(0, -0.02f, -0.03f), 0.050f, 0.050f, 0.050f),
            new(Centre + new Vector3(0, -0.055f, -0.018f), 0.048f, 0.050f, 0.050f),
        ])
        { Blend = 0.025f });
        skin.Shapes.Add(new FieldShape(Hand()));
        return skin;
    }

    private static void AddFace(DistanceField face)
    {
        Add(face, new(0, 0.010f, 0.000f), new(0.071f, 0.090f, 0.088f), 8); // skull
        Add(face, new(0, -0.045f, 0.038f), new(0.055f, 0.060f, 0.054f), 8, 0.03f); // jaw
        Add(face, new(0.040f, -0.066f, 0.018f), new(0.016f, 0.020f, 0.030f), 25, 0.024f); // its corner
        Add(face, new(0, -0.094f, 0.074f), new(0.020f, 0.014f, 0.015f), 0, 0.022f); // chin
        Add(face, new(0.037f, -0.034f, 0.063f), new(0.021f, 0.016f, 0.020f), 0, 0.022f); // cheekbone
        Add(face, new(0.026f, 0.012f, 0.076f), new(0.026f, 0.008f, 0.010f), 0, 0.014f); // brow
        // socket
        face.Shapes.Add(new Ellipsoid(Centre + Eye + new Vector3(0.002f, 0.001f, 0.018f), new(0.019f, 0.011f, 0.014f)) { Blend = 0.010f, Carves = true });
        Add(face, Eye, new(0.015f, 0.010f, 0.0095f), 0, 0.004f);
        face.Shapes.Add(new Tube(
        [
            At(0, 0.002f, 0.079f, 0.007f, 0.012f, 0.010f), At(0, -0.020f, 0.091f, 0.009f, 0.012f, 0.012f), At(0, -0.037f, 0.098f, 0.012f, 0.011f, 0.012f),
        ], endCap: 0.008f)
        { Blend = 0.010f }); // nose
        Add(face, new(0.011f, -0.040f, 0.092f), new(0.008f, 0.007f, 0.010f), 0, 0.006f); // nostril
        Add(face, new(0, -0.0615f, 0.085f), new(0.021f, 0.0045f, 0.010f), 0, 0.007f); // upper lip
        Add(face, new(0, -0.0705f, 0.0835f), new(0.018f, 0.0050f, 0.010f), 0, 0.006f); // lower lip
        Add(face, new(0.0715f, -0.018f, -0.004f), new(0.008f, 0.027f, 0.016f), -12, 0.008f); // ear
    }

    /// <summary>A fist round the rein: thumb on top, four fingers in front.</summary>
    private static DistanceField Hand()
    {
        var hand = new DistanceField();
        Vector3 wrist = RiderJoints.Wrist, palm = wrist + new Vector3(0, -0.004f, 0.042f);
        hand.Shapes.Add(new Tube(
        [
            new(Vector3.Lerp(RiderJoints.Elbow, wrist, 0.8f), 0.024f, 0.024f, 0.024f), new(wrist, 0.023f, 0.026f, 0.027f), new(palm, 0.021f, 0.034f, 0.033f),
        ], endCap: 0.018f)
        { Blend = 0.01f });
        for (int finger = 0; finger < 4; finger++)
        {
            float height = 0.024f - 0.0165f * finger, length = finger is 1 or 2 ? 0.004f : 0;
            hand.Shapes.Add(new Tube(
            [
                Joint(palm, 0.018f, height, 0.006f), Joint(palm, 0.019f, height - 0.001f, 0.024f + length),
                Joint(palm, 0.004f, height - 0.003f, 0.037f + length),
                Joint(palm, -0.014f, height - 0.004f, 0.029f + length), Joint(palm, -0.018f, height - 0.004f, 0.012f),
            ])
            { Blend = 0.004f });
        }
        // thumb
        hand.Shapes.Add(
            new Tube([Joint(palm, -0.010f, 0.026f, -0.018f), Joint(palm, -0.014f, 0.036f, 0.006f), Joint(palm, -0.004f, 0.037f, 0.030f)]) { Blend = 0.008f });
        return hand;
    }

    private static Station Joint(Vector3 palm, float x, float y, float z) => new(palm + new Vector3(x, y, z), 0.0088f, 0.0088f, 0.0088f);

    /// <summary>A round shell. The silk cap is the same shell, drawn a little larger.</summary>
    public static DistanceField Helmet(float thickness)
    {
        var helmet = new DistanceField();
        var room = new Vector3(thickness);
        helmet.Shapes.Add(new Ellipsoid(Centre + ShellAt, ShellRadii + room, 4) { Blend = 0.01f });
        helmet.Shapes.Add(new Ellipsoid(Centre + new Vector3(0, -0.058f + thickness * 0.5f, 0.02f), new(0.2f, 0.072f, 0.25f), -13)
        { Blend = 0.008f, Carves = true });
        return helmet;
    }

    /// <summary>The silk cap: gores meet under a button, and it has a peak.</summary>
    public static DistanceField Cap()
    {
        var cap = Helmet(SilkThickness);
        // Its halves droop to the sides.
        cap.Shapes.Add(new Ellipsoid(Centre + new Vector3(0.018f, 0.037f, 0.104f), new(0.056f, 0.0095f, 0.055f), pitch: 9, roll: -15) { Blend = 0.012f });
        cap.Shapes.Add(new Ellipsoid(Centre + new Vector3(0, 0.1285f, -0.008f), new(0.010f, 0.007f, 0.010f)) { Blend = 0.004f });
        cap.Details.Add(place =>
        {
            var d = place - Centre - new Vector3(0, 0.03f, -0.004f);
            float gore = MathF.Abs(MathF.Sin(MathF.Atan2(d.X, d.Z) * 3));
            return d.Y < 0.024f ? 0 : 0.0016f * MathF.Exp(-gore * gore * 60) + 0.0014f * (Noise.Clouds(d * 38, 2) - 0.5f);
        });
        return cap;
    }

    private static Station At(float x, float y, float z, float halfWidth, float front, float back) =>
        new(Centre + new Vector3(x, y, z), halfWidth, front, back);

    private static void Add(DistanceField face, Vector3 at, Vector3 radii, float pitch, float blend = 0.02f) =>
        face.Shapes.Add(new Ellipsoid(Centre + at, radii, pitch) { Blend = blend });
}
