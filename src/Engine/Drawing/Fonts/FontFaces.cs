using System.Globalization;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// Font fallback: finds a face for each character: the game's own font, then the system's font for the script and the chosen language, then any that
/// has the character.
/// </summary>
public static class FontFaces
{
    private static readonly string[] Arabic = ["Noto Sans Arabic", "Segoe UI", "Geeza Pro", "Tahoma", "DejaVu Sans"];
    private static readonly string[] SimplifiedChinese = ["Noto Sans CJK SC", "Noto Sans SC", "Source Han Sans SC", "Microsoft YaHei", "PingFang SC"];
    private static readonly string[] TraditionalChinese = ["Noto Sans CJK TC", "Noto Sans TC", "Source Han Sans TC", "Microsoft JhengHei", "PingFang TC"];
    private static readonly string[] Japanese = ["Noto Sans CJK JP", "Noto Sans JP", "Source Han Sans", "Yu Gothic UI", "Hiragino Sans"];
    private static readonly string[] Korean = ["Noto Sans CJK KR", "Noto Sans KR", "Source Han Sans K", "Malgun Gothic", "Apple SD Gothic Neo"];

    /// <summary>Fonts that draw emoji as lines: a text has one colour, in which a coloured emoji comes out as a blot or not at all.</summary>
    private static readonly string[] Emoji = ["Symbola", "Noto Emoji", "Segoe UI Symbol", "Noto Sans Symbols2"];

    private static readonly Dictionary<(float Weight, float Width), FontFace> Own = [];
    private static readonly Dictionary<(string[] Families, int Weight), FontFace?> BySystem = [];
    private static readonly Dictionary<(int Character, int Weight), FontFace?> ByCharacter = [];
    private static readonly HashSet<int> Reported = [];
    private static readonly Lazy<SKTypeface> Roboto = new(() => Read("Roboto"));

    /// <summary>The weights of the game's font that come without axes, each with the heaviest weight for which it stands in.</summary>
    private static readonly (float Heaviest, Lazy<SKTypeface> Typeface)[] WithoutAxes =
        [(450, Roboto), (550, new(() => Read("Roboto-Medium"))), (625, new(() => Read("Roboto-SemiBold"))), (1000, new(() => Read("Roboto-Bold")))];

    /// <summary>Whether the system draws a variable font with its axes; the narrowest face shows it best.</summary>
    private static readonly Lazy<bool> DrawsAxes = new(() => new FontFace(Roboto.Value, weight: 700, width: 75).IsDrawnAsShaped);

    private static CultureInfo _culture = CultureInfo.InvariantCulture;

    /// <summary>
    /// The language the game is shown in: it chooses among the shapes of Chinese characters and upper-cases texts.
    /// </summary>
    public static CultureInfo Culture
    {
        get => _culture;
        set
        {
            if (_culture.Equals(value)) return;
            _culture = value;
            Version++;
            Canvas.Invalidate();
        }
    }

    /// <summary>The game's language is written from right to left.</summary>
    public static bool IsRightToLeft => _culture.TextInfo.IsRightToLeft;

    /// <summary>Goes up with the game's language, when all texts have to be shaped again.</summary>
    internal static int Version { get; private set; }

    /// <summary>Characters of a text that no font on this machine can show, once each.</summary>
    public static string MissingIn(string text) =>
        string.Concat(text.EnumerateRunes().Distinct().Where(rune => !IsInvisible(rune.Value) && Find(rune.Value, 400, 100) == null));

    internal static FontFace Main(float weight, float width)
    {
        if (Own.TryGetValue((weight, width), out var known)) return known;
        return Own[(weight, width)] = Make(weight, width);
    }

    /// <summary>The game's font past all caches, for other threads than the main one.</summary>
    internal static SKTypeface Load(float weight, float width) => Make(weight, width).Typeface;

    private static FontFace Make(float weight, float width)
    {
        var wanted = new FontFace(Roboto.Value, weight, width);
        return DrawsAxes.Value ? wanted : StandInFor(wanted, weight);
    }

    internal static FontFace StandInFor(FontFace wanted, float weight) =>
        new(WithoutAxes.First(face => weight <= face.Heaviest).Typeface.Value, model: wanted);

    private static SKTypeface Read(string name)
    {
        string path = Path.Combine(AppContext.BaseDirectory, "fonts", name + ".ttf");
        return SKTypeface.FromFile(path) ?? throw new FileNotFoundException("The game's font is missing.", path);
    }

    /// <summary>The face for a character; the game's own font shows a box for what nobody has.</summary>
    internal static FontFace For(int character, float weight, float width)
    {
        if (Find(character, weight, width) is { } face) return face;
        if (!IsInvisible(character) && Reported.Add(character)) EngineLog.Warning($"No font shows the character U+{character:X4}.");
        return Main(weight, width);
    }

    private static FontFace? Find(int character, float weight, float width)
    {
        var main = Main(weight, width);
        if (main.Has(character)) return main;

        int step = weight >= 600 ? 700 : 400;
        if (FamiliesFor(character) is { } families && SystemFace(families, step) is { } face && face.Has(character)) return face;
        if (ByCharacter.TryGetValue((character, step), out var known)) return known;
        var typeface = SKFontManager.Default.MatchCharacter(null, new SKFontStyle(step, 5, SKFontStyleSlant.Upright), [_culture.Name], character);
        var matched = typeface == null ? null : new FontFace(typeface);
        return ByCharacter[(character, step)] = matched != null && matched.Has(character) ? matched : null;
    }

    private static FontFace? SystemFace(string[] families, int weight)
    {
        if (BySystem.TryGetValue((families, weight), out var known)) return known;
        var style = new SKFontStyle(weight, 5, SKFontStyleSlant.Upright);
        var typeface = families.Select(family => SKFontManager.Default.MatchFamily(family, style)).FirstOrDefault(found => found != null);
        return BySystem[(families, weight)] = typeface == null ? null : new FontFace(typeface);
    }

    private static string[]? FamiliesFor(int character)
    {
        if (Scripts.IsArabic(character)) return Arabic;
        if (character is >= 0x1F300 and <= 0x1FAFF) return Emoji;
        if (Scripts.IsHangul(character)) return Korean;
        if (!Scripts.IsEastAsian(character)) return null;
        return _culture.TwoLetterISOLanguageName switch
        {
            "ja" => Japanese,
            "ko" => Korean,
            "zh" when _culture.Name.Contains("Hant") || _culture.Name is "zh-TW" or "zh-HK" or "zh-MO" => TraditionalChinese,
            _ => Scripts.IsKana(character) ? Japanese : SimplifiedChinese,
        };
    }

    private static bool IsInvisible(int character) =>
        character is < ' ' or (>= 0x200B and <= 0x200F) or (>= 0x202A and <= 0x202E) or (>= 0x2060 and <= 0x2069) or 0xFEFF or (>= 0xFE00 and <= 0xFE0F);
}
