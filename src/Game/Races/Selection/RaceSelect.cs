using Klavern.Engine;
using Klavern.Scheduling;
using static Klavern.TutorialSteps;

namespace Klavern;

/// <summary>The race selection screen: a card for each of this month's races, opened at the selected horse's best chance.</summary>
public sealed class RaceSelect : UIScreenBase
{
    private const string RaceKey = "race_config";
    private const int CardsForBeginners = 3;
    private const float UpperStartY = 500, LowerRestY = 457;

    /// <summary>The height of the presenter's speech bubble: between the horse and the card, in place of the heading.</summary>
    private const float SpeechY = 298;
    private const double SlideSeconds = 0.35, SecondsUntilPageTurn = 0.1;

    public Graphic BackgroundImage = null!;
    public Template RaceCardTemplate = null!;
    public Node RaceCardMount = null!;
    public Carousel ScrollSnap = null!;
    public CanvasGroup RaceSelectGroup = null!;
    public CanvasGroup GoToTrackWaitingContainer = null!;
    public CanvasGroup GoToTrackWaitingBacking = null!;
    public Node UpperContainer = null!;
    public Node LowerContainer = null!;
    public Node HorseCardMount = null!;
    public Template HorseCardFull = null!;
    public Node Heading = null!;
    public Text MonthLabel = null!;
    public Ticker MyTicker = null!;
    public Node ShowAllButton = null!;
    public Node NoRaces = null!;
    public PageDots Pager = null!;
    public Template PageDot = null!;

    private readonly List<RaceCardDetails> _cards = [];
    private Horse _myHorse = null!;
    private OfflineRaceEvent? _recommendedRace;
    private int _recommendedIndex;
    private bool _spamBlockEnabled;

    /// <summary>How many of a month's races the player is shown: a beginner gets few.</summary>
    internal static int MostRaces => IsOpen(TutorialVersion.V3, V3.RaceSelectScreenIntro) ? CardsForBeginners : int.MaxValue;

    private static bool IsFirstRace => IsOpen(TutorialVersion.V3, V3.EnteredFirstRace) || IsOpen(TutorialVersion.V2, V2.GoToTrack);

    public static void Open(RaceEvent? race = null) => UIManager.Instance.LoadScreen(Screens.Screen_RaceSelect, new ScreenParams { [RaceKey] = race });

    protected override void OnCreate()
    {
        RaceCardDetails.OnRaceSelected += GoToRace;
        PopupRaceSchedule.OnNewRaceSelected += UpdateRace;
        UIManager.OnScreenLoad += OnLeaving;
        BkUtils.SetAlpha(BackgroundImage, 0);
        RaceSelectGroup.Alpha = 0;
        BkUtils.SetLocalPosY(UpperContainer, UpperStartY);
        HideWaitingContainer();
    }

    protected override void ScreenStart()
    {
        MyTicker.NewTickerNotification(new LocalizationKey("PICKARACE"));
        _myHorse = User.CurrentHorse!;
        MonthLabel.Value = UIUtils.ShortMonthFromNumber((uint)User.Game.Month);
        _recommendedRace = ScheduleHelper.GetRecommendedRace(_myHorse);
        PlayIntro();
        ShowHorse();
        DealCards();
        if (IsFirstRace && _cards.Count > 0) LeadToFirstRace();
        CallAfterUnscaled(SecondsUntilPageTurn, () => ScrollSnap.GoToPage(_recommendedIndex, animated: false));
    }

    /// <summary>Turns to the card of a race.</summary>
    public void UpdateRace(RaceEvent race)
    {
        if (_cards.FindIndex(card => card.MyRace.ID == race.ID) is >= 0 and var page) ScrollSnap.GoToPage(page);
    }

