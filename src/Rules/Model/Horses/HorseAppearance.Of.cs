using Klavern.Genes;

namespace Klavern.Model;

public sealed partial record HorseAppearance
{
    /// <summary>The only appearance that a horse with this genome can have.</summary>
    public static HorseAppearance Of(Genome genome)
    {
        var coat = new HorsePhenotype(genome);
        return new HorseAppearance
        {
            BaseColor = coat.BaseColor.ToApi(),
            BayColor = coat.BayColor.ToApi(),
            ManeColor = coat.ManeColor.ToApi(),
            TailColor = coat.TailColor.ToApi(),
            BayPattern = coat.BayPattern.ToString(),
            HasEumelaninColor = coat.HasEumelaninColor,
            HasCreamDilution = coat.HasCreamDilution,
            HasDoubleCreamDilution = coat.HasDoubleCreamDilution,
            HasPearlDilution = coat.HasPearlDilution,
            HasChampagneDilution = coat.HasChampagneDilution,
            HasFlaxenDilution = coat.HasFlaxenDilution,
            HasSilverDappleDilution = coat.HasSilverDappleDilution,
            HasLegBarring = coat.HasLegBarring,
            HasDorsalStripe = coat.HasDorsalStripe,
            IsSooty = coat.IsSooty,
            IsSplashed = coat.IsSplashed,
            IsDoubleSplashed = coat.IsDoubleSplashed,
            IsRoan = coat.IsRoan,
            IsTobiano = coat.IsTobiano,
            IsSabino = coat.IsSabino,
            IsDoubleSabino = coat.IsDoubleSabino,
            IsRabicano = coat.IsRabicano,
            IsOvero = coat.IsOvero,
            IsVarnishRoan = coat.IsVarnishRoan,
            IsDoubleVarnishRoan = coat.IsDoubleVarnishRoan,
            IsLeopardAppaloosa = coat.IsLeopardAppaloosa,
            IsDoubleLeopardAppaloosa = coat.IsDoubleLeopardAppaloosa,
            IsBlanketAppaloosa = coat.IsBlanketAppaloosa,
            IsSnowCapAppaloosa = coat.IsSnowCapAppaloosa,
            IsFewSpotAppaloosa = coat.IsFewSpotAppaloosa,
        };
    }
}
