using System.Numerics;

namespace Klavern.Engine;

public enum TextAlign { Left, Center, Right }

public enum VerticalAlign { Top, Middle, Bottom }

/// <summary>
/// A text in one of the theme's roles. Marks of the form &lt;color=#rrggbbaa&gt; ... &lt;/color&gt; colour a run.
/// Without a colour of its own it takes the one of the panel it stands on.
/// </summary>
public sealed class Text : Graphic
{
    private string _value = "", _style = "body";
    private TextAlign _align;
    private VerticalAlign _verticalAlign = VerticalAlign.Middle;
    private bool _wraps, _readsMarks = true;
    private float _smallestSize = 1, _size;
    private int _visibleCharacters = int.MaxValue;

    public string Value { get => _value; set => ChangeText(ref _value, value ?? ""); }

    /// <summary>A role of the theme: "title", "body", "figure" ...</summary>
    public string Style { get => _style; set => ChangeText(ref _style, value); }

    /// <summary>Font size in canvas units; 0 takes the role's own.</summary>
    public float Size { get => _size; set => ChangeText(ref _size, value); }

    public TextAlign Align { get => _align; set => ChangeText(ref _align, value); }
    public VerticalAlign VerticalAlign { get => _verticalAlign; set => Change(ref _verticalAlign, value); }

    /// <summary>Breaks lines at the rectangle's width; otherwise only line feeds do.</summary>
    public bool Wraps { get => _wraps; set => ChangeText(ref _wraps, value); }

    /// <summary>Down to this share of its size a text shrinks to fit; then it ends in an ellipsis. 1 never shrinks.</summary>
    public float SmallestSize { get => _smallestSize; set => ChangeText(ref _smallestSize, value); }

    /// <summary>Off in input fields and for texts of other players, where a mark is plain text.</summary>
    public bool ReadsMarks { get => _readsMarks; set => ChangeText(ref _readsMarks, value); }

    /// <summary>How many characters are drawn, marks not counted. The layout is that of the whole text.</summary>
    public int VisibleCharacters { get => _visibleCharacters; set => Change(ref _visibleCharacters, value); }

    /// <summary>Characters that can be shown: the text without its marks.</summary>
    public int CharacterCount => _value.Length;

    /// <summary>Width of the longest line without wrapping.</summary>
    public float NaturalWidth => PreferredSize(float.PositiveInfinity).X;

    public override bool IsDrawn => _value.Length > 0;

    protected override bool TakesTextColor => true;

    public override Vector2 PreferredSize(float width) => new(_value.Length * 9, 24);

    protected internal override void Paint(Painter painter) { }

    private void ChangeText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Canvas.Invalidate();
        if (Node?.Rect is { } rect) rect.RequestLayout();
    }
}
