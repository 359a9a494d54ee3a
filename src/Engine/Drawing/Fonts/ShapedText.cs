/*
 * Shapes a string once into glyphs and clusters measured in shares of the font size, so that
 * TextLayout can break it at many sizes and widths without shaping again. The constructor does all
 * the work: it splits the text at newlines, each paragraph into runs of one face and level, and
 * each run appends to the glyph and cluster lists. Clusters point into the glyph list by index,
 * and neither list changes after construction. CutAt therefore shapes a new object.
 */
using System.Text;

namespace Klavern.Engine;

/// <summary>A glyph cluster, which a cursor steps over: one or more characters that share their glyphs. The advance is a share of the font size.</summary>
internal readonly record struct Cluster(int Character, int Length, float Advance, FontFace Face, int FirstGlyph, int GlyphCount, byte Level);

/// <summary>A text with its glyphs, in reading order and independent of size: lines are made of its clusters.</summary>
internal sealed class ShapedText
{
    private readonly List<Cluster> _clusters = [];
    private readonly List<ShapedGlyph> _glyphs = [];

    public ShapedText(string text, IReadOnlyList<ColoredRun> colors, TextRole role)
    {
        (Text, Colors, Role) = (text, colors, role);
        for (int start = 0; start <= text.Length;)
        {
            int end = text.IndexOf('\n', start);
            if (end < 0) end = text.Length;
            ShapeParagraph(start, end);
            // A newline gets a cluster without glyphs or advance, because TextLayout finds forced
            // line ends by walking the clusters.
            if (end < text.Length) _clusters.Add(new Cluster(end, 1, 0, FontFaces.Main(role.Weight, role.Width), 0, 0, 0));
            start = end + 1;
        }
    }

    public string Text { get; }
    public IReadOnlyList<ColoredRun> Colors { get; }
    public TextRole Role { get; }
    public IReadOnlyList<Cluster> Clusters => _clusters;
    public IReadOnlyList<ShapedGlyph> Glyphs => _glyphs;

    /// <summary>True when one of its paragraphs reads from right to left.</summary>
    public bool ReadsRightToLeft { get; private set; }

    public static ShapedText From(string value, bool readsMarks, TextRole role)
    {
        var (text, colors) = readsMarks ? TextMarks.Read(value) : (value, []);
        // Colour runs hold positions in the text, so capitals are taken only when they keep its
        // length; otherwise each run behind the longer letter would slip.
        if (role.IsUpperCase && Capitals.Of(text, FontFaces.Culture) is var upper && upper.Length == text.Length) text = upper;
        return new ShapedText(text, colors, role);
    }

    /// <summary>The same text up to a character, with an ellipsis behind it.</summary>
    public ShapedText CutAt(int character)
    {
        string kept = Text[..character].TrimEnd();
        // With five characters kept, a run 3..9 becomes 3..5 and a run 5..9 is dropped, so the
        // ellipsis at 5 has no colour run.
        var colors = Colors.Where(run => run.Start < kept.Length).Select(run => run with { End = Math.Min(run.End, kept.Length) });
        return new ShapedText(kept + "…", [.. colors], Role);
    }

    public Color? ColorAt(int character)
    {
        for (int i = 0; i < Colors.Count; i++)
            if (character >= Colors[i].Start && character < Colors[i].End) return Colors[i].Color;
        return null;
    }

    private void ShapeParagraph(int start, int end)
    {
        // Stays null in a paragraph without right-to-left letters, where every character then
        // counts as level 0. Otherwise it is indexed from the paragraph's start, not the text's.
        byte[]? levels = null;
        if (ReadingOrder.HasRightToLeft(Text.AsSpan(start, end - start)))
        {
            (levels, byte paragraph) = ReadingOrder.Resolve(Text.AsSpan(start, end - start), FontFaces.IsRightToLeft);
            ReadsRightToLeft |= paragraph == 1;
        }
        for (int place = start; place < end;)
        {
            var (face, next) = RunFrom(place, end, start, levels);
            AddRun(place, next - place, face, levels?[place - start] ?? 0);
            place = next;
        }
    }

    /// <summary>Characters of one face and one reading direction. Blanks and signs stay with the face before them.</summary>
    private (FontFace Face, int End) RunFrom(int place, int end, int paragraph, byte[]? levels)
    {
        // The first character always passes the level check and picks the face, so a run is never
        // empty and the caller's loop moves on.
        FontFace? face = null;
        int next = place;
        while (next < end)
        {
            if (levels != null && levels[next - paragraph] != levels[place - paragraph]) break;
            // Half a surrogate pair counts as one replacement character, which is one char long.
            if (!Rune.TryGetRuneAt(Text, next, out var rune)) rune = Rune.ReplacementChar;
            bool belongsToAnyFace = !Rune.IsLetterOrDigit(rune);
            if (face == null) face = FontFaces.For(rune.Value, Role.Weight, Role.Width);
            else if (!(belongsToAnyFace && face.Has(rune.Value)) && FontFaces.For(rune.Value, Role.Weight, Role.Width) != face) break;
            next += rune.Utf16SequenceLength;
        }
        return (face!, Math.Min(next, end));
    }

    private void AddRun(int start, int length, FontFace face, byte level)
    {
        int firstGlyph = _glyphs.Count, firstCluster = _clusters.Count;
        bool isRightToLeft = (level & 1) == 1;
        face.Shape(Text, start, length, isRightToLeft, Role.IsTabular, _glyphs);
        // Spacing would tear joined letters apart.
        float tracking = isRightToLeft ? 0 : Role.Tracking / Role.Size;
        for (int i = firstGlyph; i < _glyphs.Count;)
        {
            int end = i, character = _glyphs[i].Character;
            float advance = 0;
            for (; end < _glyphs.Count && _glyphs[end].Character == character; end++) advance += _glyphs[end].Advance;
            // The length is provisional: it depends on the next cluster in reading order, known
            // only after the reversal below.
            _clusters.Add(new Cluster(character, 1, advance + tracking, face, i, end - i, level));
            i = end;
        }
        // Lengths need ascending characters, while a right-to-left run arrives with its last
        // character first. Only clusters turn round; their glyph ranges still point to the same
        // places.
        if (isRightToLeft) _clusters.Reverse(firstCluster, _clusters.Count - firstCluster);
        for (int i = firstCluster; i < _clusters.Count; i++)
        {
            // Clusters at 4, 5 and 7 in a run that ends at 8 get the lengths 1, 2 and 1: character
            // 6 shares the glyphs of 5.
            int next = i + 1 < _clusters.Count ? _clusters[i + 1].Character : start + length;
            _clusters[i] = _clusters[i] with { Length = next - _clusters[i].Character };
        }
    }
}
