namespace Klavern.Training;

/// <summary>
/// Lays additions over an effect, which may be enhanced already, and keeps the two apart. The additions must name
/// every attribute; setting an attribute changes them and never the effect below.
/// </summary>
public sealed class TrainingEffectEnhancer(TrainingEffect wrappedEffect, string enhancementType, Dictionary<string, int> enhancements) : TrainingEffect
{
    public TrainingEffect WrappedEffect { get; } = wrappedEffect;

    /// <summary>One of <see cref="EnhancementTypes"/>.</summary>
    public string EnhancementType { get; } = enhancementType;

    public override int this[string attribute]
    {
        get => WrappedEffect[attribute] + enhancements[attribute];
        set => enhancements[attribute] = value - WrappedEffect[attribute];
    }

    public override TrainingEffect BaseEffects => WrappedEffect.BaseEffects;

    public override TrainingEffect EnhancementEffects
    {
        get
        {
            var sum = WrappedEffect.EnhancementEffects;
            foreach (string attribute in AttributeNames) sum[attribute] += enhancements[attribute];
            return sum;
        }
    }

    public override List<TrainingEffectEnhancer> AppliedEffects => [this, .. WrappedEffect.AppliedEffects];
}
