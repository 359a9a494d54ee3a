using System.Globalization;
using System.Text.Json;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The game's identity and keys at the publisher and its partners: the asset "VantorelSDKConfig".</summary>
public sealed record VantorelSDKConfig
{
    private const string Resource = "VantorelSDKConfig";

    private static VantorelSDKConfig? _replacement;

    public string ConfigVersion { get; init; } = "";
    public string VtApiKey { get; init; } = "";
    public string VtSystemId { get; init; } = "";
    public string VtGameName { get; init; } = "";
    public string VtGameId { get; init; } = "";
    public string VtGameIdAbbr { get; init; } = "";

    public string RegistrationEndpoint { get; init; } = "";
    public double RegistrationTimeoutSeconds { get; init; } = 30;
    public string ServerTimeEndpoint { get; init; } = "";

    /// <summary>Scheme, host and path before "/privacy.txt" and "/terms.txt".</summary>
    public string LegalTextHost { get; init; } = "";
    public string GCMSenderId { get; init; } = "";

    public string AdjustAppToken { get; init; } = "";
    public string AdjustAppLaunchToken { get; init; } = "";
    public string AdjustTutorialComplete { get; init; } = "";
    public string AdjustIapBuy { get; init; } = "";
    public string AdjustAdEvent { get; init; } = "";
    public string AdjustCSEvent { get; init; } = "";
    public string AdjustLevelProgressEvent { get; init; } = "";
    public string AdjustCustomEvent { get; init; } = "";

    public string HelpshiftApiKey { get; init; } = "";
    public string HelpshiftDomain { get; init; } = "";
    public string HelpshiftAppId { get; init; } = "";
    public string IronSourceAppKey { get; init; } = "";

    public int SwrveAppIdProd { get; init; }
    public string SwrveApiKeyProd { get; init; } = "";
    public int SwrveAppIdSandbox { get; init; }
    public string SwrveApiKeySandbox { get; init; } = "";

    /// <summary>Writes the SDK's log and says so at every start. Off in what players get.</summary>
    public bool SandboxMode { get; init; }

    public int SwrveAppId => SandboxMode ? SwrveAppIdSandbox : SwrveAppIdProd;
    public string SwrveApiKey => SandboxMode ? SwrveApiKeySandbox : SwrveApiKeyProd;

    public bool IsValid
    {
        get
        {
            if (VtApiKey.Length > 0 && AdjustAppToken.Length > 0 && HelpshiftDomain.Length > 0 && HelpshiftAppId.Length > 0) return true;
            VtLogger.LogError("Config is invalid:\n" + this);
            return false;
        }
    }

    /// <summary>Null when the game ships without one.</summary>
    public static VantorelSDKConfig? LoadFromResources() =>
        _replacement ?? (Assets.Load<string>(Resource) is { } text ? KlavernJson.Read<VantorelSDKConfig>(text) : null);

    /// <summary>Puts this one in the place of the shipped asset.</summary>
    public void Use() => _replacement = this;

