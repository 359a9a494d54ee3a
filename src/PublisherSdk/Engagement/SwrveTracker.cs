using System.Globalization;
using Entries = System.Collections.Generic.IReadOnlyList<Klavern.PublisherSdk.EconomyWrapper>;

namespace Klavern.PublisherSdk;

/// <summary>Mirrors the SDK's tracking into the engagement service. Players' builds have none.</summary>
public sealed class SwrveTracker : IAnalyticsTracker
{
    private readonly IEngagementService _service;
    private readonly Dictionary<string, string?> _globalAttributes = [];
    private RegistrationResponse? _deviceRegistrationResponse;

    public SwrveTracker(IEngagementService service)
    {
        _service = service;
        VantorelSDK.OnDeviceRegistrationComplete += OnDeviceRegistrationComplete;
    }

    private static VantorelSDK Sdk => VantorelSDK.Instance;

    public void OnDeviceRegistrationComplete(RegistrationResponse? response)
    {
        _deviceRegistrationResponse = response;
        VantorelSDK.OnDeviceRegistrationComplete -= OnDeviceRegistrationComplete;
    }

    public void EnablePush() => _service.NamedEvent("pushnotifs.enable");
    public void SetPlayerProperty(string name, string? value) => _service.UserUpdate(new Dictionary<string, string?> { [name] = value });

    public void SetPlayerProperties(TextMap properties)
    {
        if (properties.Count > 0) _service.UserUpdate(VtUtils.Copy(properties));
    }

    public void TrackAppStart(string playerId, bool playerIdIsUserId, TextMap commonData)
    {
        StartService(playerIdIsUserId ? playerId : null);
        if (VantorelSDK.PlayerProperties is { } player) SetPlayerProperties(VtUtils.Merge(PlayerProperties.UnderPartnerNames(player.Known), player.Custom));

        string isTestDevice = Sdk.IsTestDevice ? "true" : "false";
        _globalAttributes["vtdid"] = Sdk.Vtdid;
        _globalAttributes["test_device"] = isTestDevice;
        _globalAttributes["player_id"] = playerId;
        _globalAttributes["gaid"] = VtDeviceInfo.Gaid;
        _globalAttributes["aid"] = VtDeviceInfo.AndroidId;
        _globalAttributes["vt_sdk_version"] = VtSDKVersion.Version;

        if (_deviceRegistrationResponse is { Error.Length: > 0 } failed)
            _service.NamedEvent("error.registration", Filled(("device_reg_error", failed.Error), ("device_reg_msg", failed.Message)));
        _service.UserUpdate(new Dictionary<string, string?>
        {
            ["vtdid"] = Sdk.Vtdid, ["test_device"] = isTestDevice, ["vt_sdk_version"] = VtSDKVersion.Version,
            ["version_name"] = VtDeviceInfo.GameVersion, ["verison_code"] = VtDeviceInfo.GameBuildNumber, ["player_id"] = playerId,
        });
        Send("app.start", Filled(("registration_duration", VtUtils.ToText(_deviceRegistrationResponse?.Duration))));
    }

    public void TrackFtueStep(TextMap customData) => Send("ftue.step", customData);
    public void TrackFtueCompleted(TextMap customData) => Send("ftue.completed", customData);
    public void TrackGameProgression(TextMap customData) => Send("game.progress", customData);
    public void TrackIapStore(TextMap customData, bool isClose) => Send(isClose ? "iap.storeclose" : "iap.storeopen", customData);
    public void TrackAttributionChanged(TextMap attributionData) => _service.UserUpdate(VtUtils.Copy(attributionData));

    public void TrackConnect(TextMap customData, Entries? rewards)
    {
        Send("connect", customData);
        Give(rewards);
    }

    public void TrackClaimedReward(Entries? rewards, TextMap customData)
    {
        Send("reward.claimed", customData);
        Give(rewards);
    }

