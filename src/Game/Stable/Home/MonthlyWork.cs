using static Klavern.TrainingType;
using static Klavern.TutorialTarget;

namespace Klavern;

/// <summary>What a horse should do next in its month: the stable home lights it, and the presenter speaks of it.</summary>
internal static class MonthlyWork
{
    /// <summary>The button that leads to it; null when nothing is left to do, or a quiet month would help the horse more.</summary>
    public static TargetType? Next(Horse horse)
    {
        var racing = horse.GetModule<RacingModule>();
        if (racing.RaceStatus != RacingStatus.RACING || horse.IsResting) return null;
        var work = WorkAdvice.Next(ConditionOf(racing), horse.RacedToday, horse.TrainedToday,
            canRace: ScheduleHelper.GetRecommendedRace(horse) != null, CanPayTraining(horse), tiredBelow: (int)TrainingManager.GetRestCutoff());
        return work switch { Work.Race => TargetType.HORSE_RACE_BUTTON, Work.Train => TargetType.HORSE_TRAIN_BUTTON, _ => null };
    }

    public static HorseCondition ConditionOf(RacingModule racing) => new(racing.Form.Current, racing.Energy.Current, racing.Weight.Offset);

    /// <summary>Whether the player can pay for the lightest training.</summary>
    public static bool CanPayTraining(Horse horse) =>
        User.Wallet.HasSufficientFunds(TrainingChoice.CalculateTrainingCost(horse, TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_LIGHT)));
}
