using System.Globalization;
using System.Reflection;
using System.Text.Json;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The game's identity and keys at the publisher and its partners: the asset "VantorelSDKConfig".</summary>
public sealed record VantorelSDKConfig
{
    private const string Resource = "VantorelSDKConfig", Crm = "crm.";

    private static VantorelSDKConfig? _replacement;

    public string SdkVersionAtConfigTime { get; set; } = "";
    [ConfigKey("config_version")] public string ConfigVersion { get; set; } = "";
    [ConfigKey("vt_api_key")] public string VtApiKey { get; set; } = "";
    public string VtSystemId { get; set; } = "";
    public string VtGameName { get; set; } = "";
    public string VtGameId { get; set; } = "";
    public string VtGameIdAbbr { get; set; } = "";

    [ConfigKey("registration_endpoint")] public string RegistrationEndpoint { get; set; } = "";

    /// <summary>For each request to the publisher.</summary>
    public double RequestTimeoutSeconds { get; set; } = 30;
    public string ServerTimeEndpoint { get; set; } = "";

    /// <summary>Where payments are made; without it nothing can be bought.</summary>
    public string StoreEndpoint { get; set; } = "";

    /// <summary>Scheme, host and path before the game's short id.</summary>
    public string EventCollector { get; set; } = "";
    public string ReceiptCollector { get; set; } = "";

    /// <summary>Where the stand-ins for push, attribution and advertising find their other half.</summary>
    public string PartnerHost { get; set; } = "";

    /// <summary>Scheme, host and path before "/privacy.txt" and "/terms.txt".</summary>
    public string LegalTextHost { get; set; } = "";

    /// <summary>What the asset was filled from.</summary>
    public string ConfigKey { get; set; } = "";
    [ConfigKey("gcm_sender_id")] public string GCMSenderId { get; set; } = "";

