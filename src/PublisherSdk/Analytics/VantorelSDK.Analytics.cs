using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The three recorders behind the tracking operations, and their start.</summary>
public sealed partial class VantorelSDK
{
    /// <summary>Raised once, when analytics tracking has started.</summary>
    public static BkEvent OnVantorelSDKFullyStarted = new();
    public static BkEvent<Attribution?> OnAttributionChanged = new();

    private AdjustTracker? _attributionTracker;
    private LocalAttributionService? _attributionService;
    private IAnalyticsTracker? _swrveTracker;
    private Attribution? _adjustAttributionChangedData;

    public static bool IsFirstLaunch => VtLocalData.IsFirstLaunch;

    public bool AnalyticsTrackingStarted { get; private set; }
    public VtEventService EventService => Node.GetComponent<VtEventService>()!;

    /// <summary>How the attribution service knows this device; empty until it has said so.</summary>
    internal string AttributionDeviceId => _attributionService?.DeviceId ?? "";

    /// <summary>Fills the slot that is empty for players. Before <see cref="Initialize"/>, so that the tracker hears the registration.</summary>
    public void UseEngagementTracker(IAnalyticsTracker tracker) => _swrveTracker = tracker;

    /// <summary>Recorded only while the engagement tracker runs; the latest waits for that until analytics start.</summary>
    public void TrackAttributionChanged(Attribution? attribution)
    {
        OnAttributionChanged.Raise(attribution);
        if (!SwrveInitialized)
        {
            _adjustAttributionChangedData = attribution;
            return;
        }
        if (attribution == null) return;
        EventService.TrackAttribution(attribution);
        if (string.IsNullOrEmpty(attribution.Network)) return;
        string referrer = string.IsNullOrEmpty(attribution.Campaign) ? attribution.Network : $"{attribution.Network}.{attribution.Campaign}";
        _swrveTracker?.TrackAttributionChanged(new Dictionary<string, string?> { ["swrve.referrer_id"] = referrer });
    }

    private void StartAttribution()
    {
        _attributionService = new Node("Adjust", Node).AddComponent<LocalAttributionService>();
        _attributionTracker = new AdjustTracker(_attributionService);
        _attributionTracker.Initialize();
        _attributionTracker.TrackAppLaunch();
    }

    private void StartAnalyticsTracking(string playerId, bool playerIdSetAsSwrveUserId)
    {
        if (AnalyticsTrackingStarted)
        {
            VtLogger.LogWarning("[Analytics] Game Start already tracked - not sending this time");
            return;
        }
        bool isFirstLaunch = IsFirstLaunch;
        if (isFirstLaunch) Preferences.SetInt("vt.tutorial.firstlaunch", 0);
        _swrveTracker?.TrackAppStart(playerId, playerIdSetAsSwrveUserId, new Dictionary<string, string?>
        {
            ["first_time_launch"] = isFirstLaunch ? "true" : "false",
            ["install_mode"] = NativeUtils.InstallMode,
            ["device_family"] = VtDeviceInfo.NativeInfo.DeviceFamily,
        });
        if (_adjustAttributionChangedData is { } heldBack) TrackAttributionChanged(heldBack);
        _adjustAttributionChangedData = null;
        AnalyticsTrackingStarted = true;
        OnVantorelSDKFullyStarted.Raise();
    }
}
