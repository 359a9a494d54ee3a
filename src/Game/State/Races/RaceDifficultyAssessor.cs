using Klavern.Scheduling;

namespace Klavern;

/// <summary>The three scores of <see cref="RaceOdds"/> for a horse as the player knows it: hidden skills count as average.</summary>
public static class RaceDifficultyAssessor
{
    public static float SkillMatch(RacingModule horse, RaceConditions conditions) => RaceOdds.SkillMatch(horse.KnownSkills, horse.Distance, conditions);

    public static float HorseFitness(RacingModule horse) => RaceOdds.HorseFitness(horse.Form, horse.Energy, horse.Weight.Offset);

    public static float TrainingAdvantage(RacingModule horse, OfflineRaceEvent race)
    {
        var rating = horse.OverallRating.ToRecord();
        var curve = ConfigurationManager.RaceTuningConfiguration.TrainingCurve;
        return RaceOdds.TrainingAdvantage(rating, RaceOdds.TargetRating(rating, race.Tier, race.Opponents, curve));
    }

    public static float GetPercentChanceToWin(RacingModule horse, OfflineRaceEvent race) =>
        RaceOdds.GetPercentChanceToWin(SkillMatch(horse, race.Conditions), HorseFitness(horse), TrainingAdvantage(horse, race));
}
