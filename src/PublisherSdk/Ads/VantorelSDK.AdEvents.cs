/*
 * Turns each callback of the ad service into analytics steps, tracker reports and events for the
 * game. A notice first adds a film's reward to the custom data in _adContext, then goes to the
 * event service, then to the trackers, and last raises its plain event. _adContext is what ShowAd
 * stored for the latest request, so steps that belong to no request, such as loading, are tracked
 * without it. The events are static and shared by all subscribers until ResetAdEvents replaces
 * them.
 */
namespace Klavern.PublisherSdk;

/// <summary>The ad service's notices, as events for the game and as steps for the trackers.</summary>
public sealed partial class VantorelSDK : IAdListener
{
    public static BkEvent OnRewardedVideoAdOpened = new(), OnRewardedVideoAdStarted = new(), OnRewardedVideoAdEnded = new();

    /// <summary>Also for a film that was closed early: only <see cref="OnRewardedVideoAdRewarded"/> says that it pays.</summary>
    public static BkEvent OnRewardedVideoAdClosed = new();
    /// <summary>
    /// Raised from OnAdNotice directly, as it carries the placement and EventOf only returns events
    /// without a value.
    /// </summary>
    public static BkEvent<AdsPlacement> OnRewardedVideoAdRewarded = new();
    public static BkEvent<bool> OnRewardedVideoAdAvailabilityChanged = new();
    public static BkEvent<AdsError> OnRewardedVideoAdShowFailed = new();

    public static BkEvent OnInterstitialAdReady = new(), OnInterstitialAdOpened = new(), OnInterstitialAdShowSucceeded = new();
    public static BkEvent OnInterstitialAdClicked = new(), OnInterstitialAdRewarded = new(), OnInterstitialAdClosed = new();
    public static BkEvent<AdsError> OnInterstitialAdLoadFailed = new(), OnInterstitialAdShowFailed = new();

    public static BkEvent OnOfferwallOpened = new(), OnOfferwallClosed = new();
    public static BkEvent<bool> OnOfferwallAvailable = new();
    public static BkEvent<CustomData> OnOfferwallAdCredited = new();
    public static BkEvent<AdsError> OnOfferwallShowFailed = new();

    /// <summary>Nothing raises it.</summary>
    public static BkEvent<AdsError> OnGetOfferwallCreditsFailed = new();

    void IAdListener.OnAdNotice(AdTypes type, AdNotice notice, AdsPlacement? placement)
    {
        // The service may send a placement with any notice; only a film's click and reward use it.
        // For the rest it is dropped, and the step falls back to the placement that the game
        // named.
        if (type != AdTypes.RewardedVideo || notice is not (AdNotice.Clicked or AdNotice.Rewarded)) placement = null;
        if (placement != null)
        {
            // With writes into the game's own map if it passed one, and otherwise makes a new one,
            // which is why the context is stored again. A click followed by a reward writes the
            // same two keys twice.
            var data = With(_adContext.CustomData, ("ironsource_reward_name", placement.RewardName), ("ironsource_reward_amount", placement.RewardAmount));
            _adContext = _adContext with { CustomData = data };
            // Comes before the tracking below, so what a handler adds to the shared map is still
            // in the tracked step.
            if (notice == AdNotice.Rewarded) OnRewardedVideoAdRewarded.Raise(placement);
        }
        // A card is loaded before it is asked for, so the context would still describe an earlier
        // ad.
        if (notice == AdNotice.Loaded) EventService.TrackAd(AdEvents.DidLoad, type);
        else if (StepOf(notice) is { } step) TrackAdStep(step, type, null, placement?.PlacementName);
        TellTrackers(type, notice, placement);
        // A film's reward finds no event here, having raised its own above.
        EventOf(type, notice)?.Raise();
    }

    void IAdListener.OnAdLoadFailed(AdTypes type, AdsError error)
    {
        // Only cards are loaded on request, so only they have an event for a failed load.
        if (type != AdTypes.Interstitial) return;
        OnInterstitialAdLoadFailed.Raise(error);
        EventService.TrackAd(AdEvents.FailedLoad, type, error);
    }

    void IAdListener.OnAdShowFailed(AdTypes type, AdsError error)
    {
        (type switch { AdTypes.Offerwall => OnOfferwallShowFailed, AdTypes.Interstitial => OnInterstitialAdShowFailed, _ => OnRewardedVideoAdShowFailed })
            .Raise(error);
        // ShowAd stored the context before it called Show, so the failed request's own location
        // and rewards are tracked.
        TrackAdStep(AdEvents.FailedShow, type, error, null);
    }

    void IAdListener.OnAdAvailability(AdTypes type, bool isAvailable) =>
        (type == AdTypes.Offerwall ? OnOfferwallAvailable : OnRewardedVideoAdAvailabilityChanged).Raise(isAvailable);

    void IAdListener.OnOfferwallCredited(CustomData credits) => OnOfferwallAdCredited.Raise(credits);

    /// <summary>
    /// The service's placement wins over the game's. If the game asks for "x" and the service falls
    /// back to "y", the click and the reward are tracked under "y", the opening and closing under
    /// "x".
    /// </summary>
    private void TrackAdStep(AdEvents step, AdTypes type, AdsError? error, string? placement) => EventService.TrackAd(
        step, type, error, _adContext.Location, placement ?? _adContext.Placement,
        EconomyWrapper.ToNewTransactionDict(_adContext.Rewards), _adContext.CustomData);

