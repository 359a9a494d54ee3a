using Klavern.Genes;

namespace Klavern;

/// <summary>The horse as a species: its coat genes, which of them travel together, and horses without parents.</summary>
public static partial class HorseGenes
{
    public const string RegisteredGeneDefinitionType = "horse";

    public static readonly GeneDictionary<AllelePicker> AllelePickers = new();

    public static readonly GeneDefinition Eumelanin = BuildGene("E", 0, 50, 1, 50);
    public static readonly GeneDefinition Agouti = BuildGene("A", 0, 40, 1, 10, 2, 40, 3, 10);
    public static readonly GeneDefinition Grey = BuildGene("G", 0, 100, 1, 0);
    public static readonly GeneDefinition CreamDilute = BuildGene("Cr", 0, 95, 1, 1, 2, 4);
    public static readonly GeneDefinition Dun = BuildGene("D", 0, 95, 1, 5);
    public static readonly GeneDefinition Champagne = BuildGene("Ch", 0, 97, 1, 3);
    public static readonly GeneDefinition Flaxen = BuildGene("F", 0, 20, 1, 80);
    public static readonly GeneDefinition SilverDapple = BuildGene("Z", 0, 90, 1, 10);
    public static readonly GeneDefinition Rabicano = BuildGene("Rb", 0, 98, 1, 2);
    public static readonly GeneDefinition Sooty = BuildGene("STY", 0, 85, 1, 15);
    public static readonly GeneDefinition Kit = BuildGene("KIT", 0, 96, 1, 1, 2, 1, 3, 1, 4, 1);
    public static readonly GeneDefinition SplashedWhite = BuildGene("SPL", 0, 98, 1, 2);
    public static readonly GeneDefinition Overo = BuildGene("O", 0, 97, 1, 3);
    public static readonly GeneDefinition VarnishRoan = BuildGene("Lp", 0, 95, 1, 5);
    public static readonly GeneDefinition Pattern1 = BuildGene("PATN1", 0, 95, 1, 5);
    public static readonly GeneDefinition Pattern2 = BuildGene("PATN2", 0, 95, 1, 5);

    public static readonly GenomeDefinition HorseGenomeDefinition = BuildGenomeDefinition();

    /// <summary>Makes the genome map of horses known to this process: no horse can be made or read before.</summary>
    public static void Register() => GenomeDefinition.RegisterGenomeDefinition(RegisteredGeneDefinitionType, HorseGenomeDefinition);

    /// <summary>In the order in which random horses draw them.</summary>
    private static GeneDefinition[] AllGenes =>
    [
        Eumelanin, Agouti, Grey, CreamDilute, Dun, Champagne, Flaxen, SilverDapple, Rabicano, Sooty,
        Kit, SplashedWhite, Overo, VarnishRoan, Pattern1, Pattern2,
    ];

    /// <summary>A gene from pairs of allele id and its odds in percent.</summary>
    public static GeneDefinition BuildGene(string name, params int[] idsAndPercentages)
    {
        if (idsAndPercentages.Length % 2 != 0) throw new ArgumentException("Expecting int pairs!");

        var picker = new AllelePicker();
        foreach (var pair in idsAndPercentages.Chunk(2)) picker.SetProbability(pair[0], pair[1]);
        picker.Validate();

        AllelePickers[name] = picker;
        return new GeneDefinition(name, picker.AlleleIds);
    }

    /// <summary>A horse without parents. The mare's side is drawn first, then the stallion's.</summary>
    public static Genome CreateRandomGenome(Random? random = null)
    {
        random ??= SharedRandom.NewSource();
        var genome = new Genome(RegisteredGeneDefinitionType, random);
        genome.SetParentAlleles(Parent.Mare, CreateRandomAlleleSet(random));
        genome.SetParentAlleles(Parent.Stallion, CreateRandomAlleleSet(random));
        return genome;
    }

    /// <summary>The alleles of a plain chestnut: none of them does anything.</summary>
    public static AlleleSet CreateDefaultAlleleSet() => [.. AllGenes.Select(gene => new Allele(gene, AbsenceAllele(gene)))];

    /// <summary>The allele that leaves the coat alone: for flaxen, which needs two, it is not 0.</summary>
    internal static int AbsenceAllele(GeneDefinition gene) => gene == Flaxen ? (int)FlaxenAlleles.Nothing : 0;

    private static AlleleSet CreateRandomAlleleSet(Random random) =>
        [.. AllGenes.Select(gene => new Allele(gene, AllelePickers[gene].GetRandomAllele(random)))];

    private static GenomeDefinition BuildGenomeDefinition()
    {
        var definition = new GenomeDefinition(numberOfParents: 2);
        definition.AddRegion(Eumelanin, Kit);
        foreach (var gene in AllGenes) definition.AddRegion(gene);
        return definition;
    }

    /// <summary>The slots of a horse's genome.</summary>
    public static class Parent
    {
        public const int Mare = 0;
        public const int Stallion = 1;
    }
}
