using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The page on horses: the player's own, or a made-up one where nobody plays.</summary>
public sealed class SheetHorse : Component
{
    private const int Lowest = 1000, Highest = 5999;

    public Node Grades = null!;
    public Template Grade = null!;
    public Node Tiers = null!;
    public Template Tier = null!;
    public AttributeWithIconDisplay Fresh = null!;
    public AttributeWithIconDisplay Tired = null!;
    public AttributeWithIconDisplay Light = null!;
    public AttributeWithIconDisplay Heavy = null!;
    public AttributeDisplay Changes = null!;
    public AttributeDisplay Prospects = null!;

    private readonly Lazy<RacingModule> _racing = new(() => User.CurrentHorse?.GetModule<RacingModule>() ?? MakeUp());

    protected override void OnFirstFrame()
    {
        foreach (string letter in Theme.Current.NamesIn("grade")) Grade.Instantiate<GradeIcon>(Grades).SetGrade(Klavern.Grade.FromLetter(letter));
        foreach (var tier in Enum.GetValues<HorseTiers>()) Tier.Instantiate<TierIcon>(Tiers).SetTier(tier);
        Fresh.SetOneAttribute(HorseAttributes.ENERGY, new(84, 0, 100), animate: true);
        Tired.SetOneAttribute(HorseAttributes.ENERGY, new(8, 0, 100), animate: true);
        Light.SetOneAttribute(HorseAttributes.WEIGHT, new VarianceAttribute(1094, 900, 1300, 1100), animate: true);
        Heavy.SetOneAttribute(HorseAttributes.WEIGHT, new VarianceAttribute(1131, 900, 1300, 1100), animate: true);
        Prospects.InitializeSingleBar(_racing.Value, new AgingModule(), animate: true);
        ShowChanges();
    }

    /// <summary>A hard month of training.</summary>
    private void ShowChanges()
    {
        var (before, after) = (_racing.Value.FullAttributes, _racing.Value.FullAttributes);
        foreach (var (name, gain) in new[]
        {
            (HorseAttributes.ENERGY, -24), (HorseAttributes.FORM, 8), (HorseAttributes.WEIGHT, -9),
            (HorseAttributes.SPEED, 420), (HorseAttributes.START, 37), (HorseAttributes.BURST, 1400),
        }) after[name].ClampedAddition(gain);
        Changes.InitializeBeforeAfter(before, after);
    }

    private static RacingModule MakeUp()
    {
        var racing = new RacingModule();
        racing.Initialize();
        (racing.Energy, racing.Form, racing.Weight) = (new(84, 0, 100), new(72, 0, 100), new(1094, 900, 1300, 1100));
        (racing.Potential, racing.Distance) = (0.64f, new(6, 8));
        racing.Attributes = new()
        {
            [HorseAttributes.SPEED] = new(3120, Lowest, Highest),
            [HorseAttributes.STAMINA] = new(2790, Lowest, Highest),
            [HorseAttributes.START] = new(2480, Lowest, Highest),
            [HorseAttributes.BURST] = new(2650, Lowest, Highest),
            [HorseAttributes.HEART] = new(3500, Lowest, 3500),
            [HorseAttributes.TEMPER] = new(2980, Lowest, Highest),
        };
        return racing;
    }
}
