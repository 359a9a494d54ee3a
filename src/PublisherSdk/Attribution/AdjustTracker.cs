/*
 * Sends game events to the attribution service and passes the service's answers back to the SDK.
 * Initialize gathers the base parameters, starts the service and opens the gate that most tracking
 * methods check through Initialized. Build makes each event from a token, the base parameters and
 * the values of the moment, and the method then adds its own. Successful purchases also raise the
 * stored spend, which is mirrored into player properties and support tags.
 */
using System.Globalization;
using System.Text;
using static Klavern.PublisherSdk.VtSystemNames;
using Known = Klavern.PublisherSdk.PlayerProperties.KnownProperties;

namespace Klavern.PublisherSdk;

/// <summary>Turns the SDK's events into those of the attribution service, and keeps the total that the player has spent.</summary>
public sealed class AdjustTracker(IAttributionService service) : IAttributionTracker
{
    private const double WhaleSpend = 99.99;

    /// <summary>
    /// Raised when the service reports a deferred deep link. It is static, so its listeners are not
    /// bound to one tracker instance.
    /// </summary>
    public static BkEvent<string> OnDeferredDeeplinkData = new();

    /// <summary>
    /// Filled by Initialize and read for every event. Build also uses the presence of a key to tell
    /// whether an id was known at the start.
    /// </summary>
    private readonly OrderedDictionary<string, string?> _baseEventParams = [];

    /// <summary>Off: custom events are too many for the service.</summary>
    public static bool TrackCustomEvents { get; set; }

    /// <summary>Without a listener the advertising id is not kept.</summary>
    public Action<string>? AdvertisingIdReadyCallback { get; set; }

    /// <summary>
    /// Reading it while false logs a warning, so the tracking methods need no message of their own
    /// when they drop an event. Avoid reading it just to look.
    /// </summary>
    public bool Initialized
    {
        get
        {
            if (!field) VtLogger.LogWarning("AdjustTracker not initialized");
            return field;
        }
        set;
    }

    private static VantorelSDK Sdk => VantorelSDK.Instance;
    /// <summary>
    /// Needs the SDK's configuration to be loaded already; there is no check for null here.
    /// </summary>
    private static VantorelSDKConfig Config => Sdk.AppConfig!;

    public void Initialize()
    {
        GatherBaseParameters();
        // Outside the sandbox the service is asked to buffer events; in the sandbox it is not.
        service.Start(new AttributionSetup(Config.AdjustAppToken, Sdk.SandboxMode, BuffersEvents: !Sdk.SandboxMode)
        {
            OnSessionFailure = failure => LogFailure("Session tracking failed!", failure),
            OnEventFailure = failure => LogFailure("Event tracking failed!", failure),
            OnAttributionChanged = AttributionChangedCallback,
            OnDeferredDeeplink = OnDeferredDeeplinkDataInternal,
        });
        RetrieveAdvertisingId();
        // Set only after the service has been started, so gated events tracked before this point
        // are dropped.
        Initialized = true;
    }

    /// <summary>
    /// The listener is looked for when the service answers, not when the id is requested, so one
    /// that is set in between still counts. An empty id is ignored.
    /// </summary>
    public void RetrieveAdvertisingId() => service.GetAdvertisingId(id =>
    {
        if (AdvertisingIdReadyCallback != null && id.Length > 0) VantorelSDK.SetPlayerCustomProperty("gaid", id);
    });

    public void TrackAppLaunch()
    {
        if (Initialized)
            service.TrackEvent(Build(Config.AdjustAppLaunchToken, Event_AppLaunch).Add(Prop_Lifecycle_IsFirstLaunch, VantorelSDK.IsFirstLaunch.ToString()));
    }

    public void TrackTutorialComplete()
    {
        if (Initialized) service.TrackEvent(Build(Config.AdjustTutorialComplete, Event_Tutorial_Complete));
    }

    public void TrackLevelProgressEvent(string levelName)
    {
        if (Initialized) service.TrackEvent(Build(Config.AdjustLevelProgressEvent, Event_LevelProgress).Add(Prop_Current_Level, levelName));
    }

    public void TrackAdEvent(AdEvents adEvent, AdTypes adType, string? adLocation)
    {
        if (Initialized)
            service.TrackEvent(Build(Config.AdjustAdEvent, Event_Ad)
                .Add(Prop_Event_Name_Sub, adEvent.ToString()).Add(Prop_Ad_Type, adType.ToString()).Add(Prop_Ad_Location, adLocation));
    }

