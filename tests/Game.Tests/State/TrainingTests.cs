/*
 * Checks that the preview of a training gives the promised gains and leaves the horse as it was.
 * HorseWith builds a horse from a stored document with a chosen temper, so one training can be
 * compared at both ends of the temper range.
 */
using Klavern.Training;

namespace Klavern.Tests;

public class TrainingTests : PlayerTest
{
    private static Horse HorseWith(int temper)
    {
        var record = Documents.Read<Model.Horse>("Horse") with { AdultAgeMonths = 24, PeakAgeMonths = 44 };
        record.Attributes["TEMPER"] = new() { Value = temper, Minimum = 1000, Maximum = 5999 };
        return new Horse(record);
    }

    [Theory]
    [InlineData(5999, 150)]
    [InlineData(1000, 120)]
    public void ATrainingShowsWhatItWillDo(int temper, int speedGain)
    {
        var horse = HorseWith(temper);
        var training = new TrainingConfig
        {
            Surface = TrainingType.SURFACE_SAND, Competition = TrainingType.COMP_HEAD_2_HEAD, Exertion = TrainingType.EXERTION_HEAVY,
            Effect = new TrainingEffect { Speed = 3, Energy = -95 },
        };
        Assert.Equal("gravel_head_to_head_heavy", training.ID);
        Assert.NotNull(TrainingManager.GetEffect(training.ID));

        var trained = TrainingManager.SimulateTrainedAttributes(horse, training, "");
        // Speed starts at 2100, so a temper of 5999 shows 2250 and one of 1000 shows 2120.
        Assert.Equal((2100 + speedGain, 0), (trained[HorseAttributes.SPEED].Current, trained[HorseAttributes.ENERGY].Current));
        Assert.Equal(1012, ((VarianceAttribute)trained[HorseAttributes.WEIGHT]).Ideal);
        // The horse still has its 2100, so the simulation may not write to its attributes.
        Assert.Equal(2100, horse.GetModule<RacingModule>().Attributes[HorseAttributes.SPEED].Current);

        var boost = ConfigurationManager.TrainingBoostConfiguration.TrainingBoosts.First(boost => boost.AdditiveEffects.ContainsKey("SPEED"));
        var boosted = TrainingManager.SimulateTrainedAttributes(horse, training, boost.ID);
        // The boost is added on top of the gain that temper has already shaped.
        Assert.Equal(trained[HorseAttributes.SPEED].Current + boost.AdditiveEffects["SPEED"][2], boosted[HorseAttributes.SPEED].Current);
        Assert.Throws<KeyNotFoundException>(() => TrainingManager.SimulateTrainedAttributes(horse, training, "magic"));
    }
}
