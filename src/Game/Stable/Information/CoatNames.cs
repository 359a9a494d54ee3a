namespace Klavern;

/// <summary>What horse people call a coat: its base colour, with the dilution that has a name of its own.</summary>
public static class CoatNames
{
    public static string KeyOf(HorsePhenotype coat)
    {
        if (coat.BaseColor == HorseColor.White) return "coat_white";
        string basis = coat.BayPattern != BayType.None ? "bay" : coat.HasEumelaninColor ? "black" : "chestnut";
        string dilution = coat switch
        {
            { HasDoubleCreamDilution: true } => "_doublecream",
            { HasChampagneDilution: true } => "_champagne",
            { HasCreamDilution: true } => "_cream",
            { HasDorsalStripe: true } => "_dun",
            _ => "",
        };
        return $"coat_{basis}{dilution}";
    }
}
