using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The numbered saddle cloth, and the racing saddle with its girth.</summary>
internal static class SaddleMaker
{
    private const float ClothLength = 0.66f;

    /// <summary>
    /// U runs from the tail towards the head, v over the back from the left hem to the right one.
    /// The picture ends where the rider's leg begins, so the number is never hidden.
    /// </summary>
    public static MeshSketch Cloth(SkinPath skin, int level)
    {
        var cloth = new MeshSketch();
        cloth.AddSheet(12 - level * 4, 26 - level * 8, (u, v) => skin.Down(-0.42f + ClothLength * u, (v * 2 - 1) * 0.40f, ClothHeight(v * 2 - 1) + 0.004f * level));
        cloth.FaceOutwards(0, place => skin.Horse.Normal(place));
        cloth.ComputeNormals(0, 0);
        for (int i = 0; i < cloth.Count; i++) cloth.Uvs[i] = cloth.Uvs[i] with { X = MathF.Min(0.99f, cloth.Uvs[i].X * ClothLength / SaddleClothPainter.Length) };
        return cloth;
    }

    /// <summary>Over the spine the cloth lies higher, or the back would come through when the horse stretches.</summary>
    private static float ClothHeight(float side) => 0.010f + 0.013f * Curves.Smooth(0.35f, 0, MathF.Abs(side));

    public static void AddSaddle(MeshSketch tack, SkinPath skin, int level)
    {
        int firstVertex = tack.Count, firstCorner = tack.Corners.Count;
        tack.AddSheet(12 - level * 4, 26 - level * 10, (u, v) => Seat(skin, u, v * 2 - 1));
        TackColors.Paint(tack, firstVertex, TackColors.Saddle);
        int girth = tack.Count;
        tack.AddSheet(3 - level * 2, 36 - level * 14, (u, v) =>
            skin.Around(0.235f + 0.075f * u, (v * 2 - 1) * 180, u is > 0.2f and < 0.8f || level > 0 ? 0.009f : 0.001f));
        TackColors.Paint(tack, girth, TackColors.Girth);
        tack.FaceOutwards(firstCorner, place => skin.Horse.Normal(place));
        tack.ComputeNormals(firstVertex, firstCorner);
    }

    /// <summary>Thick in the seat, raised at pommel and cantle, thin towards the flaps.</summary>
    private static Vector3 Seat(SkinPath skin, float u, float side)
    {
        float outwards = MathF.Abs(side), forwardFlap = 0.06f * Curves.Smooth(0.3f, 1, outwards);
        float z = -0.07f + 0.31f * u + forwardFlap, degrees = side * (48 + 8 * u);
        if (u is 0 or 1 || outwards == 1) return skin.Around(z, degrees, 0.008f);
        float edge = MathF.Min(1, MathF.Min(MathF.Min(u, 1 - u) * 6, (1 - outwards) * 7));
        float seat = 1 - Curves.Smooth(0.15f, 0.45f, outwards);
        float rise = MathF.Pow(MathF.Abs(u - 0.45f) * 1.9f, 2);
        return skin.Around(z, degrees, 0.0225f + edge * (0.009f + seat * (0.018f + 0.045f * rise)));
    }
}
