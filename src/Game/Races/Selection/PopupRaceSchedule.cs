using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The schedule popup: a month's races, each with how well it suits the selected horse. A beginner may only pick the recommended one.</summary>
public sealed class PopupRaceSchedule : UIPopupBase
{
    private const string RacesKey = "Races", MonthKey = "Month", LocationKey = "Location", RecommendedKey = "recommendedRace";
    private const double SecondsUntilAdvice = 0.5;

    public static BkEvent<RaceEvent> OnNewRaceSelected = new();

    public Text Title = null!;
    public Text ShortMonth = null!;
    public Template ChooseRaceRowToInstantiate = null!;
    public Node Mount = null!;
    public Node TutorialPane = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Node SpeechBubble = null!;

    private RaceEvent? Recommended => GetScreenParam<RaceEvent>(RecommendedKey);

    /// <summary>Whether the tutorial allows no race but the recommended one, which must be in the list.</summary>
    private bool _isLed;

    public static void Open(List<OfflineRaceEvent> races, uint month, Locations location, RaceEvent? recommended) =>
        PopupLoader.LoadPopup(Popups.Popup_RaceSchedule, new ScreenParams
        {
            [RacesKey] = races,
            [MonthKey] = month,
            [LocationKey] = location,
            [RecommendedKey] = recommended,
            [ScreenParamHelper.POPUP_TRANSITION_OPEN] = PopupTransitionTypes.SLIDE_IN_UP,
            [ScreenParamHelper.POPUP_TRANSITION_CLOSE] = PopupTransitionTypes.SLIDE_OUT_DOWN,
        });

    protected override void PopupStart()
    {
        RaceCardDetails.OnRaceSelected += OnRaceSelected;
        ChooseRaceRow.OnNewRaceChosen += OnNewRaceChosen;
        uint month = GetScreenParam<uint>(MonthKey);
        Title.Value = BkLoc.T("RACESCHEDULE", new BkLocHash("month", UIUtils.LongMonthFromNumber(month)));
        ShortMonth.Value = UIUtils.ShortMonthFromNumber(month);

        var races = GetScreenParam<List<OfflineRaceEvent>>(RacesKey)!.Take(RaceSelect.MostRaces).ToList();
        foreach (var race in races)
        {
            var row = ChooseRaceRowToInstantiate.Instantiate<ChooseRaceRow>(Mount);
            row.SetData(race, GetScreenParam<Locations>(LocationKey));
            if (IsRecommended(race)) row.SetIsRecommended();
        }

        TutorialPane.SetActive(false);
        _isLed = !TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.RaceSelectScreenIntro) && races.Exists(IsRecommended);
        if (!_isLed) return;
        CloseButton?.SetActive(false);
        CallAfterUnscaled(SecondsUntilAdvice, () =>
        {
            Say("tut_v3_choose_race_screen_intro");
            AudioManager.Instance?.PlayChatMessage();
        });
    }

    public void OnNewRaceChosen(RaceEvent race)
    {
        if (_isLed && !IsRecommended(race))
        {
            Say("tut_v3_choose_matching_race");
            AudioManager.Instance?.PlayErrorSmall();
            return;
        }
        if (_isLed)
        {
            TutorialManager.Complete(TutorialSteps.V3.RaceSelectScreenIntro);
            TutorialStepReporter.ReportTutorialStepCompleted(TutorialVersion.V3, TutorialSteps.V3.RaceSelectScreenIntro);
        }
        OnNewRaceSelected.Raise(race);
        ClosePopup();
    }

    public void OnRaceSelected(RaceEvent race)
    {
        RaceCardDetails.OnRaceSelected -= OnRaceSelected;
        ClosePopup();
    }

    private bool IsRecommended(RaceEvent race) => ReferenceEquals(race, Recommended);

    private void Say(LocalizationKey key)
    {
        TutorialPane.SetActive(true);
        Dialoguer.ReadOneLine(BkLoc.T(key));
        BkUtils.PunchScale(SpeechBubble);
    }
}
