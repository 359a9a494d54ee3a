namespace Klavern;

/// <summary>A rider. Every horse has one of its own, so what is changed here leaves the roster as it was.</summary>
public sealed class Jockey
{
    public const int BestSkill = 10, StrongestBond = 10;

    public int Id { get; init; }
    public string Name { get; init; } = "";

    /// <summary>The name of the face's picture.</summary>
    public string Skin { get; init; } = "Skintone1";
    public VirtualCurrencyBundle? HiringCost { get; init; }
    public uint Contracts { get; set; } = 5;

    /// <summary>How well the jockey rides in each style; 1 for his own.</summary>
    public Dictionary<RunningStyle, float> ProficientStyles { get; init; } = [];
    public RunningStyle SelectedStyle { get; set; } = RunningStyle.FLEXIBLE;

    /// <summary>How well the jockey knows each horse, up to <see cref="StrongestBond"/>; a horse that is missing has 0.</summary>
    public Dictionary<Horse, int> Bonds { get; } = [];

    public IReadOnlyDictionary<JockeyAttributes, ClampedAttribute> Attributes { get; } =
        Enum.GetValues<JockeyAttributes>().ToDictionary(each => each, _ => new ClampedAttribute(0, 0, BestSkill));
}