    /// <summary>
    /// A film counts as completed when it pays, a card when it closes, so a film left early reports
    /// a view but no completion. Offers report nothing here.
    /// </summary>
    private void TellTrackers(AdTypes type, AdNotice notice, AdsPlacement? placement)
    {
        (AdEvents Step, bool IsEngagement)? report = (type, notice) switch
        {
            (AdTypes.RewardedVideo, AdNotice.Opened) => (AdEvents.ad_view, false),
            (AdTypes.RewardedVideo, AdNotice.Rewarded) => (AdEvents.ad_completed, true),
            (AdTypes.Interstitial, AdNotice.ShowSucceeded) => (AdEvents.ad_view, true),
            (AdTypes.Interstitial, AdNotice.Closed) => (AdEvents.ad_completed, false),
            (AdTypes.Interstitial, AdNotice.Clicked) => (AdEvents.ad_clicked, true),
            _ => null,
        };
        // Without an attribution tracker the engagement report is left out as well.
        if (report is not var (step, isEngagement) || _attributionTracker == null) return;
        _attributionTracker.TrackAdEvent(step, type, _adContext.Placement);
        // Only a film's reward still has a placement by now, so cards pass null as the reward's
        // name.
        if (isEngagement) TrackAdEventDEPRECATED(step, type, placement?.RewardName);
    }

    private void TrackAdEventDEPRECATED(AdEvents step, AdTypes type, string? rewardName)
    {
        // The property is set even when the rest of the context is empty; it marks the player, not
        // the ad.
        MarkEngagedPlayer("has_watched_ad");
        _swrveTracker?.TrackAdEvent(step, type, _adContext.Location, _adContext.Placement, null, rewardName,
            _adContext.Rewards, VtUtils.ToStringVals(_adContext.CustomData));
    }

    /// <summary>
    /// Null means that no step is tracked. Loaded is missing because OnAdNotice tracks it
    /// separately.
    /// </summary>
    private static AdEvents? StepOf(AdNotice notice) => notice switch
    {
        AdNotice.Opened => AdEvents.DidShow,
        AdNotice.Clicked => AdEvents.WasClicked,
        AdNotice.Rewarded => AdEvents.WasRewarded,
        AdNotice.Closed => AdEvents.WasClosed,
        _ => null,
    };

    /// <summary>
    /// Pairs that are not listed, such as a click on a film or an offer, give null and raise
    /// nothing.
    /// </summary>
    private static BkEvent? EventOf(AdTypes type, AdNotice notice) => (type, notice) switch
    {
        (AdTypes.RewardedVideo, AdNotice.Opened) => OnRewardedVideoAdOpened,
        (AdTypes.RewardedVideo, AdNotice.Started) => OnRewardedVideoAdStarted,
        (AdTypes.RewardedVideo, AdNotice.Ended) => OnRewardedVideoAdEnded,
        (AdTypes.RewardedVideo, AdNotice.Closed) => OnRewardedVideoAdClosed,
        (AdTypes.Interstitial, AdNotice.Loaded) => OnInterstitialAdReady,
        (AdTypes.Interstitial, AdNotice.Opened) => OnInterstitialAdOpened,
        (AdTypes.Interstitial, AdNotice.ShowSucceeded) => OnInterstitialAdShowSucceeded,
        (AdTypes.Interstitial, AdNotice.Clicked) => OnInterstitialAdClicked,
        (AdTypes.Interstitial, AdNotice.Rewarded) => OnInterstitialAdRewarded,
        (AdTypes.Interstitial, AdNotice.Closed) => OnInterstitialAdClosed,
        (AdTypes.Offerwall, AdNotice.Opened) => OnOfferwallOpened,
        (AdTypes.Offerwall, AdNotice.Closed) => OnOfferwallClosed,
        _ => null,
    };

    /// <summary>
    /// Puts a new object in place of each event, which drops the handlers added so far. An event
    /// added to this class has to be added here too, or its old subscribers stay.
    /// </summary>
    private static void ResetAdEvents()
    {
        (OnRewardedVideoAdOpened, OnRewardedVideoAdStarted, OnRewardedVideoAdEnded, OnRewardedVideoAdClosed) = (new(), new(), new(), new());
        (OnRewardedVideoAdRewarded, OnRewardedVideoAdAvailabilityChanged, OnRewardedVideoAdShowFailed) = (new(), new(), new());
        (OnInterstitialAdReady, OnInterstitialAdOpened, OnInterstitialAdShowSucceeded, OnInterstitialAdClicked) = (new(), new(), new(), new());
        (OnInterstitialAdRewarded, OnInterstitialAdClosed, OnInterstitialAdLoadFailed, OnInterstitialAdShowFailed) = (new(), new(), new(), new());
        (OnOfferwallOpened, OnOfferwallClosed, OnOfferwallAvailable, OnOfferwallAdCredited) = (new(), new(), new(), new());
        (OnOfferwallShowFailed, OnGetOfferwallCreditsFailed) = (new(), new());
    }
}
