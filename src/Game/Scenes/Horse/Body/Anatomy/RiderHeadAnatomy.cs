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
        Add(face, new(0, -0.047f, 0.036f), new(0.052f, 0.058f, 0.050f), 8, 0.030f); // jaw
        Add(face, new(0.042f, -0.069f, 0.012f), new(0.014f, 0.018f, 0.028f), 25, 0.020f); // its corner
        Add(face, new(0, -0.066f, 0.061f), new(0.028f, 0.024f, 0.022f), 0, 0.020f); // teeth
        Add(face, new(0, -0.0975f, 0.0690f), new(0.023f, 0.0150f, 0.0160f), 0, 0.022f); // chin
        Add(face, new(0.040f, -0.030f, 0.057f), new(0.021f, 0.015f, 0.020f), 0, 0.024f); // cheekbone
        Add(face, new(0.025f, 0.0125f, 0.077f), new(0.025f, 0.0065f, 0.0105f), 0, 0.010f); // brow
        // socket
        face.Shapes.Add(new Ellipsoid(Centre + Eye + new Vector3(0.001f, 0.001f, 0.018f), new(0.019f, 0.0115f, 0.0145f)) { Blend = 0.008f, Carves = true });
        Add(face, Eye, new(0.015f, 0.010f, 0.0095f), 0, 0.004f);
        face.Shapes.Add(new Tube(
        [
            At(0, 0.006f, 0.077f, 0.0060f, 0.010f, 0.010f), At(0, -0.014f, 0.0875f, 0.0065f, 0.010f, 0.012f), At(0, -0.031f, 0.0965f, 0.0078f, 0.011f, 0.012f),
            At(0, -0.0415f, 0.0995f, 0.0100f, 0.011f, 0.012f),
        ], endCap: 0.007f)
        { Blend = 0.008f }); // nose
        Add(face, new(0.0115f, -0.0435f, 0.0935f), new(0.0064f, 0.0062f, 0.0092f), 0, 0.0045f); // its wing
        Add(face, new(0.0060f, -0.0640f, 0.0865f), new(0.0140f, 0.0040f, 0.0080f), 0, 0.005f); // upper lip
        Add(face, new(0, -0.0730f, 0.0850f), new(0.0170f, 0.0050f, 0.0090f), 0, 0.004f); // lower lip
        Add(face, new(0.0715f, -0.018f, -0.004f), new(0.008f, 0.027f, 0.016f), -12, 0.014f); // ear
        face.Details.Add(Lids);
    }

    /// <summary>How far above the middle of the eye a lid ends, at a distance outwards from it; the lower one lies below.</summary>
    public static (float Upper, float Lower) LidsAt(float outwards)
    {
        float across = outwards / 0.0138f, arch = 1 - across * across;
        return (0.0052f * arch + 0.05f * outwards, -0.0036f * arch + 0.05f * outwards);
    }

    /// <summary>Skin lies over the eyeball and leaves an almond open; above it runs a fold.</summary>
    private static float Lids(Vector3 place)
    {
        var at = place - Centre - Eye;
        float near = Curves.Smooth(0.022f, 0.013f, at.Length());
        if (near == 0) return 0;
        var (upper, lower) = LidsAt(at.X);
        float closed = Curves.Smooth(0.0006f, -0.0008f, MathF.Min(upper - at.Y, at.Y - lower));
        float fold = Curves.Smooth(0.0016f, 0, MathF.Abs(at.Y - upper - 0.0042f));
        return near * (0.0009f * fold - 0.0019f * closed);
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
