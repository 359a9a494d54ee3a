using static Klavern.DilutionType;
using DilutionFactor = Klavern.HorseGenes.DilutionFactor;

namespace Klavern;

/// <summary>How strongly each dilution acts, by pigment and part of the horse. What is not listed leaves the part alone.</summary>
internal static class DilutionFactorsBuilder
{
    public static Dictionary<HorseGenes.Color, Dictionary<HorsePalette, Dictionary<DilutionType, DilutionFactor>>> Build()
    {
        var blackHair = Factors((DoubleCream, 0.4f), (Pearl, 0.1f), (Champagne, 0.05f), (SilverDapple, 0.8f));
        var chestnutHair = Factors((Flaxen, 0.8f), (Cream, 0.8f), (DoubleCream, 0.95f), (Pearl, 0.2f), (Champagne, 0.9f));
        return new()
        {
            [HorseColor.Black] = new()
            {
                [HorsePalette.Base] = Factors((Dun, 0.5f), (Cream, 0.05f), (DoubleCream, 0.4f), (Pearl, 0.35f), (Champagne, 0.15f), (SilverDapple, 0.1f)),
                [HorsePalette.Secondary] = [],
                [HorsePalette.Mane] = blackHair,
                [HorsePalette.Tail] = blackHair,
            },
            [HorseColor.Chestnut] = new()
            {
                [HorsePalette.Base] = Factors((Dun, 0.5f), (Cream, 0.45f), (DoubleCream, 0.7f), (Pearl, 0.6f), (Champagne, 0.55f)),
                [HorsePalette.Secondary] = Factors((Dun, 0.5f), (Cream, 0.45f), (DoubleCream, 0.7f), (Pearl, 0.6f), (Champagne, 0.6f)),
                [HorsePalette.Mane] = chestnutHair,
                [HorsePalette.Tail] = chestnutHair,
            },
        };
    }

    private static Dictionary<DilutionType, DilutionFactor> Factors(params (DilutionType Type, float Power)[] powers) =>
        powers.ToDictionary(entry => entry.Type, entry => new DilutionFactor(Target(entry.Type), entry.Power));

    private static HorseGenes.Color Target(DilutionType type) => type switch
    {
        Dun => HorseColor.DunTarget,
        Flaxen => HorseColor.FlaxenTarget,
        Cream => HorseColor.CreamTarget,
        DoubleCream => HorseColor.DoubleCreamTarget,
        Pearl => HorseColor.PearlTarget,
        Champagne => HorseColor.ChampagneTarget,
        SilverDapple => HorseColor.SilverDappleTarget,
        _ => throw new ArgumentException("Unexpected dilution type encountered"),
    };
}
