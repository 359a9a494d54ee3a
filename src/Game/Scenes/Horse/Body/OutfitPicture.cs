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

    public static Bitmap Draw(SurfaceMap map) => map.Paint(texel => new Vector4(ColorAt(texel.Place), 1));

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
