/*
 * Turns a genome into the colours of body, bay areas, mane and tail plus a set of flags, all
 * within the constructor. The steps run in a fixed order: base colours first, then the dilutions
 * that work on them, then the white and spotted patterns, which may overwrite colours and clear
 * flags set earlier. GeneReader answers the steps' questions by counting allele ids, and the steps
 * hand their results on through the properties. Afterwards BodyColor and ToApi only read those
 * properties.
 */
using Klavern.Genes;
using Klavern.Model;
using static Klavern.HorseGenes;

namespace Klavern;

/// <summary>
/// The visible coat of a horse. The same genome always gives the same coat, and equal coats are equal values,
/// so they can serve as keys of painted textures. A coat does not follow later edits of its genome.
/// </summary>
public sealed record HorsePhenotype
{
    /// <summary>
    /// Looked up by undiluted colour, then by part, then by dilution. The first two levels need an
    /// entry for black and chestnut with all four parts, because Dilute indexes them directly and a
    /// missing key throws; a missing dilution merely leaves that part unchanged by it.
    /// </summary>
    private static readonly Dictionary<HorseGenes.Color, Dictionary<HorsePalette, Dictionary<DilutionType, DilutionFactor>>> DilutionFactors =
        DilutionFactorsBuilder.Build();

    public HorsePhenotype(Genome genome)
    {
        var genes = new GeneReader(genome.Genes);
        SetBaseColors(genes);
        // Spreading into an array runs the iterator once to its end, which is also what sets the
        // dilution flags. Passed on lazily, it would run again for every part that is diluted.
        Dilute([.. ActingDilutions(genes)]);
        AddPatterns(genes);
        AddAppaloosa(genes);
    }

    /// <summary>
    /// The setters serve the construction steps. A change after that would alter the hash code, and
    /// a coat already used as a dictionary key could no longer be found.
    /// </summary>
    public HorseGenes.Color BaseColor { get; private set; }
    public HorseGenes.Color BayColor { get; private set; }
    public HorseGenes.Color ManeColor { get; private set; }
    public HorseGenes.Color TailColor { get; private set; }
    public BayType BayPattern { get; private set; }

    /// <summary>What the horse looks like from afar: a bay's base colour shows only at its points, unless white covers all.</summary>
    public HorseGenes.Color BodyColor => BayPattern is BayType.Bay or BayType.WildBay && BaseColor != HorseColor.White ? BayColor : BaseColor;

    public bool HasEumelaninColor { get; private set; }
    public bool HasCreamDilution { get; private set; }
    public bool HasDoubleCreamDilution { get; private set; }
    public bool HasPearlDilution { get; private set; }
    public bool HasChampagneDilution { get; private set; }
    public bool HasFlaxenDilution { get; private set; }
    public bool HasSilverDappleDilution { get; private set; }
    public bool HasLegBarring { get; private set; }
    public bool HasDorsalStripe { get; private set; }
    public bool IsSooty { get; private set; }
    public bool IsSplashed { get; private set; }
    public bool IsDoubleSplashed { get; private set; }
    public bool IsRoan { get; private set; }
    public bool IsTobiano { get; private set; }
    public bool IsSabino { get; private set; }
    public bool IsDoubleSabino { get; private set; }
    public bool IsRabicano { get; private set; }
    public bool IsOvero { get; private set; }
    public bool IsVarnishRoan { get; private set; }
    public bool IsDoubleVarnishRoan { get; private set; }
    public bool IsLeopardAppaloosa { get; private set; }
    public bool IsDoubleLeopardAppaloosa { get; private set; }
    public bool IsBlanketAppaloosa { get; private set; }
    public bool IsSnowCapAppaloosa { get; private set; }
    public bool IsFewSpotAppaloosa { get; private set; }

    /// <summary>The coat as horse records carry it.</summary>
    public HorseAppearance ToApi() => new()
    {
        BaseColor = BaseColor.ToApi(),
        BayColor = BayColor.ToApi(),
        ManeColor = ManeColor.ToApi(),
        TailColor = TailColor.ToApi(),
        BayPattern = BayPattern.ToString(),
        HasEumelaninColor = HasEumelaninColor,
        HasCreamDilution = HasCreamDilution,
        HasDoubleCreamDilution = HasDoubleCreamDilution,
        HasPearlDilution = HasPearlDilution,
        HasChampagneDilution = HasChampagneDilution,
        HasFlaxenDilution = HasFlaxenDilution,
        HasSilverDappleDilution = HasSilverDappleDilution,
        HasLegBarring = HasLegBarring,
        HasDorsalStripe = HasDorsalStripe,
        IsSooty = IsSooty,
        IsSplashed = IsSplashed,
        IsDoubleSplashed = IsDoubleSplashed,
        IsRoan = IsRoan,
        IsTobiano = IsTobiano,
        IsSabino = IsSabino,
        IsDoubleSabino = IsDoubleSabino,
        IsRabicano = IsRabicano,
        IsOvero = IsOvero,
        IsVarnishRoan = IsVarnishRoan,
        IsDoubleVarnishRoan = IsDoubleVarnishRoan,
        IsLeopardAppaloosa = IsLeopardAppaloosa,
        IsDoubleLeopardAppaloosa = IsDoubleLeopardAppaloosa,
        IsBlanketAppaloosa = IsBlanketAppaloosa,
        IsSnowCapAppaloosa = IsSnowCapAppaloosa,
        IsFewSpotAppaloosa = IsFewSpotAppaloosa,
    };

