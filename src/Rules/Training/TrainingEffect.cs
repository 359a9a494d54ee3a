using Klavern.Model;

namespace Klavern.Training;

/// <summary>How a training changes each attribute of a horse.</summary>
public class TrainingEffect
{
    /// <summary>In the order in which effects are listed.</summary>
    public static readonly IReadOnlyList<string> AttributeNames =
    [
        HorseAttributes.Form, HorseAttributes.Weight, HorseAttributes.Energy, HorseAttributes.Speed, HorseAttributes.Heart,
        HorseAttributes.Stamina, HorseAttributes.Temper, HorseAttributes.Burst, HorseAttributes.Start,
    ];

    private readonly Dictionary<string, int> _effects = AttributeNames.ToDictionary(name => name, _ => 0);

    /// <summary>By the names of <see cref="HorseAttributes"/>.</summary>
    public virtual int this[string attribute]
    {
        get => _effects[attribute];
        set => _effects[attribute] = value;
    }

    /// <summary>The effect without anything that enhances it.</summary>
    public virtual TrainingEffect BaseEffects => this;

    /// <summary>What all enhancements add together.</summary>
    public virtual TrainingEffect EnhancementEffects => new();

    /// <summary>The enhancements, the outermost first.</summary>
    public virtual List<TrainingEffectEnhancer> AppliedEffects => [];

    public int Form { get => this[HorseAttributes.Form]; set => this[HorseAttributes.Form] = value; }
    public int Weight { get => this[HorseAttributes.Weight]; set => this[HorseAttributes.Weight] = value; }
    public int Energy { get => this[HorseAttributes.Energy]; set => this[HorseAttributes.Energy] = value; }
    public int Speed { get => this[HorseAttributes.Speed]; set => this[HorseAttributes.Speed] = value; }
    public int Heart { get => this[HorseAttributes.Heart]; set => this[HorseAttributes.Heart] = value; }
    public int Stamina { get => this[HorseAttributes.Stamina]; set => this[HorseAttributes.Stamina] = value; }
    public int Temper { get => this[HorseAttributes.Temper]; set => this[HorseAttributes.Temper] = value; }
    public int Burst { get => this[HorseAttributes.Burst]; set => this[HorseAttributes.Burst] = value; }
    public int Start { get => this[HorseAttributes.Start]; set => this[HorseAttributes.Start] = value; }
}
