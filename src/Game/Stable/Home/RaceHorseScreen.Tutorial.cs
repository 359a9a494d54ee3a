using Klavern.Engine;
using static Klavern.TutorialSteps;
using static Klavern.TutorialTarget;

namespace Klavern;

/// <summary>
/// The stable home's part in the tutorial. Each start and each refresh shows at most one hint: the first step of the
/// player's tutorial that isn't complete.
/// </summary>
public sealed partial class RaceHorseScreen
{
    private const float LowSpeech = 0, FirstSpeech = 20, MiddleSpeech = 213, BelowEvents = 284, BelowWays = 340;

    /// <summary>By then it has shown whether the store opens again over the screen.</summary>
    private const double SecondsToArrive = 0.1;

    private const string ToldOfChecklist = "SawChecklistHelp";

    /// <summary>The ways to other screens, which are hidden until the first month is over.</summary>
    public Node Shortcuts = null!, Breeding = null!, HorseListButton = null!;

    /// <summary>Whether the lesson is still at the first race. A month that passed meanwhile would only cost the horse its form.</summary>
    private static bool IsFirstRaceAhead => TutorialManager.Version == TutorialVersion.V3
        ? IsOpen(V3.RaceHorseScreenIntro) || IsOpen(V3.LearnTrainingIntro) && IsOpen(V3.EnteredFirstRace)
        : IsOpen(V2.AdvanceTime);

    private HorseStableListItemComponent? FirstStrip => _horsePanes.Count > 0 ? _horsePanes[0].MyListItem : null;

    public void PerformTutorialStep()
    {
        ShowWaysAfterTutorial();
        ShowWayToNextMonth(!IsFirstRaceAhead || !CanRace(User.CurrentHorse));
        if (TutorialManager.Version == TutorialVersion.V3) DoV3TutorialSteps();
        else DoV2TutorialSteps();
    }

    protected override void OnOneSecondTick() => ShowWaysAfterTutorial();

    /// <summary>Shows the ways that wait for the tutorial's end, which comes in a popup over this screen.</summary>
    private void ShowWaysAfterTutorial()
    {
        bool isDone = TutorialManager.IsMyTutorialDone();
        foreach (var way in (Node[])[BottomOnlineTicker, PhotoButton]) way.SetActive(isDone);
        // The arrow at the calendar and the events have waited, too.
        if (isDone && HasOneSecondTickTimer)
        {
            ShowBouncyArrow(User.Stable.OrderedHorses.All(IsDone));
            Node.GetComponent<HomeBanner>()!.ShowButton();
        }
        HasOneSecondTickTimer = !isDone;
    }

    public void DoV3TutorialSteps()
    {
        foreach (var way in (Node[])[Shortcuts, Breeding, HorseListButton]) way.SetActive(!IsOpen(V3.FirstAdvanceMonth));
        // What follows speaks of the first race, so she asks for it until it was run.
        if (IsFirstRaceAhead)
        {
            HideEarlyGameElements();
            PopupLoader.ShowTutorialPopup("tut_v3_race_horse_screen_intro", useScrim: false, yOffset: FirstSpeech);
            LockOnFirstRaceButton();
            if (IsOpen(V3.RaceHorseScreenIntro)) TutorialManager.CompleteAndReport(V3.RaceHorseScreenIntro);
        }
        else if (IsOpen(V3.LearnTrainingIntro))
        {
            HideEarlyGameElements();
            PopupLoader.ShowTutorialPopup("tut_v3_learn_training_after_first_race", yOffset: BelowWays, onClose: ShowFirstMonthAdvance, scrimAlpha: 0.05f);
            TutorialManager.CompleteAndReport(V3.LearnTrainingIntro);
        }
        // The same goes for the first training, as long as the horse in view can have one.
        else if ((IsOpen(V3.GoToTrainingScreen) || IsOpen(V3.LearnFirstTraining)) && User.CurrentHorse is { TrainedToday: false, IsResting: false } untrained
            && untrained.GetModule<RacingModule>().RaceStatus == RacingStatus.RACING)
            NeighThenPoint("tut_v3_gototrainingscreen", BelowWays, TargetType.HORSE_TRAIN_BUTTON, V3.GoToTrainingScreen);
        else if (IsOpen(V3.SecondAdvanceMonth) && User.CurrentHorse is { TrainedToday: true } horse) PointBeyondTraining(horse);
        else if (IsOpen(V3.ChecklistIntro))
        {
            if (IsOpen(V3.SecondAdvanceMonth)) TutorialManager.CompleteAndReport(V3.SecondAdvanceMonth); // the player has turned the month unasked
            Drawers.ShowQuestButton();
            AfterLock(SecondsToArrive, PointAtChecklist);
        }
    }

