using Klavern.Engine;
using Klavern.Scheduling;
using static Klavern.KLVVideoClip;

namespace Klavern;

/// <summary>The TV set: the featured race, and over it one clip page after the other.</summary>
public sealed partial class TvHomeScreen
{
    private const double TimerDelay = 3, TimerSeconds = 10;

    public Template PagingDot = null!;
    public Node VideoPager = null!;
    public Node VideoList = null!;
    public Template KLVVideoClipTemplate = null!;
    public Image Timer = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Graphic WaitForTransitionCover = null!;

    private readonly List<KLVVideoClip> _pages = [];
    private int _currentPageIndex;
    private Tween? _pageTimer;

    private static FrontEndRaceSimInterface Tv => FrontEndRaceSimInterface.Instance;

    private static IEnumerable<Lobby> LobbiesToCome => OnlineState.CurrentSeason?.Lobbies.Where(lobby => lobby.RaceTime >= BkDateTime.Now) ?? [];
    private static Lobby? NextRace => LobbiesToCome.FirstOrDefault(lobby => lobby.IsActive);
    private static Lobby? NextBigRace => LobbiesToCome.FirstOrDefault(lobby => lobby.RequiresTicket);

    private void SetupTvSet()
    {
        OfferSeasonSummary();
        RefreshSegments();
        Tv.StayOnAir();
        OnlineRaceRow.OnRaceRowExpiration += OnRaceGoneOff;
        SetupClipList();
    }

    private void RefreshSegments()
    {
        PopulateLastSeasonSegment();
        PopulateNextRaceSegment();
        PopulateNextBigRaceSegment();
    }

    /// <summary>A dot for each page. The hub itself shows none: its timer says enough.</summary>
    public void SetUpPageDots()
    {
        BkUtils.DeleteChildren(VideoPager);
        foreach (var _ in VideoList.Children) PagingDot.Instantiate(VideoPager);
    }

    private static void OfferSeasonSummary()
    {
        if (!User.Profile.IsEnteringNewSeason) return;
        if (User.Profile.LastParticipatedSeason is { } log) PopupSeasonRollover.Open(log);
        User.Profile.ClearNewSeasonFlag();
    }

    private void PopulateLastSeasonSegment()
    {
        if (OnlineState.LastSeason is not { TopLeaderboard: [var champion, ..] } season) return;
        AddClip().SetData("", ClipType.LAST_SEASON, champion.Name);
        Logger.Info("PopulateLastSeasonSegment()");
        Logger.Info("Season started: " + season.SeasonStart);
        Logger.Info("Season ended: " + season.SeasonEnd);
        Logger.Info("Season number: " + season.SeasonNumber.ToDigits());
    }

    private void PopulateNextRaceSegment()
    {
        if (NextRace is not { } next) return;
        var page = AddClip();
        page.SetData("", ClipType.NEXT_RACE, "");
        page.SetUpcomingRace(next, forceOpen: false);
        Logger.Info("PopulateNextRaceSegment()");
        Logger.Info("Next Race starting in " + StartsIn(next));
    }

    private void PopulateNextBigRaceSegment()
    {
        if (NextBigRace is not { } next) return;
        var page = AddClip();
        page.SetData("", ClipType.NEXT_BIG_RACE, "");
        page.SetUpcomingBigRace(next, forceOpen: false);
        Logger.Info("Next BIG RACE starting in " + StartsIn(next));
        Logger.Info("PopulateNextBigRaceSegment()");
    }

    private static string StartsIn(Lobby lobby) => Countdown.Short("startsInTime", lobby.TimeUntilRace.TotalSeconds);

    private void OnRaceGoneOff(Lobby lobby, RaceEvent race) => RefreshCaption();

    /// <summary>Updates the races on the current page: races open and go off while the hub stays on air.</summary>
    private void RefreshCaption() => _pages.ElementAtOrDefault(_currentPageIndex)?.RefreshRace(NextRace, NextBigRace);

    private KLVVideoClip AddClip()
    {
        _pages.Add(KLVVideoClipTemplate.Instantiate<KLVVideoClip>(VideoList));
        return _pages[^1];
    }

    private void SetupClipList()
    {
        WaitForTransitionCover.AlphaTo(0, 1);
        if (_pages.Count == 0)
        {
            Timer.Node.Parent!.SetActive(false);
            Dialoguer.ReadOneLine(BkLoc.T("zavor-segment-replay"));
            return;
        }
        try { ChangePage(0); }
        catch (Exception e) { Logger.Exception(e, "Failed to setup clip list"); }
    }

    private void NextPage()
    {
        OnPageChangeStart();
        ChangePage((_currentPageIndex + 1) % _pages.Count);
    }

    /// <summary>Hides the content of the pages that wait, so that none shows it before its captions.</summary>
    private void OnPageChangeStart()
    {
        if (Node.ActiveInHierarchy) AudioManager.Instance?.PlayTightWhoosh();
        foreach (var page in _pages.Where(page => page != _pages[_currentPageIndex])) page.SetOffState();
    }

    private void ChangePage(int index)
    {
        _currentPageIndex = index;
        foreach (var page in _pages) page.Node.SetActive(page == _pages[index]);
        RefreshCaption();
        StartNewClip(_pages[index]);
        if (Node.ActiveInHierarchy) Dialoguer.ReadOneLine(_pages[index].GetAnnouncerDialog());
    }

    private void StartNewClip(KLVVideoClip page)
    {
        StartTimer();
        page.ResetAnimation();
    }

    private void StartTimer()
    {
        _pageTimer?.Kill();
        Timer.FillAmount = 0;
        _pageTimer = Timer.FillTo(1, TimerSeconds).After(TimerDelay).Ease(Ease.Linear).OnEnd(NextPage);
    }
}
