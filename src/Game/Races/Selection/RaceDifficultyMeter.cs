using Klavern.Engine;

namespace Klavern;

/// <summary>A meter of five segments; a click opens a popup that explains it.</summary>
public sealed class RaceDifficultyMeter : Component
{
    private static readonly Color OffColor = Color.White.WithAlpha(0.3f);

    public Graphic Meter01 = null!, Meter02 = null!, Meter03 = null!, Meter04 = null!, Meter05 = null!;
    /// <summary>The key of the explanation; with "Title" behind it, of its title.</summary>
    public string Tooltip = "";

    private Color[]? _litColors;

    public Graphic[] Segments => [Meter01, Meter02, Meter03, Meter04, Meter05];

    public void SetMeterByPercentage(float share) => SetMeter((int)(share * Segments.Length));

    public void SetMeter(int lit)
    {
        _litColors ??= [.. Segments.Select(segment => segment.Color)];
        foreach (var (i, segment) in Segments.Index()) segment.Color = i < lit ? _litColors[i] : OffColor;
    }

    /// <summary>Called by the layout.</summary>
    public void OnTooltipButtonTapped() => PopupLoader.LoadGenericPop(Tooltip + "Title", Tooltip, new PopupButtonData("OKAY"));
}