    private void SetBaseColors(GeneReader genes)
    {
        // Highest takes the largest allele id, so dominance rests on the numbering of the allele
        // enums: renumbering their members would change coats.
        if (genes.Highest(Eumelanin) == (int)EumelaninAlleles.BlackPigment)
        {
            var agouti = (AgoutiAlleles)genes.Highest(Agouti);
            BaseColor = HorseColor.Black;
            // White stands for "no bay areas" here. Dilute leaves it alone, and BodyColor does not
            // show it because BayPattern is then None.
            BayColor = agouti == AgoutiAlleles.Nothing ? HorseColor.White : HorseColor.Chestnut;
            BayPattern = agouti switch
            {
                AgoutiAlleles.BlackToSoftAreas => BayType.SealBay,
                AgoutiAlleles.BlackToPoints => BayType.Bay,
                AgoutiAlleles.BlackToExtremePoints => BayType.WildBay,
                _ => BayType.None,
            };
            // Bay and WildBay show BayColor on the body, so the flag is kept for black horses
            // whose BaseColor shows there.
            HasEumelaninColor = BayPattern is BayType.None or BayType.SealBay;
        }
        else
        {
            BaseColor = BayColor = HorseColor.Chestnut;
        }
        // Mane and tail start from the undiluted colour, since Dilute looks up their own factors
        // by it.
        ManeColor = TailColor = BaseColor;
    }

    private IEnumerable<DilutionType> ActingDilutions(GeneReader genes)
    {
        var creams = genes.Count(CreamDilute, (int)CreamDiluteAlleles.CreamDilute);
        // One cream allele acts only beside Nothing. A pair of cream and pearl gives creams == 1
        // but no Nothing, so it sets none of the cream and pearl flags.
        HasCreamDilution = creams == 1 && genes.Count(CreamDilute, (int)CreamDiluteAlleles.Nothing) == 1;
        HasDoubleCreamDilution = creams == 2;
        HasPearlDilution = genes.Count(CreamDilute, (int)CreamDiluteAlleles.Pearl) == 2;
        HasChampagneDilution = genes.Has(Champagne, (int)ChampagneAlleles.Champagne);
        HasSilverDappleDilution = genes.Has(SilverDapple, (int)SilverDappleAlleles.SilverDapple);
        // The flag follows the genes alone: it is set on a black horse too, whether or not black
        // has a flaxen factor.
        HasFlaxenDilution = genes.Count(Flaxen, (int)FlaxenAlleles.Flaxen) == 2;

        // Dun sets no dilution flag; AddPatterns reads the gene again for the markings.
        if (genes.Has(Dun, (int)DunAlleles.Dun)) yield return DilutionType.Dun;
        if (HasCreamDilution) yield return DilutionType.Cream;
        if (HasDoubleCreamDilution) yield return DilutionType.DoubleCream;
        if (HasPearlDilution) yield return DilutionType.Pearl;
        if (HasChampagneDilution) yield return DilutionType.Champagne;
        if (HasSilverDappleDilution) yield return DilutionType.SilverDapple;
        if (HasFlaxenDilution) yield return DilutionType.Flaxen;
    }

    private void Dilute(DilutionType[] dilutions)
    {
        BaseColor = Diluted(HorsePalette.Base, BaseColor);
        BayColor = Diluted(HorsePalette.Secondary, BayColor);
        ManeColor = Diluted(HorsePalette.Mane, ManeColor);
        TailColor = Diluted(HorsePalette.Tail, TailColor);

        HorseGenes.Color Diluted(HorsePalette part, HorseGenes.Color color)
        {
            if (color == HorseColor.White) return color;

            var factors = DilutionFactors[color][part];
            // Dilutions without a factor for this colour and part drop out, and the others keep
            // the order in which ActingDilutions yields them.
            return DilutionFactor.Dilute(color, [.. dilutions.Where(factors.ContainsKey).Select(dilution => factors[dilution])]);
        }
    }

