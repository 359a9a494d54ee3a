using Klavern.Scheduling;

namespace Klavern;

/// <summary>
/// What a horse can do on the track. Attributes, skills and condition exist only after <see cref="Initialize"/>; a former
/// horse has a running style and nothing more.
/// </summary>
public sealed class RacingModule : Module
{
    private static readonly RunningStyle[] InitialStyles = [RunningStyle.PACESETTER, RunningStyle.STALKER, RunningStyle.CLOSER];
    private static readonly SkillName[] SkillNames = [SkillName.RightTurn, SkillName.LeftTurn, SkillName.Mudder, SkillName.Grass, SkillName.Dirt];
    private static readonly HorseAttributes[] GradedAttributes =
    [
        HorseAttributes.SPEED, HorseAttributes.STAMINA, HorseAttributes.START,
        HorseAttributes.BURST, HorseAttributes.HEART, HorseAttributes.TEMPER,
    ];

    private OrderedDictionary<HorseAttributes, GradedAttribute> _attributes = null!;
    private OrderedDictionary<SkillName, HorseSkill> _skills = null!;

    /// <summary>The horse's form, from 0 to 100, as is its energy.</summary>
    public ClampedAttribute Form { get; set; } = null!;
    public ClampedAttribute Energy { get; set; } = null!;
    public VarianceAttribute Weight { get; set; } = null!;

    public float Potential { get; set; }

    /// <summary>The distances that suit the horse, in furlongs.</summary>
    public Range Distance { get; set; } = new(0, 0);

    public RunningStyle RunStyle { get; set; } = RunningStyle.FLEXIBLE;
    public HorseTiers HorseTier { get; set; }
    public RacingStatus RaceStatus { get; set; }

    /// <summary>The mean of the six graded attributes.</summary>
    public ClampedAttribute OverallRating => ClampedAttribute.Average([.. _attributes.Values]);

    /// <summary>The six graded attributes. Reading gives copies; writing replaces those that are given and leaves the others.</summary>
    public OrderedDictionary<HorseAttributes, GradedAttribute> Attributes
    {
        get => new(_attributes.Select(entry => KeyValuePair.Create(entry.Key, new GradedAttribute(entry.Value))));
        set { foreach (var (name, attribute) in value) _attributes[name] = attribute; }
    }

    /// <summary>Copies of the graded attributes and of form, energy and weight.</summary>
    public OrderedDictionary<HorseAttributes, ClampedAttribute> FullAttributes
    {
        get
        {
            var all = new OrderedDictionary<HorseAttributes, ClampedAttribute>();
            foreach (var (name, attribute) in _attributes) all[name] = new GradedAttribute(attribute);
            all[HorseAttributes.FORM] = new ClampedAttribute(Form);
            all[HorseAttributes.ENERGY] = new ClampedAttribute(Energy);
            all[HorseAttributes.WEIGHT] = new VarianceAttribute(Weight);
            return all;
        }
    }

    /// <summary>The skills of the horse. Reading gives copies, as with <see cref="Attributes"/>.</summary>
    public OrderedDictionary<SkillName, HorseSkill> Skills
    {
        get => new(_skills.Select(entry => KeyValuePair.Create(entry.Key, entry.Value.Copy())));
        set { foreach (var (name, skill) in value) _skills[name] = skill; }
    }

    /// <summary>The levels of the skills, in the form with which the shared rules count.</summary>
    public HorseSkills KnownSkills
    {
        get
        {
            return new(Level(SkillName.LeftTurn), Level(SkillName.RightTurn), Level(SkillName.Dirt), Level(SkillName.Grass), Level(SkillName.Mudder));
            int? Level(SkillName name) => _skills[name] is { IsKnown: true } skill ? (int)skill.Level : null;
        }
    }

    public override void Initialize()
    {
        if (RunStyle == RunningStyle.FLEXIBLE) RunStyle = BkUtils.RandomItem(InitialStyles);
        if (_attributes == null)
        {
            _attributes = [];
            foreach (var name in GradedAttributes) _attributes[name] = new GradedAttribute(0, 0, 0);
            Form = new ClampedAttribute(0, 0, 100);
            Energy = new ClampedAttribute(75, 0, 100);
            Weight = new VarianceAttribute(1010, 100, 1300, 1000);
        }
        if (_skills == null)
        {
            _skills = [];
            foreach (var name in SkillNames) _skills[name] = new HorseSkill(name);
        }
    }

    /// <exception cref="Exception">The record has a text or a grade that does not exist, or lacks a part.</exception>
    public static RacingModule Of(Model.Horse record)
    {
        var racing = new RacingModule();
        racing.Initialize();
        racing.Distance = new Range(record.Distance);
        racing.RunStyle = RunStyleTranslator.FromApi(record.RunStyle);
        racing.HorseTier = HorseTierTranslator.FromApi(record.RaceTier);
        racing.RaceStatus = RacingStatusTranslator.FromApi(record.RacingStatus);
        racing.Potential = record.Potential;
        foreach (var (name, attribute) in record.Attributes)
            racing.Take(HorseAttributeNameTranslator.FromApi(name), attribute.Value, attribute.Minimum, attribute.Maximum, (int)record.IdealWeight);
        foreach (var skill in record.Skills.Values)
        {
            var name = HorseSkillNameTranslator.FromApi(skill.Name);
            racing._skills[name] = new HorseSkill(name, SkillLevelTranslator.FromApi(skill.Level), skill.IsKnown, skill.Durability);
        }
        return racing;
    }

    private void Take(HorseAttributes name, int current, int minimum, int maximum, int idealWeight)
    {
        switch (name)
        {
            case HorseAttributes.FORM: Form = new ClampedAttribute(current, minimum, maximum); break;
            case HorseAttributes.ENERGY: Energy = new ClampedAttribute(current, minimum, maximum); break;
            case HorseAttributes.WEIGHT: Weight = new VarianceAttribute(current, minimum, maximum, idealWeight); break;
            default: _attributes[name] = new GradedAttribute(current, minimum, maximum); break;
        }
    }
}
