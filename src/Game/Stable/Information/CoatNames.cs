namespace Klavern;

/// <summary>What horse people call a coat: its base colour, with the strongest dilution that shows on it.</summary>
public static class CoatNames
{
    public static string KeyOf(HorsePhenotype coat)
    {
        if (coat.BaseColor == HorseColor.White) return "coat_white";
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
        return $"coat_{basis}{dilution}";
    }
}
