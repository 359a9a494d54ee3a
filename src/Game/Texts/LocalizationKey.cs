namespace Klavern;

/// <summary>
/// The key of a text that the player reads, with the values of its placeholders. Any text converts to one, so callers write <c>"CONFIRMATION"</c>
/// where a key is asked for.
/// </summary>
public sealed class LocalizationKey(string? key, BkLocHash? hash = null)
{
    private readonly string _key = key?.ToLowerInvariant() ?? "";

    public BkLocHash? Hash { get; set; } = hash;

    /// <summary>Whether there is a text to look up at all.</summary>
    public static bool HasText(LocalizationKey? key) => !string.IsNullOrEmpty(key?._key);

    public static implicit operator LocalizationKey(string? key) => new(key);
    public static implicit operator string(LocalizationKey? key) => key?._key ?? "";
    public override string ToString() => _key;
}
