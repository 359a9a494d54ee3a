/*
 * Checks what a training does to a horse and what it costs. Gains in the graded attributes grow
 * with temper and shrink with the months between adult and peak age, then stop at the bounds of
 * the attribute. A boost adds points to the effect and a surcharge to the price, both chosen by
 * the exertion level. The horse comes from TestHorse, and Train runs the simulation on it.
 */
using Klavern.Configuration;
using Klavern.Stats;
using Klavern.Training;

namespace Klavern.Tests;

public class TrainingRulesTests
{
    /// <summary>
    /// Each list is indexed by exertion level, from 0 to 2.
    /// </summary>
    private static readonly TrainingBoost Boost = new()
    {
        ID = "carrot",
        BoostCostIncreases = [10, 20, 30],
        AdditiveEffects = new() { ["SPEED"] = [1, 2, 5] },
    };

    /// <summary>
    /// One point is worth 1000 / 20 months = 50 at a temper of 5999 and 0.8 times that at 1000, so
    /// 3 points give 150 or 120. The large effects stop at 2700 and 1000.
    /// </summary>
    [Theory]
    [InlineData(5999, 3, 150)]
    [InlineData(1000, 3, 120)]
    [InlineData(5999, 100, 700)]
    [InlineData(5999, -100, -1000)]
    public void GainsGrowWithTemperAndStopAtTheBounds(int temper, int effect, int gain)
    {
        var horse = TestHorse.Create();
        horse.Attributes["TEMPER"] = new ClampedAttribute<int> { Value = temper, Minimum = 1000, Maximum = 5999 };

        var trained = Train(horse, new TrainingEffect { Speed = effect });

        // The second value shows that the simulation leaves the horse itself unchanged.
        Assert.Equal((2000 + gain, 2000), (trained["SPEED"].Value, horse.Attributes["SPEED"].Value));
    }

    /// <summary>
    /// Gains are cut towards zero: -38.18 becomes -38, where rounding down would give -39.
    /// </summary>
    [Theory]
    [InlineData(1, 38)]
    [InlineData(-1, -38)]
    public void FractionsOfAGainAreDropped(int effect, int gain)
    {
        // 1000 over 22 months, times 0.84 for a temper of 2000: 38.18 for each point of the effect.
        var horse = TestHorse.Create();
        horse.PeakAgeMonths = horse.AdultAgeMonths + 22;

        Assert.Equal(2000 + gain, Train(horse, new TrainingEffect { Speed = effect })["SPEED"].Value);
    }

    [Fact]
    public void ABoostAddsItsOwnPointsUnscaled()
    {
        var horse = TestHorse.Create();
        var effect = new TrainingEffect { Speed = 3, Energy = -80, Form = 5, Weight = -12 };

        int plain = Train(horse, effect)["SPEED"].Value;
        var boosted = Train(horse, TrainingRules.ApplyBoost(effect, Boost, exertionLevel: 2));

        // Level 2 adds exactly 5 to SPEED, without the factors for age and temper. Energy stops at
        // 0 (70 - 80) and form at 100, while weight takes its effect unscaled: 999 - 12 = 987.
        Assert.Equal((plain + 5, 0, 100, 987), (boosted["SPEED"].Value, boosted["ENERGY"].Value, boosted["FORM"].Value, boosted["WEIGHT"].Value));
        Assert.Same(effect, TrainingRules.ApplyBoost(effect, null, 0));
    }

    [Fact]
    public void GoodHorsesPayMoreAndABoostHasItsSurcharge()
    {
        // The header "h" is enough because columns are read by position.
        var trainings = TrainingConfiguration.LoadFromData("h\n,,,dirt_solo_light,0,0,0,0,0,0,0,0,0,25");
        var cost = TrainingRules.GetCost(trainings, TrainingRules.GetId("dirt", "solo", "light"));

        // 25 × 1.5 = 37.5 becomes 38. The boost adds 20 for "normal" without the factor 1.5,
        // giving 58.
        Assert.Equal(38u, TrainingRules.GetPrice(cost, 1.5, null, 0).Cash.Value);
        Assert.Equal(58u, TrainingRules.GetPrice(cost, 1.5, Boost, TrainingRules.ToExertionLevel("normal")).Cash.Value);
        Assert.Equal(0u, TrainingRules.GetCost(trainings, "unknown").Cash.Value);
        Assert.Throws<ArgumentOutOfRangeException>(() => TrainingRules.ToExertionLevel("dirt"));
    }

    private static OrderedDictionary<string, ClampedAttribute<int>> Train(Model.Horse horse, TrainingEffect effect) =>
        TrainingRules.SimulateTrainedAttributes(horse.Attributes, horse.AdultAgeMonths, horse.PeakAgeMonths, effect);
}