    /// <summary>The order counts: a white coat clears what came before it, and later patterns show on it.</summary>
    private void AddPatterns(GeneReader genes)
    {
        var splashes = genes.Count(SplashedWhite, (int)SplashedWhiteAlleles.SplashedWhite);
        var sabinos = genes.Count(Kit, (int)KitAlleles.Sabino);

        HasLegBarring = HasDorsalStripe = genes.Has(Dun, (int)DunAlleles.Dun);
        IsSooty = genes.Has(Sooty, (int)SootyAlleles.Sooty);
        IsSplashed = splashes == 1;
        IsRabicano = genes.Has(Rabicano, (int)RabicanoAlleles.Rabicano);
        IsDoubleSplashed = splashes == 2;
        // This white tail outlasts a later WhiteOut, which clears the flag but not the tail.
        if (IsDoubleSplashed) TailColor = HorseColor.White;
        IsRoan = genes.Has(Kit, (int)KitAlleles.Roan);
        IsOvero = genes.Has(Overo, (int)OveroAlleles.Overo);
        IsTobiano = genes.Has(Kit, (int)KitAlleles.Tobiano);
        if (IsTobiano) ManeColor = TailColor = HorseColor.White;
        IsSabino = sabinos == 1;
        // Must follow the flags above, or they would show on the white body. One White and one
        // Tobiano allele give a white body whose mane and tail are already white from the tobiano
        // step.
        if (genes.Has(Kit, (int)KitAlleles.White)) WhiteOut();
        // Shares its flag with WhiteOut but keeps BaseColor, so here the body colour survives and
        // just mane and tail turn white.
        if (sabinos == 2)
        {
            IsDoubleSabino = true;
            ManeColor = TailColor = HorseColor.White;
        }
    }

    private void AddAppaloosa(GeneReader genes)
    {
        var varnish = genes.Count(VarnishRoan, (int)VarnishRoanAlleles.VarnishRoan);
        // Without a varnish allele the two pattern genes have no effect.
        if (varnish == 0) return;

        var spots = genes.Count(Pattern1, (int)Pattern1Alleles.Pattern1);
        var blanket = genes.Has(Pattern2, (int)Pattern2Alleles.Pattern2);
        // The first match wins, so spots outrank the blanket: varnish 2 with spots 1 is a few-spot
        // even with a blanket, varnish 2 with spots 0 and a blanket is a snow cap, and varnish 1
        // with neither falls through to varnish roan.
        switch (varnish, spots)
        {
            // Sets no appaloosa flag; the coat ends as a white body, without the dilution and
            // pattern flags that WhiteOut clears.
            case (2, 2): WhiteOut(); break;
            case (2, 1): IsFewSpotAppaloosa = true; break;
            case (2, _) when blanket: IsSnowCapAppaloosa = true; break;
            case (2, _): IsDoubleVarnishRoan = true; break;
            case (_, 2): IsDoubleLeopardAppaloosa = true; break;
            case (_, 1): IsLeopardAppaloosa = true; break;
            case (_, _) when blanket: IsBlanketAppaloosa = true; break;
            default: IsVarnishRoan = true; break;
        }
    }

    /// <summary>Whites the body out; mane, tail, bay areas, dun markings and overo stay as they are.</summary>
    private void WhiteOut()
    {
        // BodyColor turns white with it even on a bay, where it would otherwise return BayColor.
        BaseColor = HorseColor.White;
        HasEumelaninColor = false;
        HasCreamDilution = HasDoubleCreamDilution = HasPearlDilution = false;
        HasChampagneDilution = HasFlaxenDilution = HasSilverDappleDilution = false;
        IsSooty = IsSplashed = IsDoubleSplashed = IsRoan = IsTobiano = IsSabino = IsRabicano = false;
        IsVarnishRoan = IsDoubleVarnishRoan = IsLeopardAppaloosa = IsDoubleLeopardAppaloosa = false;
        IsBlanketAppaloosa = IsSnowCapAppaloosa = IsFewSpotAppaloosa = false;
        IsDoubleSabino = true;
    }

    /// <summary>Counts alleles; a gene that the genome lacks counts as one that does nothing.</summary>
    private readonly struct GeneReader(GeneDictionary<List<Allele>> genes)
    {
        public int Count(GeneDefinition gene, int alleleId) => Alleles(gene).Count(id => id == alleleId);

        public bool Has(GeneDefinition gene, int alleleId) => Count(gene, alleleId) > 0;

        /// <summary>
        /// Needs at least one allele, as Max throws on an empty list. A gene missing from the
        /// dictionary is no problem, because Alleles then supplies two.
        /// </summary>
        public int Highest(GeneDefinition gene) => Alleles(gene).Max();

        private IEnumerable<int> Alleles(GeneDefinition gene)
        {
            if (genes.TryGetValue(gene, out var alleles)) return alleles.Select(allele => allele.Id);

            // Logged at each read, so one missing gene can give several warnings: Dun, for
            // instance, is read in ActingDilutions and again in AddPatterns.
            Logger.Warning($"Missing required gene {gene.Gene}");
            return [AbsenceAllele(gene), AbsenceAllele(gene)];
        }
    }
}
