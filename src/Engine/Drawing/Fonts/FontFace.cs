using HarfBuzzSharp;
using SkiaSharp;
using SkiaSharp.HarfBuzz;

namespace Klavern.Engine;

/// <summary>
/// One font face at one weight and width: Skia draws its glyphs, HarfBuzz places them. Both get the same axes; a shaper that ignored them would space
/// the condensed face too wide.
/// </summary>
internal sealed class FontFace
{
    /// <summary>Parts of the font size in which shaping counts.</summary>
    private const int UnitsPerEm = 1 << 14;
    private const string Sample = "n";

    private static readonly HarfBuzzSharp.Buffer Line = new();
    private static readonly Feature[] Plain = [];
    private static readonly Feature[] Tabular = [new(new Tag('t', 'n', 'u', 'm'), 1)];
    private readonly Font _shaper;
    private readonly float _stretch = 1;

    /// <summary>A fallback font without axes, stretched to be as wide as the face that it stands in for.</summary>
    public FontFace(SKTypeface typeface, FontFace model) : this(typeface) => _stretch = model.LetterWidth / LetterWidth;

    public FontFace(SKTypeface typeface, float? weight = null, float? width = null)
    {
        Variation[] axes = weight == null ? [] :
        [
            new Variation { Tag = new Tag('w', 'g', 'h', 't'), Value = weight.Value },
            new Variation { Tag = new Tag('w', 'd', 't', 'h'), Value = width!.Value },
        ];
        Typeface = axes.Length == 0 ? typeface : typeface.Clone([.. axes.Select(axis =>
            new SKFontVariationPositionCoordinate { Axis = axis.Tag, Value = axis.Value })]);

        using var blob = typeface.OpenStream(out int index).ToHarfBuzzBlob();
        using var face = new Face(blob, index);
        _shaper = new Font(face);
        _shaper.SetScale(UnitsPerEm, UnitsPerEm);
        _shaper.SetFunctionsOpenType();
        if (axes.Length > 0) _shaper.SetVariations(axes);

        using var font = FontAt(1000);
        CapHeight = font.Metrics.CapHeight > 0 ? font.Metrics.CapHeight / 1000 : 0.72f;
    }

    public SKTypeface Typeface { get; }

    /// <summary>As a share of the font size.</summary>
    public float CapHeight { get; }

    /// <summary>False where the system ignores the axes of a variable font when it draws: shaping still heeds them, so letters overlap.</summary>
    public bool IsDrawnAsShaped
    {
        get
        {
            using var font = FontAt(1000);
            return Math.Abs(font.MeasureText(Sample) / 1000 / LetterWidth - 1) < 0.05f;
        }
    }

    /// <summary>Width of a common letter, as a share of the font size.</summary>
    private float LetterWidth =>
        _shaper.TryGetNominalGlyph(Sample[0], out uint glyph) ? _shaper.GetHorizontalGlyphAdvance(glyph) / (float)UnitsPerEm * _stretch : 1;

    public bool Has(int character) => _shaper.TryGetNominalGlyph(character, out _);

    /// <summary>Without hinting, with subpixel positions: else the spacing breaks at odd window sizes.</summary>
    public SKFont FontAt(float pixels) => new(Typeface, pixels)
    {
        Subpixel = true,
        LinearMetrics = true,
        ScaleX = _stretch,
        Hinting = SKFontHinting.None,
        Edging = SKFontEdging.Antialias,
    };

    /// <summary>Glyphs in the order they stand, with places as shares of the font size.</summary>
    public void Shape(string text, int start, int length, bool isRightToLeft, bool isTabular, List<ShapedGlyph> glyphs)
    {
        Line.ClearContents();
        Line.AddUtf16(text.AsSpan(), start, length);
        Line.Direction = isRightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        Line.GuessSegmentProperties();
        _shaper.Shape(Line, isTabular ? Tabular : Plain);

        var infos = Line.GetGlyphInfoSpan();
        var places = Line.GetGlyphPositionSpan();
        for (int i = 0; i < infos.Length; i++)
            glyphs.Add(new ShapedGlyph((ushort)infos[i].Codepoint, (int)infos[i].Cluster,
                places[i].XAdvance * _stretch / UnitsPerEm, places[i].XOffset * _stretch / UnitsPerEm, places[i].YOffset / (float)UnitsPerEm));
    }
}

internal readonly record struct ShapedGlyph(ushort Id, int Character, float Advance, float OffsetX, float OffsetY);
