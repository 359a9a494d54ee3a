namespace Klavern.Engine;

/// <summary>Where the texts of layouts come from. The game hands in its own lookup at the start.</summary>
public static class TextSource
{
    /// <summary>Begins every log line about a key without a text; test runs look for it.</summary>
    public const string MissingText = "Missing localization";

    /// <summary>The text of a key in the running language; null when there is none.</summary>
    public static Func<string, string?> Lookup { get; set; } = _ => null;

    /// <summary>Makes the component that keeps a text element in step with its key.</summary>
    public static Func<string, Component> CreateLabel { get; set; } = key => new KeyLabel { Key = key };

    public static bool Has(string key) => Lookup(key) != null;

    /// <summary>A missing text is logged as an error and shows its key.</summary>
    public static string Get(string key)
    {
        if (Lookup(key) is { } text) return text;
        EngineLog.Error($"{MissingText}: '{key}'");
        return key;
    }
}
