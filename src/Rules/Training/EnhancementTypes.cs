/*
 * Names the kind of enhancement that TrainingRules.ApplyBoost gives to a TrainingEffectEnhancer.
 */
namespace Klavern.Training;

public static class EnhancementTypes
{
    public const string TrainingBoost = "TrainingBoost";
}
