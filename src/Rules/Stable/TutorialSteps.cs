/*
 * Holds the strings that identify the tutorial steps, in two nested classes, one for each
 * tutorial. In each class, constants name the single steps and All puts them in order; the outer
 * All joins both lists, the 13 steps of V2 and then the 15 of V3. The lists are written out by
 * hand, so a new constant is in none of them until it is added there as well.
 */
namespace Klavern;

/// <summary>The steps of both tutorials, in the order in which they are listed and sent.</summary>
public static class TutorialSteps
{
    /// <summary>
    /// Reading the two inner lists runs the initializers of V2 and V3 first, so neither is null
    /// here. The first V3 step stands at index 13.
    /// </summary>
    public static IReadOnlyList<string> All { get; } = [.. V2.All, .. V3.All];

    public static class V2
    {
        public const string SetTeamColors = "SetTeamColors";
        public const string IntroHomeScreen = "IntroHomeScreen";
        public const string GoToTrack = "GoToTrack";
        public const string AdvanceTime = "AdvanceTime";
        public const string Train = "Train";
        public const string HowToTrain = "HowToTrain";
        public const string TrainingComplete = "TrainingComplete";
        public const string BreedingIsHere = "BreedingIsHere";
        public const string AddBreedingHorses = "AddBreedingHorses";
        public const string ChooseBreedingHorse = "ChooseBreedingHorse";
        public const string FinishBreeding = "FinishBreeding";

        /// <summary>With this step the tutorial is done, though it is not the last.</summary>
        public const string DerbyComing = "DerbyComing";

        public const string IntroToTv = "IntroToTv";

        public static IReadOnlyList<string> All { get; } =
        [
            SetTeamColors, IntroHomeScreen, GoToTrack, AdvanceTime, Train, HowToTrain, TrainingComplete, BreedingIsHere,
            AddBreedingHorses, ChooseBreedingHorse, FinishBreeding, DerbyComing, IntroToTv,
        ];
    }

    /// <summary>
    /// Both classes have an AddBreedingHorses and a ChooseBreedingHorse; the v3_ prefix keeps their
    /// strings distinct in the joined list.
    /// </summary>
    public static class V3
    {
        /// <summary>
        /// The string does not follow from the constant's name, so neither can be worked out from
        /// the other.
        /// </summary>
        public const string HasSeenZavOrIntro = "v3_saw_klv_tv_intro";
        public const string NamedFirstHorse = "v3_named_first_horse";
        public const string RaceHorseScreenIntro = "v3_racehorsescreen_intro";
        public const string RaceSelectScreenIntro = "v3_raceselectscreen_intro";
        public const string EnteredFirstRace = "v3_enteredfirstrace";
        public const string LearnTrainingIntro = "v3_learntraining_intro";
        public const string FirstAdvanceMonth = "v3_first_advance_month";
        public const string GoToTrainingScreen = "v3_gototrainingscreen";
        public const string LearnFirstTraining = "v3_learnfirsttraining";
        public const string SecondAdvanceMonth = "v3_second_advance_month";
        public const string ChecklistIntro = "v3_checklistintro";

        /// <summary>With this step the tutorial is done, though it is not the last.</summary>
        public const string CompletedTutorial = "v3_completed_tutorial";

        public const string DoFirstBreed = "v3_firstbreeding";
        public const string AddBreedingHorses = "v3_addbreedinghorse";
        public const string ChooseBreedingHorse = "v3_choosebreedinghorse";

        public static IReadOnlyList<string> All { get; } =
        [
            HasSeenZavOrIntro, NamedFirstHorse, RaceHorseScreenIntro, RaceSelectScreenIntro, EnteredFirstRace,
            LearnTrainingIntro, FirstAdvanceMonth, GoToTrainingScreen, LearnFirstTraining, SecondAdvanceMonth, ChecklistIntro,
            CompletedTutorial, DoFirstBreed, AddBreedingHorses, ChooseBreedingHorse,
        ];
    }
}
