using System.Buffers;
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
    private const int RunningFrames = 30, LongestNumber = 16;
    private static readonly SearchValues<char> PartsOfNumbers = SearchValues.Create("0123456789.,:+-−–%/ KMB");

    private string _value = "", _style = "body";
    private TextAlign _align;
    private VerticalAlign _verticalAlign = VerticalAlign.Middle;
    private bool _wraps, _overflows, _readsMarks = true;
    private float _smallestSize = 0.8f, _size;
    private int _visibleCharacters = int.MaxValue, _fontVersion;
    private long _changedInFrame = long.MinValue / 2;
    private bool _isRunning;

    private ShapedText? _shaped;
    private TextLayout? _layout;
    private Vector2 _layoutRoom;
    private (ShapedText Text, float Width, Vector2 Size)? _measured;
    private readonly List<List<LinePart>> _lines = [];

    public string Value
    {
        get => _value;
        set
        {
            value ??= "";
            if (_value == value) return;
            _isRunning = Clock.FrameCount - _changedInFrame < RunningFrames && value.Length <= LongestNumber && IsNumber(value);
            _changedInFrame = Clock.FrameCount;
            // A language's own digits differ in width, even in a tabular role.
            bool keepsWidth = _isRunning && value.Length == _value.Length && Role.IsTabular && OwnDigits == null;
            _value = value;
            Reset(keepsWidth);
        }
    }

    /// <summary>A role of the theme: "title", "body", "figure" ...</summary>
    public string Style { get => _style; set => ChangeText(ref _style, value); }

    /// <summary>Font size in canvas units; 0 takes the role's own.</summary>
    public float Size { get => _size; set => ChangeText(ref _size, value); }

    public TextAlign Align { get => _align; set => Change(ref _align, value); }
    public VerticalAlign VerticalAlign { get => _verticalAlign; set => Change(ref _verticalAlign, value); }

    /// <summary>Breaks lines at the rectangle's width; otherwise only line feeds do.</summary>
    public bool Wraps { get => _wraps; set => ChangeText(ref _wraps, value); }

    /// <summary>Down to this share of its size a text shrinks to fit; then it ends in an ellipsis.</summary>
    public float SmallestSize { get => _smallestSize; set => ChangeText(ref _smallestSize, value); }

    /// <summary>Goes on beyond its rectangle instead of being shortened: tickers, input fields.</summary>
    public bool Overflows { get => _overflows; set => ChangeText(ref _overflows, value); }

    /// <summary>Off in input fields and for texts of other players, where a mark is plain text.</summary>
    public bool ReadsMarks { get => _readsMarks; set => ChangeText(ref _readsMarks, value); }

    /// <summary>How many characters are drawn, marks not counted. The layout is that of the whole text.</summary>
    public int VisibleCharacters { get => _visibleCharacters; set => Change(ref _visibleCharacters, value); }

    /// <summary>Characters that can be shown: the text without its marks.</summary>
    public int CharacterCount => Shaped.Text.Length;

    public override bool IsDrawn => _value.Length > 0 && _visibleCharacters > 0;

    /// <summary>True when the text had to end in an ellipsis.</summary>
    internal bool IsShortened => Layout().Shaped != Shaped;

    internal bool BreaksInsideWord => Layout().BreaksInsideWord;

    private TextRole Role => Theme.Current.Role(_style);
    private float FontSize => _size > 0 ? _size : Role.Size;

    /// <summary>Turns digits into those of a language that has its own. Set it before the fonts' culture, whose change has all texts shaped anew.</summary>
    public static Func<string, string>? OwnDigits { get; set; }

    /// <summary>
    /// The text with the digits of its language. What is typed keeps its own, and so do names and ids: more Latin letters than a unit such as "lbs"
    /// has.
    /// </summary>
    private string ShownValue => OwnDigits != null && _readsMarks && _value.Count(char.IsAsciiLetter) <= 3 ? OwnDigits(_value) : _value;

    private ShapedText Shaped
    {
        get
        {
            if (_shaped != null && _fontVersion == FontFaces.Version && _shaped.Role == Role) return _shaped;
            // Another language's digits and fonts take other room.
            if (_shaped != null && _fontVersion != FontFaces.Version) Node.Rect?.RequestLayout();
            _fontVersion = FontFaces.Version;
            _layout = null;
            return _shaped = ShapedText.From(ShownValue, _readsMarks, Role);
        }
    }

    protected override bool IsPassive => true;

    protected override bool TakesTextColor => true;

    public override Vector2 PreferredSize(float width)
    {
        var shaped = Shaped;
        if (_measured is { } known && known.Width == width && known.Text == shaped) return known.Size;
        var layout = TextLayout.Free(shaped, FontSize, _wraps ? width : float.PositiveInfinity);
        var size = new Vector2(MathF.Ceiling(layout.Width), layout.Height);
        _measured = (shaped, width, size);
        return size;
    }

    /// <summary>Where a cursor before that character stands: the middle of its line, in local units.</summary>
    public Vector2 CaretAt(int character)
    {
        var layout = Layout();
        int line = 0;
        while (line + 1 < layout.Lines.Count && StartOf(layout, line + 1) <= character) line++;
        float x = 0;
        foreach (var (cluster, left) in ClustersOf(layout, line))
        {
            bool readsRightToLeft = (cluster.Level & 1) == 1;
            if (character == cluster.Character) return Place(left + (readsRightToLeft ? cluster.Advance : 0));
            if (character > cluster.Character) x = left + (readsRightToLeft ? 0 : cluster.Advance);
        }
        return Place(x);

        Vector2 Place(float share) => new(LineStart(layout, line) + share * layout.Size, FirstLineMiddle(layout) - line * layout.LineHeight);
    }

    /// <summary>The character before which a cursor lands that is put to this local point.</summary>
    public int CharacterAt(Vector2 point)
    {
        var layout = Layout();
        int line = Math.Clamp((int)MathF.Round((FirstLineMiddle(layout) - point.Y) / layout.LineHeight), 0, layout.Lines.Count - 1);
        float share = (point.X - LineStart(layout, line)) / layout.Size;
        int nearest = StartOf(layout, line);
        foreach (var (cluster, left) in ClustersOf(layout, line))
        {
            bool isInFirstHalf = share < left + cluster.Advance / 2, readsRightToLeft = (cluster.Level & 1) == 1;
            nearest = cluster.Character + (isInFirstHalf == readsRightToLeft ? cluster.Length : 0);
            if (share < left + cluster.Advance) break;
        }
        return nearest;
    }

    /// <summary>The corners of what the letters cover, in local units.</summary>
    internal (Vector2 Min, Vector2 Max) InkedBox()
    {
        var layout = Layout();
        float left = Enumerable.Range(0, layout.Lines.Count).Min(line => LineStart(layout, line)), middle = FirstLineMiddle(layout);
        float reach = layout.Size * 0.4f;
        return (new Vector2(left, middle - (layout.Lines.Count - 1) * layout.LineHeight - reach), new Vector2(left + layout.Width, middle + reach));
    }

    protected internal override void Paint(Painter painter)
    {
        var layout = Layout();
        var color = HasOwnColor ? Panel.Readable(Node, Color) : Color;
        float middle = FirstLineMiddle(layout);
        // Arabic letters reach further below their line than Latin ones.
        float letterMiddle = FontFaces.Main(Role.Weight, Role.Width).CapHeight / 2 - (layout.Shaped.ReadsRightToLeft ? 0.1f : 0);
        float toBaseline = letterMiddle * layout.Size;
        for (int i = 0; i < _lines.Count; i++)
        {
            var baseline = new Vector2(LineStart(layout, i), middle - i * layout.LineHeight - toBaseline);
            foreach (var part in _lines[i])
            {
                var tint = part.Color is { } own ? Panel.Readable(Node, own.WithAlpha(own.A * color.A)) : color;
                if (_isRunning) part.DrawDigits(painter, baseline, tint);
                else part.Draw(painter, baseline, tint, _visibleCharacters);
            }
        }
    }

    private TextLayout Layout()
    {
        var (shaped, room) = (Shaped, Rect.Size);
        if (_layout != null && (_layoutRoom == room || _overflows && !_wraps)) return _layout;
        _layoutRoom = room;
        _layout = _overflows || room.X <= 0
            ? TextLayout.Free(shaped, FontSize, _wraps ? room.X : float.PositiveInfinity)
            : TextLayout.Fit(shaped, FontSize, _smallestSize, _wraps, room.X, room.Y);
        if (_wraps && !_overflows) _layout = _layout.Even(isCentred: _align == TextAlign.Center);
        _lines.Clear();
        foreach (var line in _layout.Lines) _lines.Add(LinePart.Of(_layout, line));
        return _layout;
    }

    /// <summary>The left end of a line, in local units. A paragraph that reads to the left begins at the right.</summary>
    private float LineStart(TextLayout layout, int line)
    {
        float free = Rect.Width - layout.Lines[line].Width * layout.Size;
        var align = _wraps && _align == TextAlign.Left && layout.Shaped.ReadsRightToLeft ? TextAlign.Right : _align;
        return Rect.LocalMin.X + align switch { TextAlign.Left => 0, TextAlign.Center => free / 2, _ => free };
    }

    private float FirstLineMiddle(TextLayout layout)
    {
        float free = Rect.Height - layout.Height;
        float top = _verticalAlign switch { VerticalAlign.Top => 0, VerticalAlign.Middle => free / 2, _ => free };
        return Rect.LocalMax.Y - top - layout.LineHeight / 2;
    }

    private static int StartOf(TextLayout layout, int line) =>
        layout.Lines[line].First < layout.Shaped.Clusters.Count ? layout.Shaped.Clusters[layout.Lines[line].First].Character : layout.Shaped.Text.Length;

    private IEnumerable<(Cluster Cluster, float Left)> ClustersOf(TextLayout layout, int line)
    {
        foreach (var part in _lines[line])
        {
            float left = part.Start;
            foreach (int index in part.Clusters)
            {
                yield return (layout.Shaped.Clusters[index], left);
                left += layout.Shaped.Clusters[index].Advance;
            }
        }
    }

    private static bool IsNumber(string text) => !text.AsSpan().ContainsAnyExcept(PartsOfNumbers);

    private void ChangeText<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Reset(keepsWidth: false);
    }

    private void Reset(bool keepsWidth)
    {
        _shaped = null;
        _layout = null;
        Canvas.Invalidate();
        if (!keepsWidth) Node?.Rect?.RequestLayout();
    }
}
