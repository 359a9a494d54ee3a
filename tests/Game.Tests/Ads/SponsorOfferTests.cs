/*
 * Plays the sponsor's panel in a running game, mostly with ScriptedAds in place of the ad service.
 * Offer starts the game, swaps the service, listens for results and opens the panel. A test then
 * taps the button and raises the SDK's events itself, since a scripted film never ends on its own.
 * Results gather in _outcomes, and the time scale tells whether the game was freed again. The
 * tests of the cap and of the link leave the service as it is and steer it through the local
 * server or the SDK.
 */
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

/// <summary>The sponsor's panel with placements that the local server never offers.</summary>
public sealed class SponsorOfferTests
{
    /// <summary>
    /// Filled by the handler in Offer, in order of arrival: "success" or the error text.
    /// </summary>
    private readonly List<string> _outcomes = [];
    private readonly ScriptedAds _ads = new();

    [Theory]
    [InlineData("horseshoes", "7")]
    [InlineData("Virtual Item", "7")]
    [InlineData("cash_sale_2030_1", null)]
    public void A_reward_is_named_in_the_panel_and_its_film_ends_in_one_success(string reward, string? amount)
    {
        using var run = new GameRun();
        var panel = Offer(run, reward);
        // A null amount marks a reward that is itself a store offer; the panel must then show the
        // currency in that offer instead of the placement's own 7.
        amount ??= UIUtils.VirtualCurrencyAmount(OfferManager.GetStoreOffer(reward)!.FilterAwards<VirtualCurrencyBundleAward>().First());
        Assert.Equal(amount, panel.RewardText.Value);

        panel.WatchToEarnBtn.OnButtonTapped();
        // The second tap must do nothing: one film is shown, and the game stands still at time
        // scale 0.
        panel.WatchToEarnBtn.OnButtonTapped();
        Assert.Equal((1, 0), (_ads.Shown, Clock.TimeScale));
        // Closing without a reward before it means the film was broken off. That is reported, and
        // the button stays on offer.
        VantorelSDK.OnRewardedVideoAdClosed.Raise();
        Assert.Equal(["adbrokenoff"], _outcomes);
        Assert.True(panel.WatchToEarnBtn.Node.ActiveInHierarchy);

        run.Press("OKAY");
        panel.WatchToEarnBtn.OnButtonTapped();
        // The reward comes first and the closing after it. The closing must then add neither a
        // second success nor a broken-off film.
        VantorelSDK.OnRewardedVideoAdRewarded.Raise(new("after-race", reward, 3));
        VantorelSDK.OnRewardedVideoAdClosed.Raise();
        Assert.Equal(["adbrokenoff", "success"], _outcomes);
        Assert.Equal(1, Clock.TimeScale);
        Assert.DoesNotContain(run.TakeProblems(), problem => problem.Contains("Failed to"));
    }

    /// <summary>
    /// Each row spoils one thing: the cap is reached though a film is ready, no film is ready
    /// though there is no cap, or no offer fits the reward though a film could run.
    /// </summary>
    [Theory]
    [InlineData("horseshoes", true, true, "adviewscapped")]
    [InlineData("horseshoes", false, false, "adsunavailable")]
    [InlineData("unknown", false, true, "no offer matching")]
    public void A_film_that_cannot_start_frees_the_game_at_once_and_says_why(string reward, bool isCapped, bool isReady, string reason)
    {
        using var run = new GameRun();
        var panel = Offer(run, reward);
        (_ads.IsCapped, _ads.HasFilm) = (isCapped, isReady);

        panel.WatchToEarnBtn.OnButtonTapped();

        Assert.Equal([reason], _outcomes);
        // No film means no closing event that could set the time going again, so the scale must be
        // 1 right after the tap.
        Assert.Equal((0, 1), (_ads.Shown, Clock.TimeScale));
        Assert.True(panel.ResultContainer.ActiveInHierarchy);
        run.Until(() => GameRun.Offers("OKAY"));
    }

    [Fact]
    public void The_game_goes_on_when_the_panel_is_gone_before_the_film_ends()
    {
        using var run = new GameRun();
        var panel = Offer(run, "horseshoes");
        panel.WatchToEarnBtn.OnButtonTapped();
        // With the panel gone, the closing event must still restart time and unlock input, else
        // the player is left with a frozen game.
        panel.Node.Destroy();
        run.Pass(0.1);
        VantorelSDK.OnRewardedVideoAdClosed.Raise();
        Assert.Equal((1, false), (Clock.TimeScale, UIManager.Instance.IsInputLocked));
    }

