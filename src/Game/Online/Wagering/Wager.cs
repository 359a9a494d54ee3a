namespace Klavern;

/// <summary>A bet of play money. It costs nothing, never leaves this machine and is never settled.</summary>
public sealed class Wager
{
    public WagerTypes WagerType { get; set; } = WagerTypes.WIN;
    public double WagerAmount { get; set; } = 1000;

    /// <summary>The post positions of the horses that were picked, in the order of the picks.</summary>
    public List<string> HorseIds { get; set; } = [];

    public double TotalWagerCost => WagerAmount * Math.Max(1, HorseIds.Count);

    /// <summary>Whether the bet has as many picks as its type asks for.</summary>
    public bool IsValid => WagerType switch
    {
        WagerTypes.EXACTA or WagerTypes.EXACTA_BOX => HorseIds.Count == 2,
        WagerTypes.TRIFECTA or WagerTypes.TRIFECTA_BOX => HorseIds.Count == 3,
        WagerTypes.SUPERFECTA or WagerTypes.SUPERFECTA_BOX => HorseIds.Count == 4,
        _ => HorseIds.Count >= 1,
    };

    /// <summary>The picks as a list with commas. Begins with a blank, to follow a label.</summary>
    public string GetCommaListOfHorseIds() => " " + string.Join(',', HorseIds);
}
