using Klavern.Engine;

namespace Klavern;

/// <summary>The attribute panel of a horse's card: how it is today, what it can do, and what it may become.</summary>
public sealed class AttributeDisplay : Component
{
    private const double DelayStep = 0.1;

    /// <summary>The distances of all races, in furlongs.</summary>
    private static readonly Range AllDistances = new(2, 12);

    public AttributeWithIconDisplay? WeightDisplay;
    public AttributeWithIconDisplay? EnergyDisplay;
    public AttributeWithIconDisplay? FormDisplay;
    public AttributeBar? SpeedBar;
    public AttributeBar? StaminaBar;
    public AttributeBar? StartBar;
    public AttributeBar? BurstBar;
    public AttributeBar? HeartBar;
    public AttributeBar? TemperBar;
    public AgeMeter? AgeMeterGraph;
    public ProgressBar? PotentialMeter;
    public RangeBar? DistanceMeter;

    /// <summary>The delay of the next meter's change: they follow one another.</summary>
    public double MeterDelay { get; private set; }

    /// <summary>Whether a full bar still leads to another letter, on one at least.</summary>
    public bool HasNextLetter => Abilities.Any(static ability => ability.Bar?.NextLetter?.Value is { Length: > 0 });

    private IEnumerable<(HorseAttributes Name, AttributeWithIconDisplay? Display)> Conditions =>
        [(HorseAttributes.FORM, FormDisplay), (HorseAttributes.ENERGY, EnergyDisplay), (HorseAttributes.WEIGHT, WeightDisplay)];

    private IEnumerable<(HorseAttributes Name, AttributeBar? Bar)> Abilities =>
    [
        (HorseAttributes.SPEED, SpeedBar), (HorseAttributes.STAMINA, StaminaBar), (HorseAttributes.START, StartBar),
        (HorseAttributes.BURST, BurstBar), (HorseAttributes.HEART, HeartBar), (HorseAttributes.TEMPER, TemperBar),
    ];

    public void InitializeSingleBar(RacingModule racing, AgingModule? aging, bool animate)
    {
        var attributes = racing.FullAttributes;
        foreach (var (name, display) in Conditions.Reverse()) display?.SetOneAttribute(name, attributes[name], animate);
        foreach (var (name, bar) in Abilities) bar?.SetOneAttribute(name, (GradedAttribute)attributes[name]);
        PotentialMeter?.Node.SetActive(racing.Potential > 0); // Studs and ancestors were not born here: nobody knows theirs.
        PotentialMeter?.SetData(BkLoc.T("POTENTIAL").ToUpper(), racing.Potential.ToString("P1", BkLoc.Culture), racing.Potential, animate: true);
        if (aging != null) AgeMeterGraph?.SetAgeMeter(aging);
        DistanceMeter?.SetData(BkLoc.T("DISTANCE"), "", racing.Distance, AllDistances);
    }

    /// <summary>Leaves out what a full bar leads to, where no bar will be filled any more.</summary>
    public void HideNextLetters()
    {
        foreach (var (_, bar) in Abilities) bar?.NextLetter?.Value = "";
    }

    public void InitializeBeforeAfter(
        IReadOnlyDictionary<HorseAttributes, ClampedAttribute> before, IReadOnlyDictionary<HorseAttributes, ClampedAttribute> after)
    {
        MeterDelay = 0;
        foreach (var (name, display) in Conditions)
        {
            CheckToAddDelay(before[name].Current, after[name].Current);
            display?.SetTwoAttributes(name, before[name], after[name], MeterDelay);
        }
        foreach (var (name, bar) in Abilities)
        {
            CheckToAddDelay(before[name].Current, after[name].Current);
            bar?.SetTwoAttributes(name, (GradedAttribute)before[name], (GradedAttribute)after[name], MeterDelay);
        }
    }

    public void CheckToAddDelay(int before, int after)
    {
        if (before != after) MeterDelay += DelayStep;
    }
}