    public void DoV2TutorialSteps()
    {
        if (IsOpen(V2.IntroHomeScreen))
        {
            PopupLoader.ShowTutorialPopup("tut_intro_home_screen", useScrim: false, yOffset: MiddleSpeech);
            LockOnFirstRaceButton();
            TutorialManager.CompleteAndReport(V2.IntroHomeScreen);
        }
        else if (IsOpen(V2.AdvanceTime))
        {
            if (User.CurrentHorse is { RacedToday: true }) ShowRaceRewards();
        }
        else if (IsOpen(V2.Train)) PointAtTraining();
        else if (IsOpen(V2.TrainingComplete)) PointAtSecondMonth();
        else if (IsOpen(V2.BreedingIsHere)) PointAtBreeding();
        else if (IsOpen(V2.DerbyComing))
        {
            Drawers.QuestSlide.OpenSlideButton();
            PointAfterLock(0.5, "tut_derby_coming", LowSpeech, TargetType.QUEST_BUTTON);
        }
    }

    /// <summary>Closes the presenter's speech, which must not follow the player to the next screen.</summary>
    private void OnLeaving(Screens next, Screens current) => PopupLoader.KillTutorialPopup();

    /// <summary>Points the player at the training. The horse counts as raced this month, so that the race button rests: one thing at a time.</summary>
    private void PointAtTraining()
    {
        if (User.Game.MonthsPlayed != 1) return;
        if (User.CurrentHorse is { } horse) horse.RacedToday = true;
        AudioManager.Instance?.PlayDingNeigh();
        PointAfterLock(0.75, "tut_train_this_week", MiddleSpeech, TargetType.HORSE_TRAIN_BUTTON, () =>
        {
            TutorialManager.Complete(V2.Train);
            Report("GoToTraining");
        });
    }

    private void PointAtSecondMonth()
    {
        if (User.Game.MonthsPlayed != 1 || User.CurrentHorse is not { TrainedToday: true }) return;
        PointAt("tut_training_complete", LowSpeech, TargetType.NEXT_WEEK_BUTTON);
        TutorialManager.Complete(V2.TrainingComplete);
        Report("FeedingCompleted");
    }

    private void PointAtBreeding()
    {
        if (!TutorialManager.HACKIsForcedBreedingMonth) return;
        BreedingSlide.OpenSlideButton();
        PointAfterLock(0.75, "tut_breeding_is_here", LowSpeech, TargetType.HORSE_BREEDING_BUTTON, () => TutorialManager.Complete(V2.BreedingIsHere));
    }

    private void ShowRaceRewards()
    {
        var treats = OfferManager.GetStoreOffer("food_treats_5")?.FilterAwards<FoodAward>().FirstOrDefault();
        PopupLoader.LoadImagePop("RACEREWARDSTITLE", "RACEREWARDSBODY", treats == null ? null : IconManager.SpriteFromAwardFood(treats.Type),
            new PopupButtonData("OKAY", () =>
            {
                if (!IsAlive) return;
                PointAt("tut_simulate_this_week", LowSpeech, TargetType.NEXT_WEEK_BUTTON);
                TutorialManager.CompleteAndReport(V2.AdvanceTime);
            }), hideCloseButton: true);
        Report("ReceiveTreats");
    }

