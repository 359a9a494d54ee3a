/*
 * Builds the JSON object that SendBatch places once in each batch, ahead of the records. It is
 * gathered afresh at each read, so a batch describes the game, device and player at sending time,
 * not when its records were made. While it is null, batches are held back but records still queue.
 * Its length also counts towards the batch limits.
 */
using Known = Klavern.PublisherSdk.PlayerProperties.KnownProperties;

namespace Klavern.PublisherSdk;

/// <summary>What a batch says once for all its records: game, device and player.</summary>
public sealed partial class VtEventService
{
    /// <summary>
    /// Needs an entry for each property that a player's Known map can hold, because GlobalEventData
    /// looks names up with the indexer, which throws on a missing key.
    /// </summary>
    private static readonly Dictionary<Known, string> EventPropMap = new()
    {
        [Known.InGameName] = "player_name_ingame", [Known.FirstName] = "player_name_first", [Known.LastName] = "player_name_last",
        [Known.Email] = "player_email", [Known.Dob] = "player_dob", [Known.Age] = "player_age", [Known.Gender] = "player_gender",
        [Known.Country] = "player_country", [Known.City] = "player_city", [Known.LanguageCode] = "player_language_code",
        [Known.GamecenterId] = "player_id_gamecenter", [Known.GoogleplayId] = "player_id_googleplay", [Known.FacebookId] = "player_id_facebook",
    };

    /// <summary>
    /// The pattern is false for a null Sdk and for an id that is null or empty. GlobalEventData
    /// relies on it when it uses AppConfig without a null check.
    /// </summary>
    public static bool GlobalEventDataReady => Sdk is { AppConfig: not null, Vtdid.Length: > 0, PlayerID.Length: > 0 };

    /// <summary>As JSON text, as of now; null until it is ready.</summary>
    public static string? GlobalEventData
    {
        get
        {
            if (!GlobalEventDataReady) return null;
            var data = GameAndDevice(Sdk.AppConfig!, VtDeviceInfo.NativeInfo);
            if (Sdk.AttributionDeviceId is { Length: > 0 } id) data["device_id_adjust"] = id;
            // Consent is asked at each read, so personal properties follow its current state even
            // for records queued earlier.
            if (VtUserConsent.HasConsent && VantorelSDK.PlayerProperties is { } player)
                foreach (var (property, value) in player.Known) data[EventPropMap[property]] = value;
            return VtJson.Write(data);
        }
    }

    /// <summary>
    /// Values that are null stay in the map and are written as JSON null, unlike null attributes of
    /// a record, which are left out.
    /// </summary>
    private static OrderedDictionary<string, object?> GameAndDevice(VantorelSDKConfig config, NativeInfo device) => new()
    {
        ["useragent_name"] = VtSDKVersion.Name,
        ["useragent_version"] = VtSDKVersion.Version,
        ["game_version_name"] = VtDeviceInfo.GameVersion,
        ["game_version_code"] = VtDeviceInfo.GameBuildNumber,
        ["game_package"] = VtDeviceInfo.BundleId,
        ["game_environment"] = config.SandboxMode ? "sandbox" : "production",
        ["game_id_system"] = config.VtSystemId,
        ["game_name"] = config.VtGameName,
        ["game_id"] = config.VtGameId,
        ["game_id_abbr"] = config.VtGameIdAbbr,
        ["locale_language"] = LanguageHelper.SystemLanguageName,
        ["device_model"] = VtDeviceInfo.DeviceModel,
        ["device_vtdid"] = Sdk.Vtdid,
        ["device_is_test"] = Sdk.IsTestDevice,
        ["player_id"] = Sdk.PlayerID,
        ["locale_code"] = device.LocaleLanguage,
        ["locale_country"] = device.LocaleCountry,
        ["platform_name"] = "Android",
        ["platform_version"] = device.OsVersionNumber,
        ["device_make"] = device.DeviceBrand,
        ["device_family"] = device.DeviceFamily,
        ["device_gaid"] = VtDeviceInfo.Gaid,
        ["device_aid"] = VtDeviceInfo.AndroidId,
    };
}