    public void TrackCSEvent(CSEventNames csEvent, TextMap eventData)
    {
        if (Initialized) service.TrackEvent(Build(Config.AdjustCSEvent, Event_CS).Add(eventData).Add(Prop_Event_Name_Sub, csEvent.ToString()));
    }

    public void TrackCustomEvent(string eventName, TextMap eventData)
    {
        // Initialized is read first, so its warning can appear even while custom events are
        // switched off.
        if (Initialized && TrackCustomEvents)
            service.TrackEvent(Build(Config.AdjustCustomEvent, Event_Custom).Add(eventData).Add(Prop_Event_Name_Sub, eventName));
    }

    /// <summary>
    /// The caller chooses the token, and neither Initialized nor TrackCustomEvents is consulted.
    /// </summary>
    public void TrackEventWithToken(string eventToken, string eventName, TextMap eventData) => service.TrackEvent(Build(eventToken, eventName).Add(eventData));

    public void TrackIAP(IapTrackingTypes trackingType, double localRevAmount, string? currencyIsoCode, string? storeProductId, string? transactionId)
    {
        if (Initialized)
            service.TrackEvent(BuildPurchase(trackingType, localRevAmount, currencyIsoCode, transactionId)
                .Add(Prop_Iap_Sku, storeProductId).Add(Prop_Iap_TransactionId, transactionId));
        // Stands outside the check above, so spend is counted even when no event can be sent. Each
        // type but PurchaseFailed counts, including an undecided purchase on a test device.
        if (trackingType != IapTrackingTypes.PurchaseFailed) AddToSpend(localRevAmount, currencyIsoCode);
    }

    /// <summary>As in a web form, with small hexadecimal digits.</summary>
    public static string? UrlEncodeString(string? text) => text == null ? null : string.Concat(Encoding.UTF8.GetBytes(text).Select(code =>
        code == ' ' ? "+"
        : code is < 0x20 or > 0x7E || "@&;:<>=?\"'/\\!#%+$,{}|^[]`".Contains((char)code) ? "%" + code.ToString("x2", CultureInfo.InvariantCulture)
        : ((char)code).ToString()));

    /// <summary>Only a real purchase counts as revenue.</summary>
    private AttributionEvent BuildPurchase(IapTrackingTypes trackingType, double amount, string? currency, string? transactionId)
    {
        // Success is revenue on any device. SuccessAutoDetermineTestMode is revenue only when the
        // device is not a test device; otherwise it becomes a custom event with its price as a
        // plain parameter. The remaining types become custom events without a price. These go out
        // even when TrackCustomEvents is off.
        bool isUndecided = trackingType == IapTrackingTypes.SuccessAutoDetermineTestMode;
        if (trackingType == IapTrackingTypes.Success || isUndecided && !Sdk.IsTestDevice)
            return Build(Config.AdjustIapBuy, Event_Iap_Buy) with { Revenue = amount, Currency = currency, TransactionId = transactionId };
        var other = Build(Config.AdjustCustomEvent, Event_Custom);
        // The result of Add is not used here, nor in much of Build, so Add has to change the event
        // in place.
        if (isUndecided) other.Add("price_local", VtUtils.Decimal(amount));
        return other.Add(Prop_Event_Name_Sub, trackingType.ToString());
    }

    private static void AddToSpend(double amount, string? currency)
    {
        double total = VtLocalData.UpdateLocalSpendAmount(amount);
        VantorelSDK.SetPlayerCustomProperty(CSMetadataKey_LocalSpend, VtUtils.Decimal(total));
        // A purchase without a currency leaves the one stored earlier as it is.
        if (!string.IsNullOrEmpty(currency))
        {
            VtLocalData.LocalCurrencyIsoCode = currency;
            VantorelSDK.SetPlayerCustomProperty(CSMetadataKey_LocalCurrency, currency);
        }
        // The tag follows the new total, not this one amount: a first purchase of 5.00 gives the
        // payer tag, and a further 95.00 makes 100.00 and gives the whale tag. A total of exactly
        // 99.99 is still a payer, and zero or less gives no tag.
        if (total > 0) VantorelSDK.AddCustomerSupportTags(total > WhaleSpend ? CSTag_LocalWhale : CSTag_LocalPayer);
    }

