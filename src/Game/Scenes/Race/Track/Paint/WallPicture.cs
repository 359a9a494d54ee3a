using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

internal enum Cladding { StableBay, Boards, Shingles, Bricks }

/// <summary>Walls and roofs: one square for each cladding, one below the other, which repeats sideways. Alpha marks what is lit at night.</summary>
internal static class WallPicture
{
    private const int Size = 256, Kinds = 4;

    private static readonly Vector3 Door = new(0.20f, 0.42f, 0.32f), Trim = new(1);

    /// <summary>The area that shows a cladding so many times side by side.</summary>
    public static (Vector2 Min, Vector2 Max) Area(Cladding cladding, float repeats) =>
        (new Vector2(0, ((int)cladding + 0.02f) / Kinds), new Vector2(repeats, ((int)cladding + 0.98f) / Kinds));

    public static Bitmap Paint() => Bitmap.Paint(Size, Size * Kinds, (x, y) =>
    {
        float u = x / (float)Size, down = y % Size / (float)Size, stains = 0.9f + 0.16f * Tiling.Clouds(u, down, 12, 3, 3);
        return (Cladding)(y / Size) switch
        {
            Cladding.StableBay => StableBay(u, down) * new Vector4(new Vector3(stains * (0.55f + 0.45f * Curves.Smooth(0.16f, 0.24f, down))), 1),
            Cladding.Boards => new Vector4(Boards(down) * stains, 0),
            Cladding.Shingles => new Vector4(new Vector3(Courses(u, down, 10, 14, joint: 0.72f) * stains), 0),
            _ => new Vector4(new Vector3(Courses(u, down, 10, 28, joint: 1.1f) * stains), 0),
        };
    });

    private static Vector3 Boards(float down) =>
        new Vector3(0.88f, 0.82f, 0.70f) * (down * 14 % 1 < 0.14f ? 0.74f : 0.94f + 0.06f * Noise.Hash((int)(down * 14), 0, 0));

    /// <summary>A half door with a cross on it, the dark box above it, and a plinth of brick.</summary>
    private static Vector4 StableBay(float u, float down)
    {
        float aside = MathF.Abs(u - 0.5f), fromMiddle = MathF.Abs(down - 0.81f);
        if (aside > 0.26f || down < 0.24f)
            return new Vector4(down > 0.84f ? new Vector3(0.56f, 0.36f, 0.29f) * Courses(u, down, 10, 28, joint: 1.1f) : Boards(down), 0);
        if (aside > 0.22f || down < 0.28f) return new Vector4(Trim, 0);
        if (down < 0.62f) return new Vector4(new Vector3(0.22f, 0.17f, 0.13f) * (0.3f + down), 0.6f * down);
        bool isBrace = fromMiddle > 0.16f || MathF.Abs(aside / 0.22f - fromMiddle / 0.17f) < 0.14f;
        return new Vector4(isBrace ? Trim : Door * (u * 18 % 1 < 0.15f ? 0.8f : 1), 0);
    }

    /// <summary>How much of a place is brick or slate and not joint: rows of pieces, every second one shifted by half.</summary>
    private static float Courses(float u, float down, int across, int rows, float joint)
    {
        int row = (int)(down * rows);
        float along = u * across + row % 2 * 0.5f;
        return down * rows % 1 < 0.18f || along % 1 < 0.06f ? joint : 0.84f + 0.16f * Noise.Hash((int)along % across, row, 5);
    }
}
