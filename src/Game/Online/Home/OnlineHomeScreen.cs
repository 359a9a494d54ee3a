using Klavern.Engine;
using Klavern.Model.Online;
using Klavern.Online;

namespace Klavern;

/// <summary>The online home screen: the season, its races and its leaderboard. It never asks the server; it redraws when the model has news.</summary>
public sealed partial class OnlineHomeScreen : UIScreenBase
{
    public CanvasGroup LastSeasonArea = null!;
    public Node CurrentSeasonArea = null!;
    public Text LastSeasonLabel = null!;
    /// <summary>The running season's bar, which leads back from the last season to this one.</summary>
    public CurrentSeasonStatusBar LastSeasonStatusBar = null!;
    public Text EarningsLabel = null!;
    public Text RankingLabel = null!;
    public Text LevelLabel = null!;
    public Node TicketContainer = null!;
    public Text TicketLabel = null!;
    public Toggle RaceToggle = null!;
    public Toggle LeaderboardToggle = null!;
    public Node RaceListPane = null!;
    public Node LeaderboardPane = null!;

    /// <summary>Whether a stable of the last season's board was looked at: the way back leads to that board.</summary>
    private static bool _returnsToLastSeason;

    private bool _refreshedRaceList, _isShowingLastSeason, _hasAnnouncedSeasonEnd;

    /// <summary>Whether the screen opens on the leaderboard, as it does when that tab was chosen last.</summary>
    public static bool ShowLeaderboardOnLoad { get; private set; }

    // Either is empty while the server has not described it.
    private static SeasonState CurrentSeason => OnlineState.GetSeason(TimeKeeper.GetPeriodNumber());
    private static SeasonState LastSeason => OnlineState.GetSeason(TimeKeeper.GetPeriodNumber() - 1);

    public static void Open() => UIUtils.ReturnToOnlineHome();

    protected override void ScreenStart()
    {
        if (CurrentSeason.SeasonEnd is { } end) NotificationManager.CreateSeasonNotifications(end);
        UIManager.Instance.ForcePreviousScreen(Screens.Screen_ZAVORHome, Screens.Screen_OnlineHome);
        ServerCache.PublishServerCache(forceNotifyAllHunks: false);

        OnlineRaceRow.OnNewRaceChosen += HandleOnRaceSelected;
        OnlineRaceRow.OnRejoinChosen += HandleOnRejoinRaceSelected;
        OnlineRaceRow.OnRaceRowExpiration += HandleOnRaceRowExpired;
        HasOneSecondTickTimer = true;
        (ShowLeaderboardOnLoad ? LeaderboardToggle : RaceToggle).SetSilently(true);
        ShowChosenTab();

        LastSeasonArea.Node.SetActive(false);
        CurrentSeasonArea.SetActive(true);
        ShowSeasonNames();
        PopulateLastSeasonSummary();
        RefreshLeaderboard(isLastSeason: false);
        if (string.IsNullOrEmpty(User.Profile.UserName))
        {
            PopupOnlineProfile.Open();
            PopupLoader.ShowTutorialPopup("online_first_time_info");
        }

        OnlineState.OnSeasonRollover += OnSeasonRollover;
        OnlineState.OnRefreshFailed += ReleaseInput;
        OnlineState.OnGlobalSeasonStateUpdate += OnGlobalSeasonStateUpdate;
        OnlineState.OnLeaderboardSeasonStateUpdate += OnLeaderboardSeasonStateUpdate;
        OnlineLeaderboardRow.OnRowSelected += OnRowSelected;
        if (_returnsToLastSeason) OnLastSeasonTapped();
        _returnsToLastSeason = false;
    }

    public void OnRaceListToggle(bool isOn)
    {
        if (isOn) ShowChosenTab();
    }

    public void OnLeaderboardToggle(bool isOn)
    {
        if (!isOn) return;
        AudioManager.Instance?.PlayTickSound();
        ShowChosenTab();
    }

