/*
 * Builds one comma-separated phrase from a HorsePhenotype: a colour group first, then a word for
 * each marking that applies. Color chooses a pigment, lets Creamed replace it with its cream name,
 * and sets the other dilution words before or after that. Nothing is kept between calls, so the
 * phrase depends on the phenotype alone.
 */
namespace Klavern.Family;

/// <summary>Names a coat as horse people do.</summary>
internal static class CoatWords
{
    public static string Describe(HorsePhenotype coat) => string.Join(", ", [Color(coat), .. Markings(coat)]);

    private static string Color(HorsePhenotype coat)
    {
        // White leaves out pigment and dilutions, but Describe still adds the markings, as in
        // "white, tobiano".
        if (coat.BaseColor == HorseColor.White) return "white";

        string pigment = coat.BayPattern switch
        {
            BayType.SealBay => "seal bay",
            BayType.Bay => "bay",
            BayType.WildBay => "wild bay",
            _ => coat.HasEumelaninColor ? "black" : "chestnut",
        };
        var words = new List<string>();
        // These two tests look at the pigment before Creamed renames it, so a flaxen chestnut with
        // single cream becomes "flaxen palomino".
        if (coat.HasFlaxenDilution && pigment == "chestnut") words.Add("flaxen");
        if (coat.HasSilverDappleDilution && pigment != "chestnut") words.Add("silver");
        words.Add(Creamed(coat, pigment));
        if (coat.HasPearlDilution) words.Add("pearl");
        if (coat.HasChampagneDilution) words.Add("champagne");
        if (coat.HasDorsalStripe) words.Add("dun");
        return string.Join(' ', words);
    }

    /// <summary>
    /// The arms are tried in order, so single cream wins if both flags are set. The three bay
    /// patterns share "buckskin" and "perlino", and the kind of bay is then lost.
    /// </summary>
    private static string Creamed(HorsePhenotype coat, string pigment) => (pigment, coat.HasCreamDilution, coat.HasDoubleCreamDilution) switch
    {
        ("chestnut", true, _) => "palomino",
        ("chestnut", _, true) => "cremello",
        ("black", true, _) => "smoky black",
        ("black", _, true) => "smoky cream",
        (_, true, _) => "buckskin",
        (_, _, true) => "perlino",
        _ => pigment,
    };

    private static IEnumerable<string> Markings(HorsePhenotype coat)
    {
        if (coat.IsSooty) yield return "sooty";
        if (coat.IsRoan) yield return "roan";
        if (coat.IsRabicano) yield return "rabicano";
        if (coat.IsTobiano) yield return "tobiano";
        if (coat.IsOvero) yield return "overo";
        if (coat.IsSabino) yield return "sabino";
        // A white coat gets no "much sabino", though its other markings are still named.
        if (coat.IsDoubleSabino && coat.BaseColor != HorseColor.White) yield return "much sabino";
        if (coat.IsSplashed) yield return "splashed white";
        if (coat.IsDoubleSplashed) yield return "much splashed white";
        if (coat.IsVarnishRoan || coat.IsDoubleVarnishRoan) yield return "varnish roan";
        if (coat.IsLeopardAppaloosa || coat.IsDoubleLeopardAppaloosa) yield return "leopard spots";
        if (coat.IsBlanketAppaloosa) yield return "spotted blanket";
        if (coat.IsSnowCapAppaloosa) yield return "snow cap";
        if (coat.IsFewSpotAppaloosa) yield return "few spots";
    }
}
