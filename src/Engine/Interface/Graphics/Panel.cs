namespace Klavern.Engine;

/// <summary>
/// A surface of the theme, drawn by style name: a panel ("paper"), a button ("primary") or a part of a control ("chip").
/// Texts and glyphs on it take its text colour, and what stands on a pressed button goes down with it.
/// Its own colour tints it: meant for the white styles.
/// </summary>
public sealed class Panel : Graphic
{
    private string _style = "paper", _state = "rest";

    public string Style { get => _style; set => Change(ref _style, value); }

    /// <summary>"rest", "hover", "pressed", "disabled", "selected" and the like; a style without the state stays at rest.</summary>
    public string State { get => _state; set => Change(ref _state, value); }

    public Surface Surface => Theme.Current.Surface(_style, _state);

    public override bool IsDrawn => Surface is { Fill.Length: > 0 } or { Line: not null };

    protected override Beside OwnBeside => _style switch
    {
        "shade-top" or "shade-bottom" when Spans(Axis.Horizontal) => Beside.Shade,
        "scrim" when Spans(Axis.Horizontal) && Spans(Axis.Vertical) => Beside.Shade,
        "plain" when Spans(Axis.Horizontal) && Spans(Axis.Vertical) => Beside.Stretch,
        "backdrop" when Spans(Axis.Horizontal) => Beside.Ground,
        _ => Beside.Nothing,
    };

    private bool Spans(Axis axis) => Rect.Size[(int)axis] > Canvas.Size[(int)axis] - 1;

    internal override float ContentLift => Surface.ContentLift;

    /// <summary>The surface that a node stands on, its own included; null over the bare background.</summary>
    public static Surface? Around(Node node) => PanelAround(node)?.Surface;

    /// <summary>The shade of a colour in which a word can be read on the panel below. Whoever tints a panel has chosen the text on it too.</summary>
    internal static Color Readable(Node node, Color color)
    {
        var panel = PanelAround(node);
        return panel is { HasOwnColor: true } ? color : Theme.Current.Readable(color, panel?.Surface);
    }

    private static Panel? PanelAround(Node node)
    {
        for (Node? above = node; above != null; above = above.Parent)
            if (above.GetComponent<Panel>() is { Surface.HasText: true } panel) return panel;
        return null;
    }

    protected internal override void Paint(Painter painter)
    {
        var (min, max) = (Rect.LocalMin, Rect.LocalMax);
        painter.DrawSlices(SurfacePictures.For(Surface, painter.SizeInPixels(min, max), painter.SettledScale), min, max, Color);
    }
}