    private void ShowFirstMonthAdvance()
    {
        if (!IsAlive || !IsOpen(V3.FirstAdvanceMonth)) return;
        HideEarlyGameElements();
        PopupLoader.ShowTutorialPopup("tut_v3_advance_first_month", useScrim: false, yOffset: BelowWays, appear: true);
        TutorialManager.CompleteAndReport(V3.FirstAdvanceMonth);
        Lock(TargetType.NEXT_WEEK_BUTTON);
    }

    /// <summary>Points at the quests until the player opens them, which completes the step. The words about them would wear out.</summary>
    private void PointAtChecklist()
    {
        if (Preferences.Has(ToldOfChecklist)) Lock(TargetType.QUEST_BUTTON);
        else PointAt("tut_v3_checklist_intro", BelowWays, TargetType.QUEST_BUTTON);
        Preferences.SetInt(ToldOfChecklist, 1);
    }

    /// <summary>After the first training a race may still be open, which a friend would not let pass. She asks for the next month when it was run.</summary>
    private void PointBeyondTraining(Horse horse)
    {
        if (MonthlyWork.Next(horse) == TargetType.HORSE_RACE_BUTTON)
        {
            NeighThenPoint("tut_v3_race_after_training", BelowWays, TargetType.HORSE_RACE_BUTTON, step: null);
            return;
        }
        string speech = horse.RacedToday ? "tut_simulate_this_week" : "tut_v3_advance_second_month";
        NeighThenPoint(speech, BelowWays, TargetType.NEXT_WEEK_BUTTON, V3.SecondAdvanceMonth);
    }

    private void NeighThenPoint(LocalizationKey text, float yOffset, TargetType target, string? step)
    {
        AudioManager.Instance?.PlayDingNeigh();
        PointAfterLock(0.5, text, yOffset, target, () =>
        {
            if (step != null && IsOpen(step)) TutorialManager.CompleteAndReport(step);
        });
    }

    private void PointAfterLock(double seconds, LocalizationKey text, float yOffset, TargetType target, Action? then = null)
    {
        _announced = TutorialManager.GetTutorialTarget(target, Node)?.Node;
        LightNextStep();
        AfterLock(seconds, () =>
        {
            _announced = null;
            PointAt(text, yOffset, target);
            then?.Invoke();
        });
    }

    /// <summary>Lets the presenter speak about a control, which stands out. There is no scrim.</summary>
    private void PointAt(LocalizationKey text, float yOffset, TargetType target)
    {
        if (target != TargetType.NEXT_WEEK_BUTTON) ShowBouncyArrow(false); // it points at that one
        PopupLoader.KillTutorialPopup(); // what waited for the screen to be seen may have been said by now
        PopupLoader.ShowTutorialPopup(text, useScrim: false, yOffset: yOffset);
        Lock(target);
    }

    private static void Lock(TargetType target, Node? root = null)
    {
        if (TutorialManager.GetTutorialTarget(target, root) is { } rect) UIManager.Instance.LockRectTransform(rect, showArrows: true);
    }

    private void LockOnFirstRaceButton()
    {
        if (FirstStrip is { } strip) Lock(TargetType.HORSE_RACE_BUTTON, strip.Node);
    }

    private void HideEarlyGameElements() => FirstStrip?.HideEarlyGameElements(hideRaceButton: false, hideTrainButton: true);

    /// <summary>Locks the screen for some seconds, then goes on. The lock ends with the wait, also when the screen is left meanwhile.</summary>
    private void AfterLock(double seconds, Action then)
    {
        UIManager.Instance.EnableInputLockScreenAndOverlay(true);
        BkUtils.CallbackWithDelay(() =>
        {
            UIManager.Instance.EnableInputLockScreenAndOverlay(false);
            if (IsAlive) TutorialManager.RunWhenSeen(this, then);
        }, seconds);
    }

    private static bool CanRace(Horse? horse) => horse is { RacedToday: false, IsResting: false } && ScheduleHelper.GetRecommendedRace(horse) != null;

    private static bool IsOpen(string step) => !TutorialManager.IsComplete(TutorialManager.Version, step);

    private static void Report(string step) => TutorialStepReporter.ReportTutorialStepCompleted(TutorialManager.Version, step);
}
