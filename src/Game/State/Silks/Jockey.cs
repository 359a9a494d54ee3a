namespace Klavern;

/// <summary>A rider. Screens show the name and scenes the face; the talents are not used yet.</summary>
public sealed class Jockey
{
    private const int WeakTalent = 2, StrongTalent = 3;

    public int Id { get; init; }
    public string Name { get; init; } = "";

    /// <summary>The name of the picture of the face.</summary>
    public string Skin { get; init; } = "Skintone1";
    public VirtualCurrencyBundle HiringCost { get; init; } = new();
    public RunningStyle Style { get; init; } = RunningStyle.CLOSER;
    public JockeyAttributes StrongAttribute { get; init; }

    /// <summary>Talents from 0 up to the rider's own limits.</summary>
    public Dictionary<JockeyAttributes, ClampedAttribute> Attributes => Enum.GetValues<JockeyAttributes>()
        .ToDictionary(name => name, name => new ClampedAttribute(0, 0, name == StrongAttribute ? StrongTalent : WeakTalent));
}
