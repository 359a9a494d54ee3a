/*
 * Plays the ad network against a local server. Init stores the listener and starts a loop that
 * resends unanswered reward notices and fetches the supply, which decides what is ready, capped or
 * failing. Show takes the single showing slot and, in a posted step, either opens a view or
 * reports an error; closing the view frees the slot. A film that runs to its end stores its reward
 * notice before sending it, and only the server's answer removes it. Init has to come first,
 * because Refresh does nothing without a listener.
 */
using System.Security.Cryptography;
using System.Text;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The ad service's stand-in, with one invented sponsor. The local server says what is on offer and takes the reward notices.</summary>
public sealed class LocalAdService : Component, IAdService
{
    private const string NoticesPreference = "local.ads.notices", CreditsPreference = "local.ads.credits";
    private const double SecondsBetweenLooks = 60;
    private const int OfferCredits = 10;

    private sealed record Supply(bool IsReady, bool IsCapped, bool Fails, AdsPlacement[] Placements);
    /// <summary>
    /// Send finds the notice to remove by comparing values, since the stored ones are loaded anew;
    /// EventId keeps two rewards for the same placement apart.
    /// </summary>
    private sealed record RewardNotice(string Player, string Placement, string RewardName, string EventId);

    /// <summary>
    /// Starts as not ready, so the first answer that offers something counts as a change and is
    /// reported.
    /// </summary>
    private Supply _supply = new(false, false, false, []);
    private IAdListener? _listener;
    private string _appKey = "";
    /// <summary>
    /// _isShowing makes IsReady false for each type, and the film clock asks for _isPaused on every
    /// frame.
    /// </summary>
    private bool _hasInterstitial, _isShowing, _isPaused;

    // The player reads their descriptions.
    private static AdsError NoAds => new(1, TextSource.Get("sponsor_error_none"));
    private static AdsError PlaybackFailed => new(2, TextSource.Get("sponsor_error_playback"));
    private static AdsError Capped => new(3, TextSource.Get("sponsor_error_capped"));

    public string UserId
    {
        get;
        set
        {
            field = value;
            // A new id may have another supply. Before Init this does nothing, so the id can be
            // set first.
            Refresh();
        }
    } = "";

    public IReadOnlyDictionary<string, string> RewardedVideoServerParams { get; set; } = new Dictionary<string, string>();

    public void Init(string appKey, IAdListener listener)
    {
        (_appKey, _listener) = (appKey, listener);
        // Started only after the listener is set, or the first Refresh would return at once and
        // the next come 60 seconds later.
        StartRoutine(WatchSupply());
    }

    /// <summary>
    /// A card must have been loaded, while films and offers go by the supply alone. A cap does not
    /// count here: Show answers it with an error.
    /// </summary>
    public bool IsReady(AdTypes type) => !_isShowing && (type == AdTypes.Interstitial ? _hasInterstitial : _supply.IsReady);
    public AdsPlacement? GetPlacementInfo(string placementName) => Array.Find(_supply.Placements, placement => placement.PlacementName == placementName);
    public bool IsPlacementCapped(string placementName) => _supply.IsCapped;
    public void SetPaused(bool isPaused) => _isPaused = isPaused;
    /// <summary>
    /// Adding 0 changes nothing, but reports the stored total.
    /// </summary>
    public void GetOfferwallCredits() => MainThread.Post(() => Credit(0));

    public void ValidateIntegration() =>
        EngineLog.Information(
            $"Ads: key {(_appKey.Length > 0 ? "set" : "missing")}, player {(UserId.Length > 0 ? "set" : "missing")}, {_supply.Placements.Length} placements");

    public void LoadInterstitial() => MainThread.Post(() =>
    {
        // Judged by the last supply fetched; no request goes out.
        _hasInterstitial = _supply.IsReady;
        if (_hasInterstitial) _listener?.OnAdNotice(AdTypes.Interstitial, AdNotice.Loaded);
        else _listener?.OnAdLoadFailed(AdTypes.Interstitial, NoAds);
    });

    /// <summary>The first notice comes on a later frame, when the caller has heard that there is something to show.</summary>
    public void Show(AdTypes type, string? placementName)
    {
        // Set before the posted step, so that a second request in between finds nothing ready.
        _isShowing = true;
        MainThread.Post(() =>
        {
            // An unknown or missing name falls back to the first placement on offer.
            var placement = GetPlacementInfo(placementName ?? "") ?? _supply.Placements.FirstOrDefault();
            // The first cause wins: a failing supply, then no placement, then the cap, which stops
            // only films. With a cap and one placement, a film gives error 3 while a card opens.
            var error = _supply.Fails ? PlaybackFailed : placement == null ? NoAds : _supply.IsCapped && type == AdTypes.RewardedVideo ? Capped : null;
            if (error == null) Open(type, placement!);
            else
            {
                // Freed before the listener hears of it, so a handler that asks IsReady is not
                // told that something is still showing.
                _isShowing = false;
                ReportFilms();
                _listener?.OnAdShowFailed(type, error);
            }
        });
    }

