using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The selected horse's odds in a race, and the three things that make them.</summary>
public sealed class RaceOddsComponent : Component
{
    public Text OverallOdds = null!;
    public Text OverallChances = null!;
    public RaceDifficultyMeter RaceMatchMeter = null!;
    public RaceDifficultyMeter HorseFitnessMeter = null!;
    public RaceDifficultyMeter CPUSkillMeter = null!;

    public void SetData(OfflineRaceEvent race)
    {
        var horse = User.CurrentHorse!.GetModule<RacingModule>();
        RaceMatchMeter.SetMeterByPercentage(RaceDifficultyAssessor.SkillMatch(horse, race.Conditions));
        HorseFitnessMeter.SetMeterByPercentage(RaceDifficultyAssessor.HorseFitness(horse));
        CPUSkillMeter.SetMeterByPercentage(RaceDifficultyAssessor.TrainingAdvantage(horse, race));
        float chance = RaceDifficultyAssessor.GetPercentChanceToWin(horse, race);
        OverallOdds.Value = RaceTexts.Odds(chance);
        OverallChances.Value = BkLoc.T(RaceTexts.Chance(chance));
        OverallChances.Tone = chance switch
        {
            >= RaceTexts.GoodChance => "good",
            >= RaceOdds.ShareOfOneInEight => null,
            > 0.05f => "warn",
            _ => "bad",
        };
    }
}
