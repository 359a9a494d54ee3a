using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The numbered saddle cloth, and the racing saddle with its girth.</summary>
internal static class SaddleMaker
{
    private const float ClothBack = -0.30f, ClothLength = 0.64f, BehindFlaps = 0.04f;

    /// <summary>
    /// U runs from the tail towards the head, v over the back from the left hem to the right one.
    /// The picture ends where the rider's leg begins, so the number is never hidden.
    /// </summary>
    public static MeshSketch Cloth(SkinPath skin, int level)
    {
        var cloth = new MeshSketch();
        int columns = 12 - level * 4;
        cloth.AddSheet(columns, 26 - level * 8, (u, v) =>
            skin.Down(ClothBack + ClothLength * u, (v * 2 - 1) * SaddleClothPainter.Drop, ClothHeight(v * 2 - 1) + 0.004f * level));
        Stretch(cloth, columns + 1, skin.Horse);
        cloth.FaceOutwards(0, place => skin.Horse.Normal(place));
        cloth.ComputeNormals(0, 0);
        for (int i = 0; i < cloth.Count; i++)
            cloth.Uvs[i] = cloth.Uvs[i] with { X = MathF.Min(0.99f, cloth.Uvs[i].X * ClothLength / SaddleClothPainter.Length) };
        return cloth;
    }

    /// <summary>Stretches the cloth over the hollows of the flank: each corner moves between its neighbours, unless that is nearer to the skin.</summary>
    private static void Stretch(MeshSketch cloth, int row, DistanceField horse)
    {
        var places = cloth.Places;
        for (int round = 0; round < 12; round++)
            for (int i = 0; i < places.Count; i++)
            {
                if (places[i].Z > BehindFlaps) continue;
                if (i % row != 0 && i % row != row - 1) Pull(i, 1);
                if (i >= row && i < places.Count - row) Pull(i, row);
            }

        void Pull(int corner, int step)
        {
            var between = (places[corner - step] + places[corner + step]) / 2;
            if (horse.Distance(between) > horse.Distance(places[corner])) places[corner] = between;
        }
    }

    /// <summary>How high the cloth lies over the skin: higher over the spine, or the back would come through when the horse stretches.</summary>
    private static float ClothHeight(float side) => 0.014f + 0.009f * Curves.Smooth(0.35f, 0, MathF.Abs(side));

    public static void AddSaddle(MeshSketch tack, SkinPath skin, int level)
    {
        int firstVertex = tack.Count, firstCorner = tack.Corners.Count;
        AddPad(tack, level, TackColors.Seat, (at, fullness) => Seat(skin, at, fullness));
        foreach (int side in (int[])[1, -1]) AddPad(tack, level, TackColors.Saddle, (at, fullness) => Flap(skin, at, fullness, side));
        int girth = tack.Count;
        tack.AddSheet(1, 30 - level * 12,
            (u, v) => skin.Around(0.225f + 0.048f * u, 58 + 244 * v, 0.008f + 0.014f * Curves.Smooth(0.25f, 0.4f, MathF.Abs(v - 0.5f))));
        TackColors.Paint(tack, girth, TackColors.Girth);
        tack.FaceOutwards(firstCorner, place => skin.Horse.Normal(place));
        tack.ComputeNormals(firstVertex, firstCorner);
    }

    /// <summary>A piece of leather with round corners, built in rings so that its outline stays clean.</summary>
    /// <param name="place">From a place on the pad, -1 to 1 both ways, and from how thick it is there: 0 at the rim, else 1.</param>
    private static void AddPad(MeshSketch tack, int level, int color, Func<Vector2, float, Vector3> place)
    {
        int first = tack.Count, rings = 5 - level * 2;
        tack.AddSheet(24 - level * 12, rings, (u, v) =>
        {
            (float sin, float cos) = MathF.SinCos(u * MathF.Tau);
            float reach = MathF.Min(1, v * rings / (rings - 1)) / MathF.Cbrt(MathF.Abs(sin * sin * sin) + MathF.Abs(cos * cos * cos));
            return place(new Vector2(cos, sin) * reach * (v == 1 ? 1 : 0.95f), v == 1 ? 0 : 1);
        });
        TackColors.Paint(tack, first, color);
    }

    /// <summary>A place on the saddle's seat, which is narrow at the pommel, wide and raised at the cantle.</summary>
    private static Vector3 Seat(SkinPath skin, Vector2 at, float fullness)
    {
        float cantle = 0.034f * Curves.Smooth(-0.2f, -1, at.X), pommel = 0.012f * Curves.Smooth(0.4f, 1, at.X);
        return skin.Down(0.11f + 0.20f * at.X, at.Y * (0.125f - 0.02f * at.X), 0.022f + fullness * (0.018f + (cantle + pommel) * (1 - 0.5f * at.Y * at.Y)));
    }

    /// <summary>A place on a saddle's flap, which is cut forward for the knee of a rider with short stirrups.</summary>
    private static Vector3 Flap(SkinPath skin, Vector2 at, float fullness, int side) =>
        skin.Down(0.205f + 0.115f * at.X + 0.025f * at.Y, side * (0.20f + 0.145f * at.Y), 0.019f + fullness * (0.011f - 0.003f * at.Y));
}
