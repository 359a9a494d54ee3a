/*
 * Models the rider's clothes as distance fields, built anew on every call: Shirt gives the silks,
 * Outfit joins breeches, boots and helmet. Limbs are tubes strung between the joints of
 * RiderJoints, which ClothFolds uses too, so sleeves, legs and folds follow a moved joint. Trunk,
 * collar and seat have fixed coordinates and must be adjusted by hand. Neighbouring garments
 * overlap, so that no gap shows between them.
 */
using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The rider's clothes in the racing crouch; only the right half is described.</summary>
public static class RiderAnatomy
{
    private static readonly Vector3 Hip = RiderJoints.Hip, Knee = RiderJoints.Knee, Ankle = RiderJoints.Ankle, Toe = RiderJoints.Toe;
    private static readonly Vector3 Shoulder = RiderJoints.Shoulder, Elbow = RiderJoints.Elbow, Wrist = RiderJoints.Wrist;

    /// <summary>The silks, blown up a little by the wind.</summary>
    public static DistanceField Shirt()
    {
        var shirt = new DistanceField();
        // The trunk leans forward from the waist, rising only 0.155 over a length of 0.37, as the
        // crouch demands.
        shirt.Shapes.Add(new Tube(
        [
            new(0, 1.800f, 0.015f, 0.126f, 0.092f, 0.100f), new(0, 1.823f, 0.055f, 0.134f, 0.104f, 0.108f), new(0, 1.875f, 0.17f, 0.152f, 0.108f, 0.118f),
            new(0, 1.925f, 0.30f, 0.170f, 0.105f, 0.120f), new(0, 1.955f, 0.385f, 0.140f, 0.075f, 0.095f),
        ], startCap: 0.02f, endCap: 0.05f)
        { Blend = 0.02f, Squareness = 2.3f });
        // Starts 0.03 inwards of the shoulder, buried in the trunk, so the wide blend forms the
        // armhole. It narrows quickly to a cuff at 0.86 of the forearm and leaves the wrist free.
        shirt.Shapes.Add(new Tube(
        [
            new(Shoulder + new Vector3(-0.03f, 0, -0.01f), 0.070f, 0.066f, 0.066f),
            new(Vector3.Lerp(Shoulder, Elbow, 0.5f) + new Vector3(0.012f, 0, 0), 0.061f, 0.060f, 0.060f),
            new(Elbow, 0.054f, 0.053f, 0.053f), new(Vector3.Lerp(Elbow, Wrist, 0.5f), 0.047f, 0.045f, 0.045f),
            new(Vector3.Lerp(Elbow, Wrist, 0.80f), 0.036f, 0.035f, 0.035f),
            new(Vector3.Lerp(Elbow, Wrist, 0.86f), 0.030f, 0.029f, 0.029f),
        ], endCap: 0.008f)
        { Blend = 0.035f });
        // Begins inside the end of the trunk, at nearly the same place, and so grows out of it.
        shirt.Shapes.Add(new Tube(
        [
            new(0, 1.955f, 0.375f, 0.070f, 0.064f, 0.062f), new(0, 1.990f, 0.425f, 0.060f, 0.054f, 0.054f), new(0, 2.006f, 0.445f, 0.056f, 0.050f, 0.050f),
        ], endCap: 0.006f)
        { Blend = 0.02f }); // collar
        shirt.Details.Add(ClothFolds.Shirt);
        return shirt;
    }

    /// <summary>Breeches, boots and the plain helmet.</summary>
    public static DistanceField Outfit()
    {
        var outfit = new DistanceField();
        // Each garment is a finished field of its own, which keeps its folds from creasing the
        // others.
        outfit.Shapes.Add(new FieldShape(Breeches()));
        outfit.Shapes.Add(new FieldShape(Boots()));
        outfit.Shapes.Add(new FieldShape(RiderHeadAnatomy.Helmet(0)));
        return outfit;
    }

    private static DistanceField Breeches()
    {
        var breeches = new DistanceField();
        // Set to the right but reaching 0.049 past the middle plane, so both halves of the seat
        // close.
        breeches.Shapes.Add(new Ellipsoid(new(0.046f, 1.788f, -0.030f), new(0.095f, 0.096f, 0.114f), -32) { Blend = 0.06f });
        // The waist lies under the shirt's hem: its half width of 0.122 stays just inside the
        // shirt's 0.126.
        breeches.Shapes.Add(new Ellipsoid(new(0, 1.81f, 0.03f), new(0.122f, 0.088f, 0.07f), -30) { Blend = 0.04f });
        breeches.Shapes.Add(new Tube(
        [
            new(Hip, 0.080f, 0.084f, 0.084f), new(Vector3.Lerp(Hip, Knee, 0.5f), 0.070f, 0.075f, 0.075f), new(Knee, 0.056f, 0.060f, 0.060f),
            new(Vector3.Lerp(Knee, Ankle, 0.3f), 0.050f, 0.052f, 0.052f),
        ])
        { Blend = 0.04f });
        breeches.Details.Add(ClothFolds.Breeches);
        return breeches;
    }

    private static DistanceField Boots()
    {
        var boots = new DistanceField();
        // The boot starts at 0.20 of the shin and the breeches end at 0.3, so they tuck in. At
        // 0.062 the boot is wider than the cloth inside it, which would otherwise poke through.
        boots.Shapes.Add(new Tube(
        [
            new(Vector3.Lerp(Knee, Ankle, 0.20f), 0.062f, 0.062f, 0.066f),
            new(Vector3.Lerp(Knee, Ankle, 0.5f), 0.054f, 0.053f, 0.062f), new(Ankle, 0.038f, 0.040f, 0.040f),
        ], startCap: 0.008f)
        { Blend = 0.01f });
        boots.Shapes.Add(new Tube(
        [
            new(Ankle + new Vector3(0, -0.02f, -0.035f), 0.033f, 0.040f, 0.035f),
            new(Vector3.Lerp(Ankle, Toe, 0.5f), 0.036f, 0.038f, 0.035f), new(Toe, 0.034f, 0.022f, 0.025f),
        ]));
        // Hangs from the ankle, not the toe, so it keeps its place under the foot when the foot's
        // angle changes.
        var heel = Ankle + new Vector3(0, -0.052f, -0.032f);
        boots.Shapes.Add(new Tube(
        [
            new(heel, 0.030f, 0.030f, 0.026f), new(heel + new Vector3(0, -0.016f, -0.002f), 0.029f, 0.028f, 0.026f),
        ], startCap: 0.004f, endCap: 0.004f)
        { Blend = 0.006f });
        boots.Details.Add(ClothFolds.Boots);
        return boots;
    }
}
