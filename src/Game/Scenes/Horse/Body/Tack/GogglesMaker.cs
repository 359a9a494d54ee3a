using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The rider's goggles, pushed up over the peak of his cap: a frame that bends round the helmet, two smoked lenses and an elastic band.</summary>
internal static class GogglesMaker
{
    /// <summary>How far the goggles sit above the middle of the head, and half the height of the lenses with and without their frame.</summary>
    private const float Height = 0.079f, Frame = 0.0215f, Lens = 0.0150f;

    /// <summary>
    /// How far the frame reaches to either side, where a lens has its middle, and how far it reaches from there: in degrees from the middle of the forehead.
    /// </summary>
    private const float Side = 53, LensAt = 27, LensReach = 18.5f;

    private static readonly DistanceField Helmet = RiderHeadAnatomy.Helmet(RiderHeadAnatomy.SilkThickness);

    public static void AddTo(MeshSketch tack, int level)
    {
        int firstVertex = tack.Count, firstCorner = tack.Corners.Count;
        tack.AddSheet(level == 0 ? 32 : 10, level == 0 ? 8 : 3, (u, v) => OnFrame((u * 2 - 1) * Side, v * 2 - 1, 0));
        TackColors.Paint(tack, firstVertex, TackColors.Black);
        int glass = tack.Count;
        foreach (int side in (int[])[1, -1]) AddLens(tack, level, side);
        for (int i = glass; i < tack.Count; i++) tack.Uvs[i] = TackColors.OnGlass(MathF.Sin(tack.Uvs[i].X * MathF.Tau) * tack.Uvs[i].Y);
        tack.FaceOutwards(firstCorner, place => place - RiderJoints.Head);
        tack.ComputeNormals(firstVertex, firstCorner);
        AddBand(tack, level);
    }

    private static void AddLens(MeshSketch tack, int level, int side) => tack.AddSheet(20 >> level, 3 - level, (u, v) =>
    {
        (float sin, float cos) = MathF.SinCos(u * MathF.Tau);
        var at = new Vector2(cos, sin) * v / MathF.Cbrt(MathF.Abs(sin * sin * sin) + MathF.Abs(cos * cos * cos));
        return OnFrame(side * LensAt + at.X * LensReach, at.Y * Lens / Frame, 0.0012f);
    });

    private static void AddBand(MeshSketch tack, int level)
    {
        int first = tack.Count, pieces = 16 >> level;
        var line = new List<Vector3>();
        for (int i = 0; i <= pieces; i++) line.Add(OnCap(Side - 4 + (360 - 2 * Side + 8) * i / pieces, 0, 0.0025f));
        tack.AddRibbon(line, _ => 0.018f, i => Helmet.Normal(line[i]));
        TackColors.Paint(tack, first, TackColors.Black);
    }

    /// <param name="up">From the lower rim at -1 to the upper one at 1. The frame is narrow at the bridge of the nose and at its ends.</param>
    private static Vector3 OnFrame(float degrees, float up, float height)
    {
        float across = MathF.Abs(degrees) / Side, narrow = 0.35f * Curves.Smooth(0.2f, 0, across) + 0.5f * Curves.Smooth(0.75f, 1, across);
        float rim = MathF.Max(MathF.Pow(MathF.Abs(up), 6), MathF.Pow(across, 10));
        return OnCap(degrees, up * Frame * (1 - narrow), height + 0.013f * (1 - rim));
    }

    private static Vector3 OnCap(float degrees, float up, float height)
    {
        (float sin, float cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var outwards = new Vector3(sin, 0, cos);
        var axis = RiderJoints.Head + new Vector3(0, Height + up - 0.011f * (1 - cos), 0);
        var place = Helmet.Hit(axis + outwards * 0.25f, -outwards, 0.25f);
        return place + Helmet.Normal(place) * height;
    }
}
