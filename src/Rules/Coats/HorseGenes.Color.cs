using System.Globalization;

namespace Klavern;

public static partial class HorseGenes
{
    /// <summary>A coat colour. Its parts are 0 to 255 by convention; sums and differences may leave that range.</summary>
    public readonly record struct Color(int r, int g, int b, int a)
    {
        public static Color operator +(Color x, Color y) => new(x.r + y.r, x.g + y.g, x.b + y.b, x.a + y.a);

        public static Color operator -(Color x, Color y) => new(x.r - y.r, x.g - y.g, x.b - y.b, x.a - y.a);

        public static Color operator *(Color x, float factor) =>
            new((int)(x.r * factor), (int)(x.g * factor), (int)(x.b * factor), (int)(x.a * factor));

        public static Color operator /(Color x, int divisor) => new(x.r / divisor, x.g / divisor, x.b / divisor, x.a / divisor);

        public string ToApi() => string.Create(CultureInfo.InvariantCulture, $"{r},{g},{b},{a}");
    }
}
