namespace Klavern;

/// <summary>
/// The tutorial as a funnel, for analytics alone: reports each step with its place in the list, and tells when one comes out of turn.
/// Screens report most steps; some of the older tutorial are known by the screen, popup or month that comes.
/// </summary>
public static class TutorialStepReporter
{
    private static readonly string[] StepsV2 =
    [
        "SetTeamColors", "IntroHomeScreen", "GoToMap", "GoToTrack", "PreRaceOddsScreen", "RaceStart", "RaceResults", "LeaveRace", "UnlockSandTraining",
        "HorseResultsScreen", "ReceiveTreats", "AdvanceTime", "TrainingMonth", "GoToTraining", "HowToTrain", "Train", "TrainingInProgressScreen",
        "FeedingScreen", "FeedingSelected", "FeedingCompleted", "BreedingMonth", "AddBreedingHorses", "PurchaseBreedingHorse", "ReceiveBreedingHorse",
        "RevealBreedingHorse", "ChooseBreedingHorse", "ConfirmBreedingHorse", "NameYourFoal", "FinishBreeding", "ViewQuests", "LeaveQuests",
        "FirstdailyBonus", "VisitInbox", "CompleteTutorial",
    ];

    private static readonly string[] StepsV3 =
    [
        "v3_saw_klv_tv_intro", "v3_named_first_horse", "v3_racehorsescreen_intro", "v3_raceselectscreen_intro", "v3_enteredfirstrace",
        "v3_learntraining_intro", "v3_first_advance_month", "v3_gototrainingscreen", "v3_learnfirsttraining", "v3_second_advance_month",
        "v3_checklistintro", "v3_completed_tutorial", "v3_firstbreeding", "v3_addbreedinghorse", "v3_choosebreedinghorse",
    ];

    /// <summary>Where the funnel goes on after a start, by the last step that the tutorial itself has stored.</summary>
    private static readonly (string Done, string Next)[] ResumesV2 =
    [
        ("SetTeamColors", "IntroHomeScreen"), ("GoToTrack", "ReceiveTreats"), ("AdvanceTime", "TrainingMonth"), ("TrainingComplete", "BreedingMonth"),
        ("FinishBreeding", "ViewQuests"),
    ];

    /// <summary>The step expected next; empty before the game has started and after the last step.</summary>
    public static string ActiveStep { get; set; } = "";

    private static string[] Steps => TutorialManager.Version == TutorialVersion.V3 ? StepsV3 : StepsV2;

    public static void Init()
    {
        ActiveStep = Steps[0];
        if (TutorialManager.Version == TutorialVersion.V2)
        {
            foreach (var (done, next) in ResumesV2)
                if (TutorialManager.IsComplete(TutorialVersion.V2, done)) ActiveStep = next;
            if (TutorialManager.IsV2TutorialDone()) ActiveStep = "";
        }
        UIManager.OnScreenLoad += (screen, _) => CompleteIf(screen == ScreenOf(ActiveStep));
        PopupLoader.OnPopupLoad += (popup, _) => CompleteIf(popup == PopupOf(ActiveStep));
        Game.OnAdvanceMonth += () => CompleteIf(ActiveStep is "TrainingMonth" or "BreedingMonth");
    }

    /// <summary>The funnel follows the reports: whichever step is named, the one after it is expected next.</summary>
    public static void ReportTutorialStepCompleted(TutorialVersion version, string stepName)
    {
        if (ActiveStep.Length == 0 || version != TutorialManager.Version) return;
        int stepNumber = Array.IndexOf(Steps, stepName);
        if (stepName != ActiveStep) ReportMismatch(stepName, stepNumber);
        AnalyticsReporter.ReportTutorialStepCompleted(stepName, stepNumber);
        ActiveStep = Steps.ElementAtOrDefault(stepNumber + 1) ?? "";
        CompleteIf(ActiveStep == "LeaveQuests");
    }

    private static void CompleteIf(bool isDone)
    {
        if (isDone) ReportTutorialStepCompleted(TutorialVersion.V2, ActiveStep);
    }

    private static void ReportMismatch(string stepName, int stepNumber)
    {
        // No warning: who looks into the store before he looks for a stud takes the steps in another order, and misses no lesson.
        Logger.Info($"We missed a step. Trying to report tutorial progress of '{stepName}' when last active step is '{ActiveStep}'");
        AnalyticsReporter.ReportTutorialMismatch(new Data("")
        {
            { "reportedStep", stepName }, { "reportedStepIndex", stepNumber },
            { "activeStep", ActiveStep }, { "activeStepInex", Array.IndexOf(Steps, ActiveStep) },
        });
    }

    private static Screens? ScreenOf(string step) => step switch
    {
        "PreRaceOddsScreen" => Screens.Screen_PreRaceOdds,
        "RaceStart" => Screens.Screen_InRace,
        "RaceResults" => Screens.Screen_RaceResults,
        "LeaveRace" => Screens.Screen_PostRaceHorseInfo,
        "TrainingInProgressScreen" => Screens.Screen_TrainingInProgress,
        "FeedingScreen" => Screens.Screen_Feeding,
        "BreedingMonth" or "FinishBreeding" => Screens.Screen_RaceHorses,
        "RevealBreedingHorse" => Screens.Screen_CardReveal,
        "NameYourFoal" => Screens.Screen_FoalIsBorn,
        _ => null,
    };

    private static Popups? PopupOf(string step) => step switch
    {
        "UnlockSandTraining" => Popups.PopupWithImage,
        "FeedingSelected" => Popups.PopupFeedingConfirmation,
        "ReceiveBreedingHorse" or "ConfirmBreedingHorse" => Popups.PopupGeneric,
        "FirstdailyBonus" => Popups.Popup_DailyBonus,
        "VisitInbox" => Popups.Popup_Inbox,
        _ => null,
    };
}
