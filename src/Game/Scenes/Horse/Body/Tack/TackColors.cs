using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Tack has no painting of its own: each part points at one field of a small palette picture.</summary>
internal static class TackColors
{
    public const int Saddle = 0;
    public const int Girth = 1;
    public const int Leather = 2;
    public const int Steel = 3;
    public const int Seat = 4;
    public const int Black = 5;
    public const int Glass = 6;

    private const int Rows = 16;

    private static readonly Vector3[] Palette = [new(104, 60, 34), new(34, 52, 44), new(58, 36, 24), new(176, 178, 182), new(62, 38, 26), new(26, 25, 28),
        new(70, 88, 98)];

    public static void Paint(MeshSketch sketch, int firstVertex, int field)
    {
        for (int i = firstVertex; i < sketch.Count; i++) sketch.Uvs[i] = new Vector2((field + 0.5f) / Palette.Length, 0.5f);
    }

    /// <summary>Where a place on a lens lies in the palette's glass, which mirrors sky above and ground below.</summary>
    /// <param name="height">From -1 at the lower rim to 1 at the upper one.</param>
    public static Vector2 OnGlass(float height) => new((Glass + 0.5f) / Palette.Length, 0.5f - 0.45f * height);

    public static Bitmap Draw() => Bitmap.Paint(Palette.Length * 4, Rows, (x, y) => new Vector4(Palette[x / 4] / 255 * (x / 4 == Glass ? Mirrored(y) : 1), 1));

    private static float Mirrored(int row) => row < Rows / 2 ? 1.9f - 1.2f * row / Rows : 0.35f + 0.5f * row / Rows;
}