    /// <summary>
    /// Enters the race of the card in front. A tap on a neighbouring card, whose edge is in view, only brings that to the front: nobody enters a race unread.
    /// </summary>
    public void GoToRace(RaceEvent race)
    {
        if (_cards[ScrollSnap.CurrentPage].MyRace.ID != race.ID)
        {
            if (ScrollSnap.CanSwipe) UpdateRace(race);
            return;
        }
        TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V2, V2.GoToTrack);
        if (_spamBlockEnabled) return;
        _spamBlockEnabled = true;
        PopupLoader.KillTutorialPopup();
        GoToTrackWaitingContainer.Node.SetActive(true);
        GoToTrackWaitingContainer.AlphaTo(1, 0.35);
        GoToTrackWaitingBacking.AlphaTo(0.5f, 0.75);
        RaceLoader.TryRaceLoad(race as OfflineRaceEvent, User.CurrentHorse!, CompleteLesson, HideWaitingContainer, loadedFromLiveEvent: false);
    }

    /// <summary>Completes the tutorial's step of the first race. Only called when the horse may run: a race that was refused has taught nothing.</summary>
    private static void CompleteLesson()
    {
        if (IsOpen(TutorialVersion.V3, V3.EnteredFirstRace)) TutorialManager.CompleteAndReport(V3.EnteredFirstRace, reportToServerImmediately: true);
    }

    public void HideWaitingContainer()
    {
        if (!IsAlive) return;
        _spamBlockEnabled = false;
        foreach (var group in (CanvasGroup[])[GoToTrackWaitingContainer, GoToTrackWaitingBacking])
        {
            group.Node.KillTweens();
            group.Alpha = 0;
        }
        GoToTrackWaitingContainer.Node.SetActive(false);
    }

    /// <summary>Called by the layout.</summary>
    public void OnShowAll()
    {
        if (ScheduleHelper.GetQualifiedRaces(_myHorse) is [var first, ..] races)
            PopupRaceSchedule.Open([.. races], (uint)User.Game.Month, first.Location, _recommendedRace);
    }

    /// <summary>Called by the layout.</summary>
    public void OnRaceScrollSelected()
    {
        ScrollSnap.CurrentPageNode?.SetAsLastSibling();
        Logger.Debug("CURRENT SCROLL PAGE IS: " + (ScrollSnap.CurrentPage + 1).ToDigits());
    }

    public void UpdateScreenData() => UIManager.Instance.RaiseScreenRefreshAsLoad(this);

    private void PlayIntro()
    {
        UpperContainer.MoveYTo(0, SlideSeconds).After(0.3);
        LowerContainer.MoveYTo(LowerRestY, SlideSeconds).After(0.5);
        BackgroundImage.AlphaTo(1, 1).After(0.2);
        RaceSelectGroup.AlphaTo(1, 1).After(0.5);
    }

    private void ShowHorse()
    {
        var card = HorseCardFull.Instantiate<HorseCardFull>(HorseCardMount);
        card.SetData(_myHorse);
        card.ShowPotentialAndAge(false);
        card.ShowHorseAttributes(false);
    }

    private void DealCards()
    {
        foreach (var race in ScheduleHelper.GetQualifiedRaces(_myHorse).Take(MostRaces))
        {
            var card = RaceCardTemplate.Instantiate(RaceCardMount).GetComponentInChildren<RaceCardDetails>()!;
            card.SetData(race, race.Location, isCurrentMonth: true);
            if (ReferenceEquals(race, _recommendedRace))
            {
                card.SetIsRecommended();
                _recommendedIndex = _cards.Count;
            }
            _cards.Add(card);
            PageDot.Instantiate(Pager.Node);
        }
        Pager.Rebuild();
        NoRaces.SetActive(_cards.Count == 0);
        ShowAllButton.SetActive(_cards.Count > 0);
    }

    /// <summary>Lets a beginner enter only the race of the card in front, also where none is recommended.</summary>
    private void LeadToFirstRace()
    {
        _cards[_recommendedIndex].SetIsTutorialButton();
        ScrollSnap.CanSwipe = false;
        ShowAllButton.SetActive(false);
        Heading.SetActive(false);
        if (TutorialManager.Version == TutorialVersion.V3)
        {
            TutorialManager.CompleteAndReport(V3.RaceSelectScreenIntro);
            PointAtTrack("tut_v3_start_first_race");
        }
        else TutorialManager.WaitForTransitionComplete(() =>
        {
            if (!IsAlive) return;
            TutorialManager.Complete(V2.GoToTrack);
            PointAtTrack("tut_intro_competition_intro");
        }, this);
    }

    private void PointAtTrack(LocalizationKey speech)
    {
        if (TutorialManager.GetTutorialTarget(TutorialTarget.TargetType.GO_TO_TRACK_BUTTON, Node) is { } button)
            UIManager.Instance.LockRectTransform(button, showArrows: true);
        PopupLoader.ShowTutorialPopup(speech, useScrim: false, yOffset: SpeechY);
    }

    private void OnLeaving(Screens next, Screens current) => PopupLoader.KillTutorialPopup();

    private static bool IsOpen(TutorialVersion version, string step) => !TutorialManager.IsComplete(version, step);
}
