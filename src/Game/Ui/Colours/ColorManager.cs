namespace Klavern;

/// <summary>The colours that have names, and the few that the whole interface shares.</summary>
public static class ColorManager
{
    /// <summary>The named colours in the order in which the player is offered them.</summary>
    public static IReadOnlyDictionary<ColorEnum, Color> UIColors => ColorPalette.Colors;

    public static readonly Color32 GlobalButtonColor = new(0, 166, 255);
    public static readonly Color32 GlobalButtonLabelShadowColor = new(0, 0, 0, 128);
    public static readonly Color32 GLobalTabButtonColor = new(66, 77, 96);
    public static readonly Color32 GlobalLiveEventTagColor = new(200, 11, 9);
}
