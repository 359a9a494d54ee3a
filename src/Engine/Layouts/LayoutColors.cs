namespace Klavern.Engine;

/// <summary>Colours in layout files: "#rrggbb", "#rrggbbaa" or a name of the theme.</summary>
internal static class LayoutColors
{
    public static Color Parse(string text)
    {
        try { return Theme.Current.Color(text); }
        catch (KeyNotFoundException) { throw new FormatException($"'{text}' is no colour"); }
    }
}