    public void TrackGameCurrencyChange(Entries? economicChange, TextMap customData)
    {
        int quantity = int.TryParse(customData.GetValueOrDefault("quantity"), CultureInfo.InvariantCulture, out int given) ? given : 0;
        foreach (var (name, amount, _) in economicChange ?? [])
        {
            if (amount < 0) _service.Purchase(customData.GetValueOrDefault("product_id"), name, int.CreateSaturating(-amount), quantity);
            else if (amount > 0) _service.CurrencyGiven(name, amount);
        }
    }

    public void TrackIAP(IapTrackingTypes trackingType, double localAmount, string? currencyCode, string? storeProductId, string? receiptPayload,
        string? transactionId, TextMap customData, Entries? rewards)
    {
        if (!Enum.IsDefined(trackingType)) throw new NotSupportedException("IAP Purhchase Tracking type not supported: " + trackingType);
        if (trackingType == IapTrackingTypes.Success || trackingType == IapTrackingTypes.SuccessAutoDetermineTestMode && !Sdk.IsTestDevice)
        {
            var goods = EconomyWrapper.ToNewTransactionDict(rewards) ?? [];
            if (VtJson.ReadObject(receiptPayload) is { } payload
                && payload.TryGetValue("json", out var receipt) && payload.TryGetValue("signature", out var signature))
                _service.IapGooglePlay(storeProductId, localAmount, currencyCode, goods, receipt.ToString(), signature.ToString());
            else _service.Iap(1, storeProductId, localAmount, currencyCode, goods);
            return;
        }
        Send(trackingType == IapTrackingTypes.PurchaseFailed ? "iap.purchasefail" : "iap.test", customData, new Dictionary<string, string?>
        {
            ["price_local"] = VtUtils.Decimal(localAmount), ["currency_code"] = currencyCode, ["item_id"] = storeProductId, ["transaction_id"] = transactionId,
        });
    }

    public void TrackAdEvent(AdEvents adEvent, AdTypes adType, string locationInGame, string? placementId, string? adNetwork, string? rewardId,
        Entries? rewards, TextMap? customData)
    {
        var payload = VtUtils.Copy(customData);
        (payload["action"], payload["type"], payload["location"]) = (VtUtils.LowerName(adEvent), VtUtils.LowerName(adType), locationInGame);
        foreach (var (key, value) in Filled(("placement", placementId), ("network", adNetwork), ("reward_id", rewardId))) payload[key] = value;
        _service.NamedEvent("ad.watch", payload);
        Give(rewards);
    }

    public void TrackCustomEvent(string eventName, TextMap? customData)
    {
        if (customData == null) _service.NamedEvent(eventName);
        else Send(eventName, customData);
    }

    private void StartService(string? userId)
    {
        var config = Sdk.AppConfig ?? new VantorelSDKConfig();
        _service.Init(config.SwrveAppId, config.SwrveApiKey, new EngagementSetup
        {
            UserId = userId,
            PushSenderId = config.GCMSenderId,
            PushTitle = config.VtGameName,
            PushIcon = VantorelSDK.SwrveGCMPushNotificationIconId is { Length: > 0 } icon ? icon : null,
            PushLargeIcon = VantorelSDK.SwrveGCMPushNotificationLargeIconId is { Length: > 0 } largeIcon ? largeIcon : null,
            PushAccentColor = VantorelSDK.SwrveGCMPushNotificationAccentColor,
        });
        VantorelSDK.EngagementService = _service;
    }

    /// <summary>Sends an event. What says who the player is cannot be overwritten by a caller's data.</summary>
    private void Send(string name, params TextMap[] maps) => _service.NamedEvent(name, VtUtils.Merge(_globalAttributes, maps));

    private void Give(Entries? rewards)
    {
        foreach (var reward in rewards ?? []) _service.CurrencyGiven(reward.CurrencyName, reward.Amount);
    }

    private static Dictionary<string, string?> Filled(params (string Key, string? Value)[] entries) =>
        entries.Where(entry => !string.IsNullOrEmpty(entry.Value)).ToDictionary();
}
