using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>White breeches, black boots with a brown top, a dark helmet.</summary>
internal static class OutfitPicture
{
    private static readonly Vector3 Breeches = new(0.91f, 0.90f, 0.87f);
    private static readonly Vector3 Boot = new(0.075f, 0.07f, 0.075f);
    private static readonly Vector3 BootTop = new(0.34f, 0.19f, 0.11f);
    private static readonly Vector3 Helmet = new(0.10f, 0.105f, 0.12f);

    public static Bitmap Draw(SurfaceMap map) => map.Paint(texel => new Vector4(ColorAt(texel.Place) * Shade(texel), 1));

    /// <summary>
    /// The shade between the thighs, under the crouching rider. Without it the far thigh looks like a sheet of paper between his arms.
    /// </summary>
    private static Vector3 Shade(SurfaceTexel texel)
    {
        float outwards = texel.Normal.X * MathF.Sign(texel.Place.X);
        float depth = Curves.Smooth(0.30f, -0.35f, outwards) * Curves.Smooth(-0.35f, 0.10f, texel.Normal.Z) * Curves.Smooth(1.84f, 1.78f, texel.Place.Y);
        float knee = Curves.Smooth(RiderJoints.Hip.Z, RiderJoints.Knee.Z, texel.Place.Z);
        return Vector3.Lerp(Vector3.One, Vector3.Lerp(new(0.26f, 0.24f, 0.22f), new(0.48f, 0.45f, 0.42f), knee), depth);
    }

    private static Vector3 ColorAt(Vector3 place)
    {
        if (place.Y > 1.98f) return Helmet;
        place.X = MathF.Abs(place.X);
        var shin = RiderJoints.Ankle - RiderJoints.Knee;
        float along = Vector3.Dot(place - RiderJoints.Knee, shin) / shin.LengthSquared();
        bool lowerLeg = place.X > 0.15f && along > 0.19f;
        if (!lowerLeg) return Breeches;
        return along < 0.36f ? BootTop : Boot;
    }
}
