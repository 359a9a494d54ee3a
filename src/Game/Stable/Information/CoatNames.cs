namespace Klavern;

/// <summary>What horse people call a coat: its base colour, with the strongest dilution and the largest white pattern that show on it.</summary>
public static class CoatNames
{
    public static string Of(HorsePhenotype coat)
    {
        string color = BkLoc.T(ColorKeyOf(coat));
        return PatternKeyOf(coat) is { } pattern ? BkLoc.T("coatWithPattern", new BkLocHash("coat", color, "pattern", BkLoc.T(pattern))) : color;
    }

    internal static string ColorKeyOf(HorsePhenotype coat)
    {
        if (IsWhite(coat)) return "coat_white";
        string basis = coat.BayPattern != BayType.None ? "bay" : coat.HasEumelaninColor ? "black" : "chestnut";
        string dilution = coat switch
        {
            { HasDoubleCreamDilution: true } => "_doublecream",
            { HasPearlDilution: true } => "_pearl",
            { HasChampagneDilution: true } => "_champagne",
            { HasCreamDilution: true, HasDorsalStripe: true } => "_creamdun",
            { HasCreamDilution: true } => "_cream",
            { HasDorsalStripe: true } => "_dun",
            { HasSilverDappleDilution: true } when basis != "chestnut" => "_silver",
            { HasFlaxenDilution: true } when basis == "chestnut" => "_flaxen",
            { BayPattern: BayType.SealBay } => "_seal",
            _ => "",
        };
        // Cream makes a seal brown horse no lighter than a bay one is without it.
        if (coat.BayPattern == BayType.SealBay && dilution == "_cream") basis = "seal";
        return $"coat_{basis}{dilution}";
    }

    /// <summary>Of several patterns the one that shows most: the short name has room for one.</summary>
    internal static string? PatternKeyOf(HorsePhenotype coat) => coat switch
    {
        _ when IsWhite(coat) => null,
        { IsFewSpotAppaloosa: true } => "coat_pattern_fewspot",
        { IsLeopardAppaloosa: true } or { IsDoubleLeopardAppaloosa: true } => "coat_pattern_leopard",
        { IsDoubleSplashed: true } => "coat_pattern_splash",
        { IsTobiano: true } => "coat_pattern_tobiano",
        { IsSnowCapAppaloosa: true } => "coat_pattern_snowcap",
        { IsBlanketAppaloosa: true } => "coat_pattern_blanket",
        { IsOvero: true } => "coat_pattern_overo",
        { IsSabino: true } => "coat_pattern_sabino",
        { IsSplashed: true } => "coat_pattern_splash",
        { IsVarnishRoan: true } or { IsDoubleVarnishRoan: true } => "coat_pattern_varnish",
        { IsRoan: true } => "coat_pattern_roan",
        { IsRabicano: true } => "coat_pattern_rabicano",
        _ => null,
    };

    /// <summary>Two doses of sabino leave next to no colour.</summary>
    private static bool IsWhite(HorsePhenotype coat) => coat.BaseColor == HorseColor.White || coat.IsDoubleSabino;
}