    [Fact]
    public void Films_are_on_offer_by_default_and_again_after_a_cap_was_lifted()
    {
        using var run = new GameRun();
        run.Play();
        run.Until(IsAvailable);
        // The game learns of the server's change only later, so the test waits for each state
        // instead of asserting it at once.
        run.Services.Change("ads", "capped");
        run.Until(() => !IsAvailable());
        run.Services.Change("ads", "ready");
        run.Until(IsAvailable);

        static bool IsAvailable() => BkAdManager.Instance.AdsAvailable(BkAdManager.Instance.GetPlacementIdForLocation(LocalAdLocation.PostRaceOnline));
    }

    [Fact]
    public void A_link_that_arrives_during_a_film_waits_for_its_end()
    {
        using var run = new GameRun("player=online");
        run.Play();
        DeepLinkManager.HoldUntil(VantorelSDK.Instance, () => true); // In place of the first screen, which this run never shows.
        var scales = new List<double>();
        // Notes the time scale at the moment the link is followed. A 0 in the list would mean that
        // it was followed during the film.
        DeepLinkManager.RegisterRoute("after-the-film", _ => scales.Add(Clock.TimeScale));
        run.Until(() => VantorelSDK.Instance.RewardedAdReady);
        VantorelSDK.Instance.OpenURL("vantorel://after-the-film");
        // The first link arrives without a film and shows that the route works before the film
        // comes into play.
        run.Until(() => scales.Count == 1);

        // No panel is open here, so the test stops and restarts time itself.
        VantorelSDK.OnRewardedVideoAdClosed += () => BkUtils.SetTimeScale(1);
        BkUtils.SetTimeScale(0);
        VantorelSDK.Instance.ShowRewardedVideoAd("", "");
        run.Until(() => SystemLayer.HasView);
        // Sent while the film's view is open; it may be followed only after Close has set the
        // scale back to 1.
        VantorelSDK.Instance.OpenURL("vantorel://after-the-film");
        World.Find<SponsorView>()!.Close();
        run.Until(() => scales.Count == 2);
        Assert.Equal([1, 1], scales);
    }

    [Fact]
    public void A_faked_film_ends_while_the_game_stands_still_and_brings_its_gift()
    {
        using var run = new GameRun();
        run.Services.Change("fakeFilms", "true");
        Offer(run, "horseshoes").WatchToEarnBtn.OnButtonTapped();
        // The film stops the game's time, so waiting for the gift also shows that the fake film
        // does not count on that time.
        run.Until(() => User.Inbox.GetGiftsBySource(GiftSourceTypes.Adwatch).Count == 1);
        Assert.Equal(["success"], _outcomes);
        // The fake film must not reach the ad service at all.
        Assert.Equal(0, _ads.Shown);
    }

    private AdViewPanel Offer(GameRun run, string reward)
    {
        run.PlayInYard();
        _ads.Reward = reward;
        VantorelSDK.Instance.AdService = _ads;
        VantorelSDK.OnRewardedVideoAdAvailabilityChanged.Raise(true);
        BkAdManager.OnRewardedVideoDone += (success, error) => _outcomes.Add(success ? "success" : error);
        var node = Layouts.Instantiate("Prefabs/Components/Ads/AdViewPanel", UIManager.Instance.LayerScreen);
        var panel = node.GetComponent<AdViewPanel>()!;
        // Comes last, so that the panel finds the scripted reward and has been preceded by the
        // news that films are available.
        panel.Init(isOnline: false);
        return panel;
    }

    private sealed class ScriptedAds : IAdService
    {
        public string Reward { get; set; } = "";
        public bool HasFilm { get; set; } = true;
        public bool IsCapped { get; set; }
        public int Shown { get; private set; }
        public string UserId { get; set; } = "";
        public IReadOnlyDictionary<string, string> RewardedVideoServerParams { get; set; } = new Dictionary<string, string>();

        public bool IsReady(AdTypes type) => HasFilm;
        /// <summary>
        /// The 7 is the amount that the panel's test expects for rewards that are not store offers.
        /// </summary>
        public AdsPlacement GetPlacementInfo(string placementName) => new(placementName, Reward, 7);
        public bool IsPlacementCapped(string placementName) => IsCapped;
        /// <summary>
        /// Only counts; the test decides when and how the film ends.
        /// </summary>
        public void Show(AdTypes type, string? placementName) => Shown++;
        public void Init(string appKey, IAdListener listener) { }
        public void LoadInterstitial() { }
        public void GetOfferwallCredits() { }
        public void ValidateIntegration() { }
        public void SetPaused(bool isPaused) { }
    }
}
