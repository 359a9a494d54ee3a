using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Rewarded ads: which placement a location has, whether a film is ready, how it went. Only the server pays, into the inbox.</summary>
public sealed class BkAdManager : BkSingleton<BkAdManager>
{
    private const string FallbackPlacement = "store-placement-a", VirtualItem = "virtual item", HorseshoesReward = "horseshoes";
    private const int VirtualItemHorseshoes = 3;
    private const string BrokenOff = "adbrokenoff";

    /// <summary>
    /// Raised once for each attempt to show a film, with the reason of a failure. It can come before <see cref="ShowRewardedVideoAd"/> returns.
    /// </summary>
    public static BkEvent<bool, LocalizationKey> OnRewardedVideoDone = new();

    private Dictionary<LocalAdLocation, string?> _localPlacementIds = [];
    private bool _adsAvailable = true;

    /// <summary>Whether the running film has been watched to its end.</summary>
    private bool _isWatched;

    /// <summary>The development setting "fakeFilms": no ad service is asked, and every film succeeds after a second.</summary>
    public static bool FakesFilms { get; set; }

    private static VantorelSDK Sdk => VantorelSDK.Instance;

    /// <summary>Whether the film can be started again after an error: only when the player has broken it off.</summary>
    public static bool StaysOnOffer(LocalizationKey error) => error == BrokenOff;

    public static LocalAdLocation LocationAfterRace(bool isOnline) => isOnline ? LocalAdLocation.PostRaceOnline : LocalAdLocation.PostRaceOffline;

    /// <summary>Whether the reward is money. Every other reward name is the id of a store offer.</summary>
    public static bool IsCurrencyReward(string rewardName) => rewardName.ToLowerInvariant() is VirtualItem or HorseshoesReward;

    /// <summary>Tells after a film what it has brought.</summary>
    public static LocalizationKey SuccessOf(AdsPlacement placement)
    {
        string reward = IsCurrencyReward(placement.RewardName)
            ? UIUtils.VirtualCurrencyString(new VirtualCurrencyBundle(horseshoes: (uint)HorseshoesOf(placement)))
            : OfferManager.GetStoreOffer(placement.RewardName)?.Title ?? "";
        return new LocalizationKey("adViewSuccess", new BkLocHash("reward", reward));
    }

    public override void Init()
    {
        base.Init();
        RegisterListeners();
        var configuration = ConfigurationManager.RuntimeConfiguration;
        _localPlacementIds = new()
        {
            [LocalAdLocation.PostRaceOffline] = configuration.PostRaceOfflineAdPlacement,
            [LocalAdLocation.PostRaceOnline] = configuration.PostRaceOnlineAdPlacement,
            [LocalAdLocation.Store] = configuration.StoreAdPlacement,
        };
        foreach (var (location, id) in _localPlacementIds) Log($"Init: {location} = {id}");
    }

    public string GetPlacementIdForLocation(LocalAdLocation location)
    {
        string? id = _localPlacementIds.GetValueOrDefault(location);
        if (string.IsNullOrEmpty(id))
        {
            if (!FakesFilms) Logger.Error($"[BkAdManager] FAILED TO FIND AD LOCATION! {location}");
            id = FallbackPlacement;
        }
        Log($"GetPlacementIdForLocation: {location}={id}");
        return id;
    }

    public AdsPlacement GetPlacementInfo(string placementId)
    {
        var placement = Sdk.AdService.GetPlacementInfo(placementId);
        if (placement == null && !FakesFilms) Logger.Error("[BkAdManager] FAILED TO FIND AD PLACEMENT! " + placementId);
        placement ??= new AdsPlacement(FallbackPlacement, FallbackPlacement + "-reward", 1);
        Log($"GetPlacementInfo({placementId}) -> {placement.RewardAmount.ToDigits()} {placement.RewardName}");
        return placement;
    }

    /// <summary>Whether a film can be shown. After one "no" the answer stays so until the SDK announces a film.</summary>
    public bool AdsAvailable(string placementId)
    {
        if (FakesFilms) return true;
        bool isReady = Sdk.RewardedAdReady, isCapped = Sdk.AdService.IsPlacementCapped(placementId);
        if (_adsAvailable && isReady && !isCapped) return true;
        Logger.Debug($"[BkAdManager] AdsAvailable = FALSE. _adsAvailable: {_adsAvailable} , VtSDKAdReady: {isReady}, Capped: {isCapped}");
        _adsAvailable = false;
        return false;
    }

    public void ShowRewardedVideoAd(string placementId, string location)
    {
        Log($"ShowRewardedVideoAd({placementId}, {location})");
        if (FakesFilms) FakeFilm();
        else if (TryToShow(placementId, location) is { } refusal) OnRewardedVideoDone.Raise(false, refusal);
    }

