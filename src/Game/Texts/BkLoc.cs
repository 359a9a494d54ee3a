using System.Globalization;
using Klavern.Configuration;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Localisation: looks up every text that the player reads. Texts ship with the game, a folder a language and in it a file a feature; the server can
/// add and override entries.
/// </summary>
public static partial class BkLoc
{
    /// <summary>The table of the texts that are the same in every language.</summary>
    public const string Names = "Names";

    /// <summary>
    /// The endings of the keys for a word's other forms: in a sentence, where a place is spelt out or a currency follows its amount, and on a label of
    /// its own.
    /// </summary>
    public const string SpokenEnding = "_spoken", LabelEnding = "_label";

    private const string LanguagePreference = "LanguageSelection", PlayersHorse = "{userhorse}";

    private static readonly EngineLogger Log = new("BkLoc");
    private static readonly (string Tag, string Color)[] ColorTags =
        [("{color-on-red}", "#ff0000ff"), ("{color-on-blue}", "#0000ffff"), ("{color-on-green}", "#005500ff"), ("{color-on-purple}", "#738BD7FF")];

    private static Dictionary<string, string> _table = [];
    private static Language _language;
    private static IReadOnlyList<LocalizationExpansion>? _expansions;

    /// <summary>Raised when the player chose another language; labels and screens redraw.</summary>
    public static BkEvent OnLanguageChanged = new();

    /// <summary>How the running language writes numbers, dates and capitals.</summary>
    public static CultureInfo Culture { get; private set; } = CultureInfo.GetCultureInfo("en-GB");

    public static Language CurLanguage
    {
        get => _language;
        set
        {
            LoadLanguageAssets(value);
            OnLanguageChanged.Raise();
        }
    }

    /// <summary>Loads the stored language, or on the first start the device's. Called before the server is reached.</summary>
    public static void Init()
    {
        TextSource.Lookup = key => _table.GetValueOrDefault(key.ToLowerInvariant());
        TextSource.CreateLabel = key => new LocalizedLabel { KEY = key, FORCE_UPPER = false };
        var stored = (Language)Preferences.GetInt(LanguagePreference, -1);
        LoadLanguageAssets(Enum.IsDefined(stored) ? stored : GetFromSystem());
    }

    /// <summary>
    /// Adds the server's texts, and follows what it knows of the player's language. The list is kept: what is added to it counts from the next load on.
    /// </summary>
    public static void Configure(IReadOnlyList<LocalizationExpansion> expansions)
    {
        ServerCache.OnDemographicsUpdate += OnDemographicsUpdate;
        _expansions = expansions;
        LoadLanguageAssets(_language);
    }

    /// <summary>Changes to the language that the server names. What already shows keeps its language until it is built anew.</summary>
    private static void OnDemographicsUpdate(Model.Demographics? record)
    {
        if (record?.Language is { } language && language != _language.ToString())
            LoadLanguageAssets(BkUtils.ParseEnum(language, Language.English));
    }

    /// <exception cref="KeyNotFoundException">There is no such language; the running one stays.</exception>
    public static void LoadLanguageAssets(Language language)
    {
        if (!Enum.IsDefined(language))
            throw new KeyNotFoundException($"Language {(int)language} does not have a localization implementation.");

        _language = language;
        Text.OwnDigits = language == Language.Arabic ? ArabicText.Prepare : null;
        Culture = FontFaces.Culture = CultureOf(language);
        _table = LoadShipped(language.ToString());
        var english = LoadShipped(nameof(Language.English));
        Capitals.Follow(Culture, _table.Select(entry => (entry.Value, english.GetValueOrDefault(entry.Key, ""))));
        foreach (var filler in (Dictionary<string, string>[])[LoadShipped(Names), english])
            foreach (var (key, text) in filler) _table.TryAdd(key, text);
        foreach (var expansion in _expansions ?? []) Merge(expansion);
        _table = _table.ToDictionary(entry => entry.Key, entry => StringUtils.SetQuotes(entry.Value));
        Preferences.SetInt(LanguagePreference, (int)language);
    }

    /// <summary>Reads one of the game's own tables, by language or <see cref="Names"/>.</summary>
    internal static Dictionary<string, string> LoadShipped(string name) => LoadDictionary(string.Join('\n', FilesOf(name).Select(Assets.Load<string>)), name);

    /// <summary>The paths of a table's files, one for each feature.</summary>
    internal static IEnumerable<string> FilesOf(string name) => Assets.Paths<string>().Where(path => path.StartsWith(name + "/", StringComparison.Ordinal));