    // The key also holds the values of the publisher's other platform; they are kept and never read.
    [ConfigKey("attribution.adjust_ios.app_token")] public string AdjustAppTokenIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.universal_link_hash")] public string AdjustIosUniversalLinkHash { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.app_launch")] public string AdjustAppLaunchIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.tutorial_complete")] public string AdjustTutorialCompleteIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.iap_buy")] public string AdjustIapBuyIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.ad_event")] public string AdjustAdEventIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.cs_event")] public string AdjustCSEventIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.level_progress_event")] public string AdjustLevelProgressEventIos { get; set; } = "";
    [ConfigKey("attribution.adjust_ios.custom_event")] public string AdjustCustomEventIos { get; set; } = "";

    [ConfigKey("attribution.adjust_android.app_token")] public string AdjustAppToken { get; set; } = "";
    [ConfigKey("attribution.adjust_android.app_launch")] public string AdjustAppLaunchToken { get; set; } = "";
    [ConfigKey("attribution.adjust_android.tutorial_complete")] public string AdjustTutorialComplete { get; set; } = "";
    [ConfigKey("attribution.adjust_android.iap_buy")] public string AdjustIapBuy { get; set; } = "";
    [ConfigKey("attribution.adjust_android.ad_event")] public string AdjustAdEvent { get; set; } = "";
    [ConfigKey("attribution.adjust_android.cs_event")] public string AdjustCSEvent { get; set; } = "";
    [ConfigKey("attribution.adjust_android.level_progress_event")] public string AdjustLevelProgressEvent { get; set; } = "";
    [ConfigKey("attribution.adjust_android.custom_event")] public string AdjustCustomEvent { get; set; } = "";

    [ConfigKey("customersupport.api_key")] public string HelpshiftApiKey { get; set; } = "";
    [ConfigKey("customersupport.domain")] public string HelpshiftDomain { get; set; } = "";
    [ConfigKey("customersupport.app_id.android")] public string HelpshiftAppId { get; set; } = "";
    [ConfigKey("customersupport.app_id.ios")] public string HelpshiftAppIdIos { get; set; } = "";
    [ConfigKey("ads.supersonic.app_key.ios")] public string IronSourceAppKeyIos { get; set; } = "";
    [ConfigKey("ads.supersonic.app_key.android")] public string IronSourceAppKey { get; set; } = "";

    [ConfigKey("crm.swrve.prod.app_id.ios")] public int SwrveIosAppIdProd { get; set; }
    [ConfigKey("crm.swrve.prod.app_id.android")] public int SwrveAppIdProd { get; set; }
    [ConfigKey("crm.swrve.sandbox.app_id.ios")] public int SwrveIosAppIdSandbox { get; set; }
    [ConfigKey("crm.swrve.sandbox.app_id.android")] public int SwrveAppIdSandbox { get; set; }
    [ConfigKey("crm.swrve.prod.api_key.ios")] public string SwrveIosApiKeyProd { get; set; } = "";
    [ConfigKey("crm.swrve.prod.api_key.android")] public string SwrveApiKeyProd { get; set; } = "";
    [ConfigKey("crm.swrve.sandbox.api_key.ios")] public string SwrveIosApiKeySandbox { get; set; } = "";
    [ConfigKey("crm.swrve.sandbox.api_key.android")] public string SwrveApiKeySandbox { get; set; } = "";

    /// <summary>Writes the SDK's log and says so at every start. Off in what players get.</summary>
    public bool SandboxMode { get; set; }
    public bool TrackPlayerName { get; set; } = true;
    public bool TrackPlayerEmail { get; set; } = true;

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
    /// Fills the asset from the key that the publisher hands out (base64 of JSON) when a game is set up. What the key
    /// lacks keeps its value; a value that cannot be read ends the filling there.
    /// </summary>
    public void InitFromConfigKeyString(GameConfigInfo configInfo)
    {
        try
        {
            using var key = JsonDocument.Parse(Convert.FromBase64String(configInfo.ConfigKey));
            (SandboxMode, SdkVersionAtConfigTime, ConfigKey) = (true, VtSDKVersion.Version, configInfo.ConfigKey);
            (VtSystemId, VtGameName, VtGameId, VtGameIdAbbr) = (configInfo.SystemId, configInfo.GameName, configInfo.GameId, configInfo.GameIdAbbr);
            foreach (var property in typeof(VantorelSDKConfig).GetProperties())
                if (property.GetCustomAttribute<ConfigKeyAttribute>() is { } source) Fill(property, Find(key.RootElement, source.Path), source.Path);
        }
        catch (Exception e) when (e is FormatException or JsonException or OverflowException)
        {
            VtLogger.LogError("ConfigKey parsing failed - please check that you've entered a valid key during setup");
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

    /// <summary>A request with the publisher's key, not yet sent; null when the address is none.</summary>
    internal HttpRequest? Post(string address, string contentType = "application/json") =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.Scheme is "http" or "https"
            ? new HttpRequest(HttpMethod.Post, uri)
            {
                Headers = { ("x-api-key", VtApiKey), ("Content-Type", contentType) },
                Timeout = TimeSpan.FromSeconds(RequestTimeoutSeconds),
            }
            : null;

    private static string Mask(string secret) => secret.Length == 0 ? "" : "***";

    private void Fill(PropertyInfo property, string text, string path)
    {
        if (text.Length > 0) property.SetValue(this, property.PropertyType == typeof(int) ? int.Parse(text, CultureInfo.InvariantCulture) : text);
        else if (path.StartsWith(Crm, StringComparison.Ordinal)) EngineLog.Warning("CRM system settings not included in app config[1]");
    }

    private static string Find(JsonElement element, string path)
    {
        foreach (string name in path.Split('.'))
            if (element.ValueKind != JsonValueKind.Object || !element.TryGetProperty(name, out element)) return "";
        return element.ToString();
    }
}

/// <summary>What a developer enters when a game is set up.</summary>
public sealed record GameConfigInfo(string GameName, string GameId, string GameIdAbbr, string SystemId, string ConfigKey);

/// <summary>Where the value stands in the publisher's configuration key.</summary>
[AttributeUsage(AttributeTargets.Property)]
internal sealed class ConfigKeyAttribute(string path) : Attribute
{
    public string Path => path;
}
