namespace Klavern.Engine;

/// <summary>
/// A surface of the theme, drawn by style name: a panel ("paper"), a button ("primary") or a control ("chip").
/// Texts and icons on it take its text colour.
/// </summary>
public sealed class Panel : Graphic
{
    private string _style = "paper", _state = "rest";

    public string Style { get => _style; set => Change(ref _style, value); }

    /// <summary>"rest", "hover", "pressed", "disabled", or "selected" and the like where the theme has them.</summary>
    public string State { get => _state; set => Change(ref _state, value); }

    public Surface Surface => Theme.Current.Surface(_style, _state);

    /// <summary>The surface that a node stands on, its own included; null over the bare background.</summary>
    public static Surface? Around(Node node)
    {
        for (Node? above = node; above != null; above = above.Parent)
            if (above.GetComponent<Panel>() is { } panel && panel.Surface is { Fill.Count: > 0 } surface) return surface;
        return null;
    }

    protected internal override void Paint(Painter painter)
    {
        if (Surface is { Fill: [var color, ..] }) painter.Fill(Rect.LocalMin, Rect.LocalMax, color);
    }
}
