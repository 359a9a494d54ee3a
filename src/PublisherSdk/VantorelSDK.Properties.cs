/*
 * Collects what the game knows of its player in the static PlayerProperties, which the first
 * setter or the SDK's start creates, so values can be set before the start. Each setter stores
 * first and then, if SwrveInitialized, passes just the given values on to the CRM. Known
 * properties go there under partner names, custom ones under their own. Removing changes the held
 * properties and sends nothing from here.
 */
using System.Globalization;

namespace Klavern.PublisherSdk;

/// <summary>What the game tells about its player.</summary>
public sealed partial class VantorelSDK
{
    /// <summary>Null until something is set or the SDK has started.</summary>
    public static PlayerProperties? PlayerProperties { get; set; }

    /// <summary>
    /// Missing parts leave no stray space: a first name "Ann" alone gives "Ann", and no names give
    /// an empty text.
    /// </summary>
    public string PlayerFullName => string.Join(' ', new[] { PlayerProperties.KnownProperties.FirstName, PlayerProperties.KnownProperties.LastName }
        .Select(property => PlayerProperties?.Known.GetValueOrDefault(property)).Where(name => !string.IsNullOrEmpty(name)));

    /// <summary>An empty value is ignored.</summary>
    public static void SetPlayerKnownProperty(PlayerProperties.KnownProperties property, string? value)
    {
        // Goes through the dictionary overload, which itself does not filter out empty values.
        if (!string.IsNullOrEmpty(value)) SetPlayerKnownProperties(new Dictionary<PlayerProperties.KnownProperties, string?> { [property] = value });
    }

    public static void SetPlayerKnownProperty(PlayerProperties.KnownProperties property, int value) =>
        SetPlayerKnownProperty(property, value.ToString(CultureInfo.InvariantCulture));
    /// <summary>
    /// The enum member's name is the value, so renaming a member changes what is stored and sent.
    /// </summary>
    public static void SetPlayerKnownProperty(PlayerProperties.KnownProperties property, PlayerGenders gender) =>
        SetPlayerKnownProperty(property, gender.ToString());

    public static void SetPlayerKnownProperties(IReadOnlyDictionary<PlayerProperties.KnownProperties, string?> properties)
    {
        (PlayerProperties ??= new()).Set(properties ?? throw new ArgumentException("Provided Player Property can not be null"));
        if (SwrveInitialized) Instance.UpdateCRMPlayerProperties(PlayerProperties.UnderPartnerNames(properties));
    }

    public static void SetPlayerCustomProperty(string customPropertyName, string? propertyValue)
    {
        // Unlike a known property, an empty custom value throws, and does so before anything is
        // stored.
        if (string.IsNullOrEmpty(propertyValue)) throw new ArgumentException("Provided PlayerProperty can not be null or empty");
        (PlayerProperties ??= new()).Set(new Dictionary<string, string?> { [customPropertyName] = propertyValue });
        if (SwrveInitialized) Instance.UpdateCRMPlayerProperty(customPropertyName, propertyValue);
    }

    public static void SetPlayerCustomProperties(TextMap properties)
    {
        (PlayerProperties ??= new()).Set(properties ?? throw new ArgumentException("Provided Player Properties can not be null"));
        // Registration also comes through here with the device's id and test flag.
        if (SwrveInitialized) Instance.UpdateCRMPlayerProperties(properties);
    }

    /// <summary>
    /// Does nothing while there is no tracker.
    /// </summary>
    public void UpdateCRMPlayerProperty(string name, string? value) => _swrveTracker?.SetPlayerProperty(name, value);
    public void UpdateCRMPlayerProperties(TextMap properties) => _swrveTracker?.SetPlayerProperties(properties);

    public static void RemovePlayerKnownProperty(PlayerProperties.KnownProperties property) => PlayerProperties?.Remove(property);
    public static void RemovePlayerCustomProperty(string name) => PlayerProperties?.Remove(name);

    /// <summary>
    /// Loads into the existing object, so the one that the game filled before the start is not
    /// replaced.
    /// </summary>
    private static void SetupPlayerProperties() => (PlayerProperties ??= new()).LoadPersistedPlayerProperties();
}
