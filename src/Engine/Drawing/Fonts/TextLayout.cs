namespace Klavern.Engine;

/// <summary>Clusters from <c>First</c> up to <c>End</c>; blanks at the end hang outside the width, a share of the font size.</summary>
internal readonly record struct TextLine(int First, int End, float Width);

/// <summary>A text broken into lines and fitted into a room: it shrinks as far as it may, then ends in an ellipsis.</summary>
internal sealed class TextLayout
{
    /// <summary>Room that a text gets for free: rounded rectangles must not shorten a text that was measured for them.</summary>
    private const float Tolerance = 0.5f;

    private TextLayout(ShapedText shaped, List<TextLine> lines, float size)
    {
        (Shaped, Lines, Size) = (shaped, lines, size);
    }

    public ShapedText Shaped { get; }
    public IReadOnlyList<TextLine> Lines { get; }

    /// <summary>The font size after shrinking.</summary>
    public float Size { get; }

    public float LineHeight => Size / Shaped.Role.Size * Shaped.Role.LineHeight;
    public float Height => Lines.Count * LineHeight;
    public float Width => Lines.Max(line => line.Width) * Size;
    public bool BreaksInsideWord => Lines.Any(line => SplitsWord(line.First));

    public static TextLayout Free(ShapedText shaped, float size, float wrapWidth) =>
        new(shaped, Break(shaped, (wrapWidth + Tolerance) / size), size);

    public static TextLayout Fit(ShapedText shaped, float size, float smallest, bool wraps, float width, float height)
    {
        const float Step = 0.04f;
        for (float share = 1; ; share = Math.Max(smallest, share - Step))
        {
            var layout = Free(shaped, size * share, wraps ? width : float.PositiveInfinity);
            bool fits = layout.Width <= width + Tolerance && (!wraps || layout.Height <= height + Tolerance || layout.Lines.Count == 1);
            if (fits) return layout;
            if (share <= smallest) return wraps ? CutLines(layout, width, height) : CutWidth(layout, width);
            if (!wraps) share = Math.Clamp((width + Tolerance) / layout.Width * share, smallest, share) + Step;
        }
    }

    /// <summary>
    /// Balances the lines without adding one. Centred lines get as even as they can without more rough breaks; elsewhere the last line only takes a
    /// word from the one above when it holds no more than a scrap.
    /// </summary>
    public TextLayout Even(bool isCentred)
    {
        const float Scrap = 0.2f, Step = 0.25f;
        if (Lines.Count == 1) return this;
        var best = this;
        for (float room = Width / Size - Step; room > 0 && (isCentred || HoldsScrap(best)); room -= Step)
        {
            var lines = Break(Shaped, room);
            if (lines.Count > Lines.Count || lines.Exists(line => SplitsWord(line.First))) break;
            if (!isCentred || HoldsScrap(best) || RoughBreaks(lines) <= RoughBreaks(best.Lines)) best = new TextLayout(Shaped, lines, Size);
        }
        return best;

        bool HoldsScrap(TextLayout layout) => layout.Lines[^1].Width * Size < Scrap * Width;
    }

    private int RoughBreaks(IEnumerable<TextLine> lines) =>
        lines.Count(line => line.First < Shaped.Clusters.Count && LineBreaks.IsRough(Shaped.Text, Shaped.Clusters[line.First].Character));

    private bool SplitsWord(int first)
    {
        if (first == 0 || first == Shaped.Clusters.Count) return false;
        int character = Shaped.Clusters[first].Character;
        return Shaped.Text[character - 1] != '\n' && !LineBreaks.CanBreakAt(Shaped.Text, character);
    }

    private static TextLayout CutWidth(TextLayout layout, float width)
    {
        var (shaped, size) = (layout.Shaped, layout.Size);
        if (layout.Lines.Count > 1) return layout;
        return Free(shaped.CutAt(LastThatFits(shaped, 0, (width + Tolerance) / size)), size, float.PositiveInfinity);
    }

    private static TextLayout CutLines(TextLayout layout, float width, float height)
    {
        int shown = Math.Max(1, (int)((height + Tolerance) / layout.LineHeight));
        if (shown >= layout.Lines.Count) return layout;
        var (shaped, size) = (layout.Shaped, layout.Size);
        int cut = LastThatFits(shaped, layout.Lines[shown - 1].First, (width + Tolerance) / size);
        return Free(shaped.CutAt(cut), size, width);
    }

    /// <summary>Where a text that is too long is cut: the character before which an ellipsis still has room.</summary>
    private static int LastThatFits(ShapedText shaped, int first, float room)
    {
        const float EllipsisWidth = 0.9f;
        float width = EllipsisWidth;
        for (int i = first; i < shaped.Clusters.Count; i++)
        {
            var cluster = shaped.Clusters[i];
            width += cluster.Advance;
            if (width > room || shaped.Text[cluster.Character] == '\n') return cluster.Character;
        }
        return shaped.Text.Length;
    }

    private static List<TextLine> Break(ShapedText shaped, float room)
    {
        var lines = new List<TextLine>();
        var clusters = shaped.Clusters;
        int first = 0, lastBreak = -1;
        float width = 0, inked = 0, inkedAtBreak = 0;
        for (int i = 0; i < clusters.Count; i++)
        {
            var cluster = clusters[i];
            if (shaped.Text[cluster.Character] == '\n')
            {
                EndLine(i, inked, i + 1);
                continue;
            }
            if (i > first && LineBreaks.CanBreakAt(shaped.Text, cluster.Character)) (lastBreak, inkedAtBreak) = (i, inked);

            bool isBlank = LineBreaks.IsBlank(shaped.Text[cluster.Character]);
            if (!isBlank && width + cluster.Advance > room && i > first)
            {
                if (lastBreak > first) i = lastBreak;
                else inkedAtBreak = inked;
                EndLine(i, inkedAtBreak, i);
                i--;
                continue;
            }
            width += cluster.Advance;
            if (!isBlank) inked = width;
        }
        lines.Add(new TextLine(first, clusters.Count, inked));
        return lines;

        void EndLine(int end, float lineWidth, int next)
        {
            lines.Add(new TextLine(first, end, lineWidth));
            (first, lastBreak, width, inked) = (next, -1, 0, 0);
        }
    }
}
