using static Klavern.TrainingType;
using static Klavern.TutorialTarget;

namespace Klavern;

/// <summary>What a horse should do next in its month, as a friend would advise: the stable home lights it, and the presenter speaks of it.</summary>
internal static class MonthlyWork
{
    /// <summary>How fit a horse is to race, as its card says it: "far from ready", "poor shape", "fair shape".</summary>
    private const int Unfit = 0, Fair = 2;

    /// <summary>What a session and a race take of a horse's energy, in per cent.</summary>
    private const int SessionTakes = 10, RaceTakes = 20;

    /// <summary>
    /// The button that leads to it: a fit horse races, any other trains first and may race after it. Null when the horse has done its work, or a quiet month
    /// would help it more. A horse that has the energy for a race or a session, but not for both, does neither: only a month without any work gives back
    /// much, and one that always does half of it stays tired and loses its form.
    /// </summary>
    public static TargetType? Next(Horse horse)
    {
        var racing = horse.GetModule<RacingModule>();
        if (racing.RaceStatus != RacingStatus.RACING || horse.IsResting) return null;
        int spare = racing.Energy.Current - (int)TrainingManager.GetRestCutoff();
        bool hasBegun = horse.RacedToday || horse.TrainedToday;
        if (spare < (hasBegun ? 0 : SessionTakes)) return null;

        int fitness = RaceReadinessComponent.LevelOf(racing);
        bool canRace = fitness > Unfit && !RaceHorseScreen.NeedsCare(racing) && ScheduleHelper.GetRecommendedRace(horse) != null;
        bool canTrain = !horse.TrainedToday && CanPayTraining(horse);
        bool isFit = RaceHorseScreen.IsAtItsBest(racing) || fitness >= Fair && spare >= RaceTakes;
        if (canRace && (isFit || !canTrain)) return TargetType.HORSE_RACE_BUTTON;
        return canTrain ? TargetType.HORSE_TRAIN_BUTTON : null;
    }

    /// <summary>Whether the player can pay for the lightest training.</summary>
    public static bool CanPayTraining(Horse horse) =>
        User.Wallet.HasSufficientFunds(TrainingChoice.CalculateTrainingCost(horse, TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_LIGHT)));
}
