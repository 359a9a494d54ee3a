using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A picture as plain data, rows from v = 0 on.</summary>
public sealed record Bitmap(int Width, int Height, Color32[] Pixels)
{
    /// <summary>Paints every pixel on all cores; colours run from 0 to 1.</summary>
    public static Bitmap Paint(int width, int height, Func<int, int, Vector4> color)
    {
        var pixels = new Color32[width * height];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                Vector4 scaled = Vector4.Clamp(color(x, y), Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
                pixels[y * width + x] = new Color32((byte)scaled.X, (byte)scaled.Y, (byte)scaled.Z, (byte)scaled.W);
            }
        });
        return new Bitmap(width, height, pixels);
    }
}