    /// <summary>
    /// Reads the key that the publisher hands out (base64 of JSON) when a game is set up. What the key lacks keeps its
    /// value; a key that cannot be read changes nothing.
    /// </summary>
    public VantorelSDKConfig FillFrom(GameConfigInfo info)
    {
        try
        {
            using var document = JsonDocument.Parse(Convert.FromBase64String(info.ConfigKey));
            var key = document.RootElement;
            return this with
            {
                SandboxMode = true,
                VtSystemId = info.SystemId,
                VtGameName = info.GameName,
                VtGameId = info.GameId,
                VtGameIdAbbr = info.GameIdAbbr,
                ConfigVersion = Find(key, "config_version") ?? ConfigVersion,
                VtApiKey = Find(key, "vt_api_key") ?? VtApiKey,
                RegistrationEndpoint = Find(key, "registration_endpoint") ?? RegistrationEndpoint,
                GCMSenderId = Find(key, "gcm_sender_id") ?? GCMSenderId,
                AdjustAppToken = Attribution("app_token") ?? AdjustAppToken,
                AdjustAppLaunchToken = Attribution("app_launch") ?? AdjustAppLaunchToken,
                AdjustTutorialComplete = Attribution("tutorial_complete") ?? AdjustTutorialComplete,
                AdjustIapBuy = Attribution("iap_buy") ?? AdjustIapBuy,
                AdjustAdEvent = Attribution("ad_event") ?? AdjustAdEvent,
                AdjustCSEvent = Attribution("cs_event") ?? AdjustCSEvent,
                AdjustLevelProgressEvent = Attribution("level_progress_event") ?? AdjustLevelProgressEvent,
                AdjustCustomEvent = Attribution("custom_event") ?? AdjustCustomEvent,
                HelpshiftApiKey = Find(key, "customersupport", "api_key") ?? HelpshiftApiKey,
                HelpshiftDomain = Find(key, "customersupport", "domain") ?? HelpshiftDomain,
                HelpshiftAppId = Find(key, "customersupport", "app_id", "android") ?? HelpshiftAppId,
                IronSourceAppKey = Find(key, "ads", "supersonic", "app_key", "android") ?? IronSourceAppKey,
                SwrveAppIdProd = Id(Crm("prod", "app_id")) ?? SwrveAppIdProd,
                SwrveApiKeyProd = Crm("prod", "api_key") ?? SwrveApiKeyProd,
                SwrveAppIdSandbox = Id(Crm("sandbox", "app_id")) ?? SwrveAppIdSandbox,
                SwrveApiKeySandbox = Crm("sandbox", "api_key") ?? SwrveApiKeySandbox,
            };

            string? Attribution(string name) => Find(key, "attribution", "adjust_android", name);
            string? Crm(string stage, string name)
            {
                if (Find(key, "crm", "swrve", stage, name, "android") is { Length: > 0 } text) return text;
                EngineLog.Warning("CRM system settings not included in app config[1]");
                return null;
            }
        }
        catch (Exception e) when (e is FormatException or JsonException)
        {
            VtLogger.LogError("ConfigKey parsing failed - please check that you've entered a valid key during setup");
            return this;
        }
    }

    /// <summary>For the log: no key and no token in it.</summary>
    public override string ToString() => $"""
        adjust app token: {Mask(AdjustAppToken)}
        adjust app_launch: {Mask(AdjustAppLaunchToken)}
        adjust tutorial_complete: {Mask(AdjustTutorialComplete)}
        adjust iap_buy: {Mask(AdjustIapBuy)}
        adjust view_ad: {Mask(AdjustAdEvent)}
        adjust cs_event: {Mask(AdjustCSEvent)}
        adjust level_progress_event: {Mask(AdjustLevelProgressEvent)}
        adjust custom_event: {Mask(AdjustCustomEvent)}
        hs api key: {Mask(HelpshiftApiKey)}
        hs domain: {HelpshiftDomain}
        hs app id: {HelpshiftAppId}
        supersonic app key: {Mask(IronSourceAppKey)}
        swrve app id: {SwrveAppId}
        swrve api key: {Mask(SwrveApiKey)}
        vt api key: {Mask(VtApiKey)}
        vt system id: {VtSystemId}
        vt game name: {VtGameName}
        vt game id: {VtGameId}
        vt game id abbr: {VtGameIdAbbr}
        gcm sender id: {GCMSenderId}
        """;

    private static string Mask(string secret) => secret.Length == 0 ? "" : "***";

    private static int? Id(string? text) => text == null ? null : int.Parse(text, CultureInfo.InvariantCulture);

    private static string? Find(JsonElement element, params ReadOnlySpan<string> path)
    {
        foreach (string name in path)
            if (element.ValueKind != JsonValueKind.Object || !element.TryGetProperty(name, out element)) return null;
        return element.ToString();
    }
}

/// <summary>What a developer enters when a game is set up.</summary>
public sealed record GameConfigInfo(string GameName, string GameId, string GameIdAbbr, string SystemId, string ConfigKey);
