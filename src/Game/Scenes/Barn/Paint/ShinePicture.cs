using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>The picture of light in the air: left, a beam that fades on its way down; right, the glow round a flame.</summary>
internal static class ShinePicture
{
    private const int Width = 128, Height = 64;

    public static Bitmap Paint() => Bitmap.Paint(Width, Height, (x, y) =>
    {
        float u = (x + 0.5f) / Width * 2, v = (y + 0.5f) / Height;
        float light = u < 1
            ? Curves.Smooth(0.03f, 0.10f, MathF.Min(u, 1 - u)) * Curves.Smooth(0.74f, 0.3f, v) * Curves.Smooth(0.0f, 0.2f, v)
            : MathF.Pow(MathF.Max(0, 1 - 2 * new Vector2(u - 1.5f, v - 0.5f).Length()), 2.2f);
        return new Vector4(1, 1, 1, light);
    });
}
