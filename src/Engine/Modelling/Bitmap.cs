using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A picture as plain data: four bytes per pixel, red first, rows from v = 0 on.</summary>
public sealed record Bitmap(int Width, int Height, byte[] Pixels)
{
    /// <summary>Paints every pixel on all cores; colours run from 0 to 1.</summary>
    public static Bitmap Paint(int width, int height, Func<int, int, Vector4> color)
    {
        var pixels = new byte[width * height * 4];
        Parallel.For(0, height, y =>
        {
            for (int x = 0; x < width; x++)
            {
                Vector4 scaled = Vector4.Clamp(color(x, y), Vector4.Zero, Vector4.One) * 255 + new Vector4(0.5f);
                int at = (y * width + x) * 4;
                pixels[at] = (byte)scaled.X;
                pixels[at + 1] = (byte)scaled.Y;
                pixels[at + 2] = (byte)scaled.Z;
                pixels[at + 3] = (byte)scaled.W;
            }
        });
        return new Bitmap(width, height, pixels);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Width);
        writer.WriteArray<byte>(Pixels);
    }

    public static Bitmap Read(BinaryReader reader)
    {
        int width = reader.ReadInt32();
        byte[] pixels = reader.ReadArray<byte>();
        return new Bitmap(width, pixels.Length / 4 / width, pixels);
    }
}