    protected override void OnSingletonDestroy()
    {
        base.OnSingletonDestroy();
        UnregisterListeners();
    }

    /// <summary>Starts a film. Null when it runs; otherwise why it does not.</summary>
    private LocalizationKey? TryToShow(string placementId, string location)
    {
        if (Sdk.AdService.IsPlacementCapped(placementId)) return new("adViewsCapped");
        var placement = GetPlacementInfo(placementId);
        if (RewardOf(placement) is not { } reward) return new("No Offer Matching", new BkLocHash("offer", placement.RewardName));
        _isWatched = false;
        return Sdk.ShowRewardedVideoAd(placementId, location, reward) ? null : new("adsUnavailable");
    }

    /// <summary>The reward, for the SDK's analytics only. Null when the placement names an offer that the store does not have.</summary>
    private static EconomyDelta? RewardOf(AdsPlacement placement)
    {
        Log(IsVirtualItem(placement) ? "Showing Ad for '3 Virtual Item' (the old way)" : "Showing Ad to give user " + placement.RewardName);
        if (IsCurrencyReward(placement.RewardName)) return [EconomyWrapper.CreateHardCurrency(EconomyDelta.HARD_CURRENCY, HorseshoesOf(placement))];
        return OfferManager.GetStoreOffer(placement.RewardName) is { } offer ? new EconomyDelta { offer.Awards } : null;
    }

    /// <summary>The older name of the reward, which pays the same whatever the placement says.</summary>
    private static bool IsVirtualItem(AdsPlacement placement) => placement.RewardName.Equals(VirtualItem, StringComparison.OrdinalIgnoreCase);

    private static int HorseshoesOf(AdsPlacement placement) => IsVirtualItem(placement) ? VirtualItemHorseshoes : placement.RewardAmount;

    /// <summary>Pretends to show a film, in real time: the game stands still meanwhile.</summary>
    private void FakeFilm()
    {
        Log("Editor only - faking video");
        CallAfterUnscaled(1, static () => OnRewardedVideoDone.Raise(true, ""));
        if (RemoteEnvironmentManager.IsLocalServer) Game.AddGiftToInbox();
    }

    private void RegisterListeners()
    {
        VantorelSDK.OnRewardedVideoAdOpened += RewardedVideoAdOpened;
        VantorelSDK.OnRewardedVideoAdClosed += RewardedVideoAdClosed;
        VantorelSDK.OnRewardedVideoAdAvailabilityChanged += VideoAdAvailabilityChanged;
        VantorelSDK.OnRewardedVideoAdRewarded += VideoAdRewarded;
        VantorelSDK.OnRewardedVideoAdStarted += VideoStarted;
        VantorelSDK.OnRewardedVideoAdEnded += VideoEnded;
        VantorelSDK.OnRewardedVideoAdShowFailed += OnRewardedVideoAdShowFailed;
    }

    private void UnregisterListeners()
    {
        VantorelSDK.OnRewardedVideoAdOpened -= RewardedVideoAdOpened;
        VantorelSDK.OnRewardedVideoAdClosed -= RewardedVideoAdClosed;
        VantorelSDK.OnRewardedVideoAdAvailabilityChanged -= VideoAdAvailabilityChanged;
        VantorelSDK.OnRewardedVideoAdRewarded -= VideoAdRewarded;
        VantorelSDK.OnRewardedVideoAdStarted -= VideoStarted;
        VantorelSDK.OnRewardedVideoAdEnded -= VideoEnded;
        VantorelSDK.OnRewardedVideoAdShowFailed -= OnRewardedVideoAdShowFailed;
    }

    private static void RewardedVideoAdOpened() => Log("Rewarded video ad opened");
    private static void VideoStarted() => Log("Rewarded video ad started");
    private static void VideoEnded() => Log("Rewarded video ad ended");

    private void VideoAdRewarded(AdsPlacement placement)
    {
        _isWatched = true;
        Log($"Rewarded video ad event, placement: {placement.PlacementName}, reward: {placement.RewardAmount.ToDigits()} {placement.RewardName}");
    }

    /// <summary>Called by the SDK after a film, also after one that was broken off.</summary>
    private void RewardedVideoAdClosed()
    {
        OnRewardedVideoDone.Raise(_isWatched, _isWatched ? "" : BrokenOff);
        Log("Rewarded video ad closed");
    }

    private void VideoAdAvailabilityChanged(bool isAvailable)
    {
        _adsAvailable = isAvailable;
        Log($"Rewarded video ad availability changed - available: {isAvailable}");
    }

    private static void OnRewardedVideoAdShowFailed(AdsError error) =>
        OnRewardedVideoDone.Raise(false, new LocalizationKey("adViewFailure", new BkLocHash("error", error.Description)));

    private static void Log(string message) => Logger.Info("[BkAdManager] " + message);
}