    /// <summary>Sends the reward notices that have not arrived yet, and asks what is on offer.</summary>
    public void Refresh()
    {
        if (_listener == null) return;
        foreach (var notice in PartnerCall.Load<RewardNotice>(NoticesPreference)) Send(notice);
        AskForSupply();
    }

    private IEnumerator<Wait?> WatchSupply()
    {
        while (true)
        {
            Refresh();
            yield return Wait.RealSeconds(SecondsBetweenLooks);
        }
    }

    private void AskForSupply() => PartnerCall.Post("/ads/supply", new { player = UserId }, response =>
    {
        var before = _supply;
        // An unreadable answer keeps the old placements and cap, but offers nothing until a later
        // one succeeds.
        _supply = PartnerCall.Read<Supply>(response) ?? before with { IsReady = false };
        if (_supply.IsReady != before.IsReady) _listener!.OnAdAvailability(AdTypes.Offerwall, _supply.IsReady);
        // Films depend on the cap too, so a change of the cap alone is reported for them and not
        // for the offers.
        if ((_supply.IsReady, _supply.IsCapped) != (before.IsReady, before.IsCapped)) ReportFilms();
    });

    private void ReportFilms() => _listener!.OnAdAvailability(AdTypes.RewardedVideo, _supply is { IsReady: true, IsCapped: false });

    private void Open(AdTypes type, AdsPlacement placement)
    {
        SystemView view = type switch
        {
            AdTypes.RewardedVideo => OpenFilm(() => Tell(AdNotice.Clicked), () =>
            {
                Tell(AdNotice.Ended);
                // Stored before the listener hears of the reward, so a failing handler cannot lose
                // it.
                Pay(placement);
                Tell(AdNotice.Rewarded);
            }),
            AdTypes.Interstitial => SponsorView.Open("Interstitial", () => Tell(AdNotice.Clicked)),
            _ => SponsorView.Open("Offerwall", () => OpenFilm(() => { }, () => Credit(OfferCredits))),
        };
        view.Closed += () =>
        {
            _isShowing = false;
            ReportFilms();
            Tell(AdNotice.Closed);
        };
        // A loaded card serves once; the next one needs another LoadInterstitial.
        if (type == AdTypes.Interstitial) _hasInterstitial = false;
        Tell(AdNotice.Opened);
        Tell(type == AdTypes.RewardedVideo ? AdNotice.Started : AdNotice.ShowSucceeded);

        void Tell(AdNotice notice) => _listener?.OnAdNotice(type, notice, placement);
    }

    private SponsorView OpenFilm(Action onClicked, Action onEnded)
    {
        var view = SponsorView.Open("SponsorFilm", onClicked);
        view.Node.GetComponent<FilmClock>()!.Run(() => _isPaused, onEnded);
        return view;
    }

    private void Credit(int credits)
    {
        // With 30 stored, a credit of 10 reports credits 10 and totalCredits 40.
        int total = Preferences.GetInt(CreditsPreference) + credits;
        Preferences.SetInt(CreditsPreference, total);
        _listener?.OnOfferwallCredited(new Dictionary<string, object?> { ["credits"] = credits, ["totalCredits"] = total });
    }

    /// <summary>The notice is kept until the server has answered it, so a watched film pays also after a failure or a kill.</summary>
    private void Pay(AdsPlacement placement)
    {
        var notice = new RewardNotice(UserId, placement.PlacementName, placement.RewardName, Guid.NewGuid().ToString("N"));
        // Stored and saved before sending. The notice keeps the player's id of this moment, so a
        // resend after a change of account still names who watched.
        PartnerCall.Store(NoticesPreference, [.. PartnerCall.Load<RewardNotice>(NoticesPreference), notice]);
        Preferences.Save();
        Send(notice);
    }

    private void Send(RewardNotice notice)
    {
        // The order of the fields and the line breaks between them are part of what is signed, so
        // changing either changes the signature.
        byte[] signed = Encoding.UTF8.GetBytes(string.Join('\n', notice.Player, notice.Placement, notice.RewardName, notice.EventId));
        string signature = Convert.ToHexStringLower(HMACSHA256.HashData(Encoding.UTF8.GetBytes(_appKey), signed));
        var body = new { notice.Player, notice.Placement, notice.RewardName, notice.EventId, signature, parameters = RewardedVideoServerParams };
        PartnerCall.Post("/ads/reward", body, response =>
        {
            // No answer, or a status of 500 and above, keeps the notice for the next Refresh.
            // Anything lower settles it, a refusal such as 400 included.
            if (response is not { Status: < 500 }) return;
            PartnerCall.Store(NoticesPreference, PartnerCall.Load<RewardNotice>(NoticesPreference).FindAll(waiting => waiting != notice));
            // The reward may have changed the cap or the offers, so the supply is fetched again
            // without waiting for the loop.
            AskForSupply();
        });
    }
}
