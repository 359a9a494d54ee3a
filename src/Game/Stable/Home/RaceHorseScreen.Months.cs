using System.Numerics;
using Klavern.Configuration;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The next month: a cover while the server works, then the old page of the calendar tears off and falls.
/// </summary>
public sealed partial class RaceHorseScreen
{
    public Text WeekLabel = null!;
    public Text DooberWeekLabel = null!;
    public Text? YearLabel;
    public UiRect Calendar = null!;
    /// <summary>The page that tears off. It rests on the calendar, at its own origin.</summary>
    public Graphic CalendarDoober = null!;
    public AnimatedButton AdvanceTimeButton = null!;
    public Node TimeAdvanceCover = null!;
    public Graphic TimeAdvanceScrim = null!;
    public float TimeAdvanceScrimAlpha = 0.66f;

    private bool _firstRun = true;
    private float _calendarHeight;

    private void ShowCurrentMonth()
    {
        ShowMonthName();
        DooberWeekLabel.Value = WeekLabel.Value;
        TimeAdvanceCover.SetActive(false);
        AdvanceTimeButton.Usable = true;
        _firstRun = false;
    }

    /// <summary>Called by the layout.</summary>
    public void OnAdvanceMonth()
    {
        _hasShownOutOfEnergyPopup = false;
        PopupLoader.KillTutorialPopup();
        if (User.Stable.HasLeaseConflicts())
        {
            StableSlotPurchaseInterventionPopup.Open();
            return;
        }
        if (User.Game.MonthsPlayed == 2 && ShouldRaceFirst())
        {
            Refuse("dont-advance-yet");
            return;
        }
        ActionHelper.ConsumeActions(ActionTypes.AdvanceMonthAction, AskForNextMonth, ActionPurchaseInterventionPopup.Open);
    }

    public void OnAdvanceSuccess()
    {
        if (IsAlive) FadeOutTimeAdvanceScrim();
    }

    /// <summary>Reminds the player of breeding when a year begins without a foal.</summary>
    public void BreedingHelperCheck()
    {
        if (!TutorialManager.IsMyTutorialDone() || User.Stable.Foals.Count > 0 || User.Game.Month != 0) return;
        BreedingSlide.OpenSlideButton();
        UIManager.Instance.StartRoutine(RemindOfBreeding());
    }

    /// <summary>Waits for the end of the month's notices: each of them builds the home anew, and would call the player back from the studs.</summary>
    private static IEnumerator<Wait?> RemindOfBreeding()
    {
        yield return Wait.Until(() => !PopupLoader.AnyPopupsShown);
        if (World.FindAll<RaceHorseScreen>().LastOrDefault() is { } home)
            PopupLoader.ShowBreedingInfoPopup("breeding-reminder-yearly", "OKAY", home.OnBreedingButtonClicked);
    }

    /// <summary>Without the way to the next month the calendar ends below the month's name, where the page that tears off does.</summary>
    private void ShowWayToNextMonth(bool isOpen)
    {
        AdvanceTimeButton.Node.SetActive(isOpen);
        if (_calendarHeight == 0) _calendarHeight = Calendar.Height;
        Calendar.Size = Calendar.Size with { Y = isOpen ? _calendarHeight : CalendarDoober.Node.Parent!.Rect!.Height };
    }

    private void AskForNextMonth()
    {
        AdvanceTimeButton.Usable = false;
        TimeAdvanceCover.LocalPosition = Vector3.Zero;
        BkUtils.SetAlpha(TimeAdvanceScrim, TimeAdvanceScrimAlpha);
        TimeAdvanceCover.SetActive(true);
        LightNextStep();
        Game.AdvanceMonth(OnAdvanceSuccess);
    }

    private void FadeOutTimeAdvanceScrim() => TimeAdvanceScrim.AlphaTo(0, 0.1).After(0.2).Ease(Ease.OutSine).OnEnd(AnimateHorseOff);

    private void AnimateHorseOff()
    {
        TimeAdvanceCover.MoveXTo(UIManager.Instance.GetCanvasWidth() / 2, 0.1).Ease(Ease.InSine).OnEnd(FinishTimeAdvance);
        ShowMonthName();
        AnimateCalendarDoober();
        UpdateScreenData();
    }

    private void FinishTimeAdvance()
    {
        TimeAdvanceCover.SetActive(false);
        LightNextStep();
        AdvanceTimeButton.Usable = true;
    }

    private void AnimateCalendarDoober()
    {
        var page = CalendarDoober.Node;
        page.KillTweens();
        BkUtils.SetLocalPosY(page, 0);
        page.LocalRotation = Quaternion.Identity;
        page.RotateTo(new Vector3(0, 0, -66), 0.25).After(0.2).Ease(Ease.InOutSine);
        page.MoveTo(new Vector3(page.LocalPosition.X - 100, -250, 0), 0.5).After(0.1).Ease(Ease.InSine).OnEnd(ResetCalendarDoober);
    }

    private void ResetCalendarDoober()
    {
        CalendarDoober.Node.KillTweens();
        BkUtils.ResetToZero(CalendarDoober.Node);
        DooberWeekLabel.Value = WeekLabel.Value;
    }

    private void ShowMonthName()
    {
        WeekLabel.Value = UIUtils.ShortMonthFromNumber((uint)User.Game.Month);
        if (YearLabel != null) YearLabel.Value = BkLoc.T("calendarYear", new BkLocHash("year", (User.Game.Year + 1).ToString(BkLoc.Culture)));
    }
}
