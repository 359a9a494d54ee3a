using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>Shows sponsors' films, cards and offers, and reports each step of one.</summary>
public sealed partial class VantorelSDK
{
    /// <summary>What the game said about the film or card that it asked for last.</summary>
    private sealed record AdContext(string Placement = "", string Location = "", IReadOnlyList<EconomyWrapper>? Rewards = null, CustomData? CustomData = null);

    private AdContext _adContext = new();
    private bool _adsAreStarted;

    /// <summary>The game asks it for placements and caps.</summary>
    public IAdService AdService
    {
        get => field ??= new Node("IronSourceEvents", Node).AddComponent<LocalAdService>();
        set;
    }

    public bool RewardedAdReady => AdService.IsReady(AdTypes.RewardedVideo);
    public bool InterstitialAdReady => AdService.IsReady(AdTypes.Interstitial);
    public bool IsOfferwallAvailable => AdService.IsReady(AdTypes.Offerwall);

    /// <summary>False when none is ready; otherwise the events tell how it goes. The rewards only feed the analytics.</summary>
    public bool ShowRewardedVideoAd(string? placement, string? locationInGame, IReadOnlyList<EconomyWrapper>? rewards = null, CustomData? customData = null) =>
        ShowAd(AdTypes.RewardedVideo, placement is "" ? null : placement, new(placement ?? "", locationInGame ?? "", rewards, customData));

    /// <inheritdoc cref="ShowRewardedVideoAd"/>
    public bool ShowInterstitialAd(string? placement, string? locationInGame, IReadOnlyList<EconomyWrapper>? rewards = null, CustomData? customData = null) =>
        ShowAd(AdTypes.Interstitial, placement is "" ? null : placement, new(placement ?? "", locationInGame ?? "", rewards, customData));

    public bool ShowOfferwall(string? placement = null) => ShowAd(AdTypes.Offerwall, placement, _adContext);

    public void LoadInterstitialAd()
    {
        EventService.TrackAd(AdEvents.WillLoad, AdTypes.Interstitial);
        AdService.LoadInterstitial();
    }

    public void GetOfferwallCredits() => AdService.GetOfferwallCredits();
    public void ValidateIntegration() => AdService.ValidateIntegration();
    public void AdsAppPause(bool isPaused) => AdService.SetPaused(isPaused);

    protected override void OnWindowPause(bool isPaused) => AdsAppPause(isPaused);

    /// <summary>Linking an account brings another id, but starts nothing a second time.</summary>
    private void InitAds(string playerId)
    {
        AdService.UserId = playerId;
        if (_adsAreStarted) return;
        _adsAreStarted = true;
        AdService.Init(AppConfig?.IronSourceAppKey ?? "", this);
    }

    private bool ShowAd(AdTypes type, string? placement, AdContext context)
    {
        if (!AdService.IsReady(type)) return false;
        _adContext = context;
        EventService.TrackAd(AdEvents.WillShow, type);
        AdService.Show(type, placement);
        return true;
    }
}