    private void GatherBaseParameters()
    {
        _baseEventParams[Prop_Build_GameVersionBuild] = VtDeviceInfo.GameBuildNumber;
        _baseEventParams[Prop_Build_GameVersion] = VtDeviceInfo.GameVersion;
        // The id is stored only if the player has it now. A later login does not change this map,
        // and Build handles that case.
        if (Player.TryGetValue(Known.FacebookId, out string? id)) _baseEventParams[Prop_Connectivity_FacebookId] = id;
        _baseEventParams[Prop_Device_AndroidAId] = VtDeviceInfo.AndroidId;
        if (Player.TryGetValue(Known.GoogleplayId, out id)) _baseEventParams[Prop_Connectivity_GooglPlayId] = UrlEncodeString(id);
        _baseEventParams[Prop_Device_Install_Key] = VtDeviceInfo.InstallKey;
    }

    /// <summary>
    /// Without a player an empty set stands in, so lookups find nothing instead of failing.
    /// </summary>
    private static IReadOnlyDictionary<Known, string?> Player => (VantorelSDK.PlayerProperties ?? new()).Known;

    /// <summary>The service's reports expect the play-service id twice when it was known at the start, and never otherwise.</summary>
    private AttributionEvent Build(string token, string name)
    {
        var built = new AttributionEvent(token);
        foreach (var (key, value) in _baseEventParams) built.Add(key, UrlEncodeString(value));
        // Covers a player who connected after the start: the id is then read afresh for each
        // event. When it was known at the start, the loop above has already added it.
        if (!_baseEventParams.ContainsKey(Prop_Connectivity_FacebookId))
            AddIfKnown(Prop_Connectivity_FacebookId, UrlEncodeString(Player.GetValueOrDefault(Known.FacebookId)));
        AddIfKnown(Prop_Connectivity_GamecenterId, UrlEncodeString(Player.GetValueOrDefault(Known.GamecenterId)));
        if (_baseEventParams.ContainsKey(Prop_Connectivity_GooglPlayId))
            AddIfKnown(Prop_Connectivity_GooglPlayId, Player.GetValueOrDefault(Known.GoogleplayId));
        built.Add(Prop_Event_Name, name);
        AddIfKnown(Prop_Device_Vtdid, UrlEncodeString(Sdk.Vtdid));
        built.Add(Prop_Device_Test_Device, Sdk.IsTestDevice.ToString()).Add(Prop_Device_LocalTime, VtUtils.Decimal(VtTimeKeeper.LocalEpochTime));
        // The server's time is left out until it is known, while the local time is sent with every
        // event.
        return VtTimeKeeper.ServerTimeReady ? built.Add(Prop_Device_ServerTime, VtUtils.Decimal(VtTimeKeeper.ServerEpochTime)) : built;

        void AddIfKnown(string key, string? value)
        {
            if (!string.IsNullOrEmpty(value)) built.Add(key, value);
        }
    }

    private static void LogFailure(string headline, AttributionFailure failure)
    {
        VtLogger.LogWarning(headline);
        (string Label, string? Value)[] fields =
        [
            ("Message", failure.Message), ("Timestamp", failure.Timestamp), ("Adid", failure.Adid), ("EventToken", failure.EventToken),
            ("WillRetry", failure.WillRetry.ToString()), ("JsonResponse", failure.JsonResponse),
        ];
        // Empty fields are skipped. WillRetry is always shown, because it is either True or False
        // as text.
        foreach (var (label, value) in fields.Where(line => !string.IsNullOrEmpty(line.Value))) VtLogger.Log($"{label}: {value}");
    }

    private static void AttributionChangedCallback(Attribution attribution)
    {
        VtLogger.Log("Attribution changed!");
        Sdk.TrackAttributionChanged(attribution);
    }

    private static void OnDeferredDeeplinkDataInternal(string url)
    {
        VtLogger.Log("[AdjustTracker] OnDeferredDeeplinkDataInternal " + url);
        // The SDK is told before the listeners, so an exception from a listener cannot prevent
        // this call.
        Sdk.TrackDeeplinkTriggered(url, isDeferred: true);
        OnDeferredDeeplinkData.Raise(url);
    }
}
