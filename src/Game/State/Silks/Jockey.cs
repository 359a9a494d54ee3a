namespace Klavern;

/// <summary>A rider. Every horse has one of its own, so what is changed here leaves the roster as it was.</summary>
public sealed class Jockey
{
    public const int BestSkill = 10, StrongestBond = 10;

    public int Id { get; init; }
    public string Name { get; init; } = "";

    /// <summary>Names the picture of the face.</summary>
    public string Skin { get; init; } = "Skintone1";
    public VirtualCurrencyBundle? HiringCost { get; init; }
    public uint Contracts { get; set; } = 5;

    /// <summary>How well he rides in a style; 1 is his own.</summary>
    public Dictionary<RunningStyle, float> ProficientStyles { get; init; } = [];
    public RunningStyle SelectedStyle { get; set; } = RunningStyle.FLEXIBLE;

    /// <summary>How well he knows each horse, up to <see cref="StrongestBond"/>; a horse that is missing has 0.</summary>
    public Dictionary<Horse, int> Bonds { get; } = [];

    public IReadOnlyDictionary<JockeyAttributes, ClampedAttribute> Attributes { get; } =
        Enum.GetValues<JockeyAttributes>().ToDictionary(each => each, _ => new ClampedAttribute(0, 0, BestSkill));
}
