namespace Klavern.PublisherSdk;

/// <summary>Links that open a place in the game.</summary>
public sealed partial class VantorelSDK
{
    public const string LinkScheme = "vantorel";

    public static BkEvent<VtDeepLink> OnVtDeepLink = new();

    /// <summary>The link as it arrived, after it was handled.</summary>
    public static BkEvent<string> OnDeeplinkData = new();

    public static ref BkEvent<string> OnDeferredDeeplinkData => ref AdjustTracker.OnDeferredDeeplinkData;

    public static VtDeepLink? LatestDeepLink { get; private set; }

    public void OpenURL(string url)
    {
        VtLogger.Log("[CRM] OpenURL " + url);
        TrackDeeplinkTriggered(url, isDeferred: false);
        OnDeeplinkData.Raise(url);
    }

    /// <summary>The trackers hear only of links that came before analytics started: those that brought the player here.</summary>
    public void TrackDeeplinkTriggered(string url, bool isDeferred)
    {
        var link = new VtDeepLink(isDeferred, url);
        string kind = isDeferred ? "deferred" : "deep";
        if (link.Route.Length > 0) SetPlayerCustomProperty("last_link_" + kind, link.Route);

        var report = new Dictionary<string, string?> { ["route"] = link.Route, ["scheme"] = link.Scheme };
        foreach (var (key, value) in link.Props) report[key] = value;
        if (!AnalyticsTrackingStarted)
            OnVantorelSDKFullyStarted += () =>
            {
                _attributionTracker?.TrackCustomEvent("link." + kind, report);
                _swrveTracker?.TrackCustomEvent("link." + kind, report);
            };
        LatestDeepLink = link;
        OnVtDeepLink.Raise(link);
    }

    private static void ResetLinks() => (OnVtDeepLink, OnDeeplinkData, OnDeferredDeeplinkData, LatestDeepLink) = (new(), new(), new(), null);
}