    public void OnLastSeasonTapped()
    {
        _isShowingLastSeason = true;
        PopulateLastSeasonSummary();
        FadeInLastSeason();
        LeaderboardToggle.IsOn = true;
        RaceToggle.Node.SetActive(false);
        RefreshLeaderboard(isLastSeason: true);
    }

    public void OnCurrentSeasonTapped()
    {
        _isShowingLastSeason = false;
        FadeOutLastSeason();
        RaceToggle.Node.SetActive(true);
        RaceToggle.IsOn = true;
        RefreshLeaderboard(isLastSeason: false);
    }

    public override bool GoBackWithin()
    {
        if (!_isShowingLastSeason) return false;
        OnCurrentSeasonTapped();
        return true;
    }

    public void OnPlayerProfileSelected() => PopupOnlineProfile.Open();

    public void JumpToStable() => UIUtils.ReturnToMainMenu();

    private void ShowChosenTab()
    {
        ShowLeaderboardOnLoad = LeaderboardToggle.IsOn;
        RaceListPane.SetActive(RaceToggle.IsOn);
        LeaderboardPane.SetActive(LeaderboardToggle.IsOn);
        if (!RaceToggle.IsOn || _refreshedRaceList) return;
        _refreshedRaceList = true;
        RefreshRaceList();
    }

    private void ShowSeasonNames()
    {
        LastSeasonStatusBar.Initialize(CurrentSeason);
        LastSeasonLabel.Value = SeasonTexts.Name(LastSeason.SeasonNumber);
    }

    private void PopulateLastSeasonSummary()
    {
        if (User.Profile.LastParticipatedSeason is not { } log || log.SeasonNumber != LastSeason.SeasonNumber)
        {
            SetEmptyLastSeasonData();
            return;
        }
        EarningsLabel.Value = log.Winnings.ToGrouped();
        RankingLabel.Value = log.Rank.ToGrouped();
        if (SeasonTexts.Progression(log) is { } progression) LevelLabel.Value = progression;
        TicketContainer.SetActive(User.Profile.IsGIQualified);
        TicketLabel.Value = SeasonTexts.Name(CurrentSeason.SeasonNumber).ToUpper();
    }

    private void SetEmptyLastSeasonData()
    {
        EarningsLabel.Value = RankingLabel.Value = LevelLabel.Value = "--";
        TicketContainer.SetActive(false);
    }

    private void FadeInLastSeason()
    {
        LastSeasonArea.Node.SetActive(true);
        LastSeasonArea.Node.KillTweens();
        LastSeasonArea.Alpha = 0;
        LastSeasonArea.AlphaTo(1, 0.33).Ease(Ease.InSine);
    }

    private void FadeOutLastSeason()
    {
        LastSeasonArea.Node.KillTweens();
        LastSeasonArea.AlphaTo(0, 0.66).Ease(Ease.OutSine).OnEnd(() => LastSeasonArea.Node.SetActive(false));
    }

    private void OnGlobalSeasonStateUpdate()
    {
        RefreshRaceList();
        ShowSeasonNames();
    }

    /// <summary>Locks the screen until the new season's leaderboard is there, or asking for it has failed.</summary>
    private void OnSeasonRollover() => UIManager.Instance.SetNetworkInputLock(true, "resyncing");

    private void ReleaseInput() => UIManager.Instance.SetNetworkInputLock(false);

    private void OnLeaderboardSeasonStateUpdate()
    {
        if (User.Profile.IsEnteringNewSeason && !_hasAnnouncedSeasonEnd)
        {
            _hasAnnouncedSeasonEnd = true;
            PopupLoader.LoadGenericPop("seasonIsEndingTitle", "seasonIsEndingBody", new PopupButtonData("CLAIMBUTTON", FadeToTvHub), hideCloseButton: true);
        }
        ReleaseInput();
        RefreshLeaderboard(_isShowingLastSeason);
    }

    /// <summary>Leads to the TV hub, which sums the season up.</summary>
    private static void FadeToTvHub() => BkCameraFade.DoFadeOut(0.45f, () =>
    {
        UIUtils.ReturnToZAVOR();
        BkCameraFade.DoFadeIn(0.15f, aboveUI: true);
    }, aboveUI: true);
}
