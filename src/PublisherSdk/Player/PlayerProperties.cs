/*
 * Holds two tables, one keyed by the known properties and one by free names, each stored as a JSON
 * object under its own preference. Set merges changes into a table and writes the whole table if
 * anything differed. LoadPersistedPlayerProperties only fills gaps in memory and writes nothing.
 * Because a store replaces the full text, a Set that changes something before the load leaves only
 * what memory holds in the preference.
 */
using System.Text.Json;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

public enum PlayerGenders { Unknow, Male, Female, Other }

/// <summary>
/// What the game tells about its player: a fixed set of known properties, and free ones. Stored whenever one changes.
/// A removed one returns with the next start, unless something else was stored meanwhile.
/// </summary>
public sealed class PlayerProperties
{
    private const string KnownPreference = "vt.player.profile.known", CustomPreference = "vt.player.profile.custom";

    /// <summary>Stored by name.</summary>
    public enum KnownProperties
    {
        /// <summary>
        /// Renaming a member orphans its stored value: the old name no longer parses, is skipped on
        /// load, and is gone after the next store.
        /// </summary>
        InGameName, FirstName, LastName, Email, Dob, Age, Gender, Country, City, LanguageCode, GamecenterId, GoogleplayId, FacebookId,
    }

    /// <summary>As the publisher's partners call them.</summary>
    public static IReadOnlyDictionary<KnownProperties, string> KnownPropertiesMap { get; } = new Dictionary<KnownProperties, string>
    {
        [KnownProperties.InGameName] = "ingame_name", [KnownProperties.FirstName] = "first_name", [KnownProperties.LastName] = "last_name",
        [KnownProperties.Email] = "email", [KnownProperties.Dob] = "dob", [KnownProperties.Age] = "age", [KnownProperties.Gender] = "gender",
        [KnownProperties.Country] = "profile_country", [KnownProperties.City] = "profile_city", [KnownProperties.LanguageCode] = "language_code",
        [KnownProperties.GamecenterId] = "gamecenter_id", [KnownProperties.GoogleplayId] = "googleplay_id", [KnownProperties.FacebookId] = "facebook_connected",
    };

    private readonly Dictionary<KnownProperties, string?> _known = [];
    private readonly Dictionary<string, string?> _custom = [];

    public IReadOnlyDictionary<KnownProperties, string?> Known => _known;
    public IReadOnlyDictionary<string, string?> Custom => _custom;

    /// <summary>
    /// Each member needs an entry in KnownPropertiesMap, or the lookup here throws. FacebookId, for
    /// example, goes out as "facebook_connected".
    /// </summary>
    public static Dictionary<string, string?> UnderPartnerNames(IReadOnlyDictionary<KnownProperties, string?> properties) =>
        properties.ToDictionary(entry => KnownPropertiesMap[entry.Key], entry => entry.Value);

    public void Set(IReadOnlyDictionary<KnownProperties, string?> properties)
    {
        // A null is only logged; it is still merged and stored, and comes back as an empty string
        // after the next load.
        foreach (var (property, value) in properties)
            if (value == null) VtLogger.LogError($"NULLS ARE NOT RECOMMENDED IN PLAYER PROPERTIES. ({property})");
        if (Merge(_known, properties)) Store(KnownPreference, _known);
    }

    public void Set(IReadOnlyDictionary<string, string?> properties)
    {
        if (Merge(_custom, properties)) Store(CustomPreference, _custom);
    }

    /// <summary>
    /// Changes memory only. The stored text loses the property when a later Set changes this same
    /// table; a store of the other table does not touch it.
    /// </summary>
    public void Remove(KnownProperties property) => _known.Remove(property);
    public void Remove(string property) => _custom.Remove(property);

    /// <summary>Adds what earlier starts stored; what the game has said already counts more.</summary>
    public void LoadPersistedPlayerProperties()
    {
        // Names that match no known property are passed over without a message.
        foreach (var (name, value) in Read(KnownPreference, "Loaded persisted know player properties: "))
            if (Enum.TryParse(name, out KnownProperties property)) _known.TryAdd(property, value ?? "");
        foreach (var (name, value) in Read(CustomPreference, "Loaded persisted custom player properties: ")) _custom.TryAdd(name, value ?? "");
    }

    /// <summary>
    /// Tells whether the table differs afterwards, which spares a write when the game repeats
    /// itself: Age "12" set to "12" again gives false.
    /// </summary>
    private static bool Merge<T>(Dictionary<T, string?> table, IReadOnlyDictionary<T, string?> changes) where T : notnull
    {
        bool hasChanged = false;
        foreach (var (key, value) in changes)
        {
            // A key that was missing counts as a change even when its new value is null.
            hasChanged |= !table.TryGetValue(key, out string? old) || old != value;
            table[key] = value;
        }
        return hasChanged;
    }

    /// <summary>
    /// Keys are written as text, so an enum key is stored by its name and not its number, which is
    /// what the load parses.
    /// </summary>
    private static void Store<T>(string key, Dictionary<T, string?> table) where T : notnull =>
        Preferences.SetText(key, KlavernJson.Write(table.ToDictionary(entry => entry.Key.ToString()!, entry => entry.Value)));

    /// <summary>
    /// Nothing stored and unreadable JSON both give an empty table, so a damaged text does not stop
    /// the start; the next store replaces it.
    /// </summary>
    private static Dictionary<string, string?> Read(string key, string logLine)
    {
        string text = Preferences.GetText(key);
        if (text.Length == 0) return [];
        VtLogger.Log(logLine + text);
        try { return KlavernJson.Read<Dictionary<string, string?>>(text) ?? []; }
        catch (JsonException) { return []; }
    }
}
