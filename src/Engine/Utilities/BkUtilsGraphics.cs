namespace Klavern.Engine;

/// <summary>Adds helpers for what is drawn to <see cref="BkUtils"/>.</summary>
public static class BkUtilsGraphics
{
    extension(BkUtils)
    {
        public static void SetAlpha(Graphic graphic, float alpha) => graphic.Color = graphic.Color with { A = alpha };

        /// <summary>Red, green and blue of all pixels that are not black, fractions dropped; alpha is 0.</summary>
        public static Color32 AverageColorFromTexture(Texture texture)
        {
            long red = 0, green = 0, blue = 0, count = 0;
            foreach (var pixel in texture.GetPixels())
            {
                if (pixel is { R: 0, G: 0, B: 0 }) continue;
                (red, green, blue, count) = (red + pixel.R, green + pixel.G, blue + pixel.B, count + 1);
            }
            count = Math.Max(1, count);
            return new Color32((byte)(red / count), (byte)(green / count), (byte)(blue / count), 0);
        }

        /// <summary>Adds a texture to the running pass of <see cref="ImmediateGui"/>.</summary>
        public static void DrawActualSizeTexture(float x, float y, Texture texture, float scale) =>
            ImmediateGui.Picture(x, y, texture.Width * scale, texture.Height * scale, texture);

        public static void DrawSimpleText(float x, float y, string style, string text) =>
            ImmediateGui.Label(x, y, Canvas.Size.X, Canvas.Size.Y, text, style);
    }
}