    /// <summary>Reads a table from lines of key=value. The first entry of a key wins; a line without "=" is a remark.</summary>
    public static Dictionary<string, string> LoadDictionary(string text, string? name = null)
    {
        var table = new Dictionary<string, string>();
        foreach (string line in text.Split(["\r\n", "\n", "\r"], StringSplitOptions.RemoveEmptyEntries))
        {
            string[] pieces = line.Split('=');
            if (pieces.Length < 2) continue;
            string key = pieces[0].ToLowerInvariant();
            if (!table.TryAdd(key, pieces[1])) WarnOfDuplicate(name, key, table[key], pieces[1]);
        }
        return table;
    }

    public static bool Contains(LocalizationKey key) => _table.ContainsKey(key);

    /// <summary>Any text of the running language, with its placeholders unfilled.</summary>
    public static string GetRandomString() => _table.Values.ElementAt(SharedRandom.Range(0, _table.Count));

    public static LocalizedString T(LocalizationKey key, BkLocHash hash) => T(new LocalizationKey(key, hash));

    public static LocalizedString T(LocalizationKey key)
    {
        var values = key.Hash?.Table;
        string text = WordForms.Choose(Find(key), _language, mark => mark == PlayersHorse ? User.Game.CurrentHorse?.Name : values?.GetValueOrDefault(mark));
        text = ReplaceWildcards(text);
        foreach (var (placeholder, value) in values ?? []) text = text.Replace(placeholder, value, StringComparison.Ordinal);
        if (text.Contains('{') || text.Contains('}')) Log.Error(text + " has an unlocalized parameter!");
        return new LocalizedString(InOwnDigits(text));
    }

    /// <summary>A text as the running language shows it. Only Arabic has digits of its own.</summary>
    internal static string InOwnDigits(string text) => _language == Language.Arabic ? ArabicText.Prepare(text) : text;

    /// <summary>Replaces the placeholders that every text may have: line breaks, the player's horse, and colours.</summary>
    public static string ReplaceWildcards(string text)
    {
        text = text.Replace("{nl}", "\n", StringComparison.Ordinal);
        if (text.Contains(PlayersHorse, StringComparison.Ordinal))
            text = text.Replace(PlayersHorse, User.Game.CurrentHorse?.Name, StringComparison.Ordinal);
        if (!text.Contains("{color-on", StringComparison.Ordinal)) return text;
        bool hasColors = _language != Language.Arabic;
        foreach (var (tag, color) in ColorTags)
        {
            if (!text.Contains(tag, StringComparison.Ordinal)) continue;
            text = text.Replace(tag, hasColors ? $"<color={color}>" : "", StringComparison.Ordinal)
                .Replace("{color-off}", hasColors ? "</color>" : "", StringComparison.Ordinal);
        }
        return text;
    }

    /// <summary>A word as it stands in a sentence.</summary>
    public static LocalizedString Spoken(string key, BkLocHash? values = null) => Form(key, SpokenEnding, values);

    /// <summary>A word in the form with that ending, where the running language has one.</summary>
    public static LocalizedString Form(string key, string ending, BkLocHash? values = null) =>
        T(new LocalizationKey(Contains(key + ending) ? key + ending : key, values));

    private static string Find(string key)
    {
        if (_table.TryGetValue(key, out string? text)) return text;
        if (int.TryParse(key, NumberStyles.Integer, CultureInfo.InvariantCulture, out _)) return key;
        Log.Warning($"Missing localization: '{key}'");
        return key.ToUpperInvariant();
    }

    private static void Merge(LocalizationExpansion expansion)
    {
        string name = _language.ToString();
        if (!expansion.Localizations.TryGetValue(name, out string? text)) return;
        foreach (var (key, value) in LoadDictionary(text, "expansion-" + name))
        {
            if (key != "languagecode" && _table.TryGetValue(key, out string? shipped))
                Log.Info(shipped == value
                    ? $"Redundant expansion for key '{key}' of '{shipped}'"
                    : $"Replacing shipped key '{key}' of '{shipped}' with expansion '{value}'");
            _table[key] = value;
        }
    }

    private static void WarnOfDuplicate(string? name, string key, string kept, string dropped)
    {
        string dictionary = name == null ? "Unnamed dictionary" : $"Dictionary '{name}'";
        string values = kept == dropped ? "contain the same value" : $"contain different values '{kept}' vs ignored '{dropped}'";
        Log.Warning($"{dictionary} contains multiple entries for key '{key}', which {values}");
    }
}
