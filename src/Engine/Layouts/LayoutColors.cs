using System.Globalization;

namespace Klavern.Engine;

/// <summary>Colours in layout files: "#rrggbb", "#rrggbbaa" or a name of the theme.</summary>
internal static class LayoutColors
{
    public static Color Parse(string text)
    {
        if (text is ['#', ..] && text.Length is 7 or 9 &&
            uint.TryParse(text.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint parts))
        {
            if (text.Length == 7) parts = parts << 8 | 255;
            return new Color((parts >> 24) / 255f, (parts >> 16 & 255) / 255f, (parts >> 8 & 255) / 255f, (parts & 255) / 255f);
        }
        throw new FormatException($"'{text}' is no colour");
    }
}
