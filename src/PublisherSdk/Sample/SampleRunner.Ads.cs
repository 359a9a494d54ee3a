/*
 * Drives rewarded videos, interstitials and the offerwall from sample buttons and logs what the
 * SDK answers. The button methods only start an operation; its outcome comes back through the
 * static events that ListenToAds subscribes to. ListenToSdk calls it from OnCreate, before the SDK
 * is initialized. The interstitial takes two steps, load and then show, and the ready event
 * enables the show button between them.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The buttons and events of advertising.</summary>
public sealed partial class SampleRunner
{
    public Button ShowInterstitial = null!;

    public void OnAdsRewardedShowBtn()
    {
        LogToUI("[Ads] Trying to show rewarded video");
        // False means that no video was shown, so it is logged here; the course of a video that
        // does open is logged by the events below.
        if (!Sdk.ShowRewardedVideoAd("sample_placement", "iap_menu", [EconomyWrapper.CreateHardCurrency("gems", 3)]))
            LogToUI("[Ads] Rewarded video ad not available");
    }

    public void OnAdsInterstitialLoadBtn()
    {
        LogToUI("[Ads] Loading Interstitial");
        // The result arrives later, as OnInterstitialAdReady or OnInterstitialAdLoadFailed.
        Sdk.LoadInterstitialAd();
    }

    public void OnAdsInterstitialShowBtn()
    {
        if (!Sdk.ShowInterstitialAd("interstitial_placement_name", "level_up_screen", Rewards)) LogToUI("[Ads] Interstitial ad not available");
    }

    public void OnAdsOfferwallShowBtn() => Sdk.ShowOfferwall();

    /// <summary>
    /// Call this once per component: a second call would add each lambda again and double the log
    /// lines. Lambdas that run after the component has gone write nothing, because LogToUI checks
    /// IsAlive first.
    /// </summary>
    private void ListenToAds()
    {
        VantorelSDK.OnRewardedVideoAdOpened += () => LogToUI("[Ads] Rewarded video ad opened");
        VantorelSDK.OnRewardedVideoAdClosed += () => LogToUI("[Ads] Rewarded video ad closed");
        VantorelSDK.OnRewardedVideoAdStarted += () => LogToUI("[Ads] Rewared video ad started");
        VantorelSDK.OnRewardedVideoAdEnded += () => LogToUI("[Ads] Rewared video ad ended");
        VantorelSDK.OnRewardedVideoAdAvailabilityChanged += isAvailable => LogToUI($"[Ads] Rewarded video ad availabiliy changed - available: {isAvailable}");
        // The reward is only written to the log; the sample keeps no balance to add it to.
        VantorelSDK.OnRewardedVideoAdRewarded += placement =>
            LogToUI($"[Ads] Rewarded video ad event, placement: {placement.PlacementName}, reward: {placement.RewardAmount} {placement.RewardName}");

        VantorelSDK.OnInterstitialAdReady += () =>
        {
            LogToUI("[Ads] Interstitial ad ready");
            ShowInterstitial.Usable = true;
        };
        VantorelSDK.OnInterstitialAdLoadFailed += error => LogToUI($"Interstitial load error {error.ErrorCode}: {error.Description}");
        VantorelSDK.OnInterstitialAdShowFailed += error => LogToUI($"Show interstitial ad error {error.ErrorCode}: {error.Description}");
        VantorelSDK.OnInterstitialAdShowSucceeded += () => LogToUI("[Ads] Interstitial ad successfully shown");
        VantorelSDK.OnInterstitialAdClicked += () => LogToUI("[Ads] Interstitial ad clicked");
        VantorelSDK.OnInterstitialAdOpened += () => LogToUI("[Ads] Interstitial ad opened");
        VantorelSDK.OnInterstitialAdClosed += () => LogToUI("[Ads] Interstitial ad closed");

        VantorelSDK.OnOfferwallOpened += () => LogToUI("[Ads] Offerwall Opened");
        VantorelSDK.OnOfferwallClosed += () => LogToUI("[Ads] Offerwall Closed");
        VantorelSDK.OnOfferwallAdCredited += _ => LogToUI("[Ads] Offerwall ad credited");
        VantorelSDK.OnOfferwallShowFailed += error => LogToUI("[Ads] Offerwall show failed: " + error.Description);
        VantorelSDK.OnGetOfferwallCreditsFailed += error => LogToUI("[Ads] Offerwall credits failed: " + error.Description);
        VantorelSDK.OnOfferwallAvailable += isAvailable => LogToUI($"[Ads] Offerwall available: {isAvailable}");
    }
}
