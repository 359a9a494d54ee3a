/*
 * Checks the training table and the enhancers that are laid over an effect. The table is read from
 * CSV text into effects and prices by training id. An enhancer wraps an effect or another enhancer
 * and adds its own points on reading, so the effect below keeps its values.
 */
using Klavern.Configuration;
using Klavern.Training;

namespace Klavern.Tests;

public class TrainingEffectTests
{
    [Fact]
    public void TheTableGivesEffectsAndPrices()
    {
        // HEART holds the text "much", which is read as 0. The last two rows have no id and are
        // skipped, so they don't clash as the two "twice" rows do.
        const string header = "surface,competition,exertion,id,FORM,WEIGHT,ENERGY,SPEED,HEART,STAMINA,TEMPER,BURST,START,cash\n";
        var trainings = TrainingConfiguration.LoadFromData(header + "dirt,solo,light,dirt_solo_light,1,-2,-10,4,much,6,7,8,9,250\n,,,,1,1\n,,,,2,2");
        var effect = trainings.TrainingEffects["dirt_solo_light"];

        Assert.Equal((1, -2, -10, 4, 0, 6, 7, 8, 9),
            (effect.Form, effect.Weight, effect.Energy, effect.Speed, effect.Heart, effect.Stamina, effect.Temper, effect.Burst, effect.Start));
        Assert.Equal(250u, Assert.Single(trainings.TrainingCosts).Value);
        Assert.Throws<ArgumentException>(() => TrainingConfiguration.LoadFromData(header + ",,,twice\n,,,twice"));
    }

    [Fact]
    public void EnhancersAddUpAndLeaveTheEffectBelowAlone()
    {
        var effect = new TrainingEffect { Speed = 10 };
        var inner = new TrainingEffectEnhancer(effect, EnhancementTypes.TrainingBoost, Additions(speed: 5));
        var outer = new TrainingEffectEnhancer(inner, EnhancementTypes.TrainingBoost, Additions(speed: 1));

        // The outer enhancer reports what all layers add to the base: 5 + 1 = 6.
        Assert.Equal((15, 16, 6), (inner.Speed, outer.Speed, outer.EnhancementEffects.Speed));
        Assert.Same(effect, outer.BaseEffects);
        Assert.Equal([outer, inner], outer.AppliedEffects);

        // Writing to an enhancer adjusts its own addition: 12 - 10 leaves 2, and the outer one
        // then reads 12 + 1 = 13.
        inner.Speed = 12;

        Assert.Equal((10, 2, 13), (effect.Speed, inner.EnhancementEffects.Speed, outer.Speed));
        Assert.Equal((0, 0), (effect.EnhancementEffects.Speed, effect.AppliedEffects.Count));
    }

    /// <summary>
    /// Gives each attribute name an entry, all zero but SPEED.
    /// </summary>
    private static Dictionary<string, int> Additions(int speed)
    {
        var additions = TrainingEffect.AttributeNames.ToDictionary(name => name, _ => 0);
        additions["SPEED"] = speed;
        return additions;
    }
}
