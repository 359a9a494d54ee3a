using Klavern.Genes;

namespace Klavern;

/// <summary>A horse's genes and the coat they give. The coat is worked out once: whoever edits the genes makes a new module.</summary>
public sealed class GeneticsModule : Module
{
    /// <summary>Makes a random horse's genes.</summary>
    public GeneticsModule() : this(HorseGenes.CreateRandomGenome()) { }

    public GeneticsModule(Genome genes, bool isPhenotypeRevealed = false)
    {
        Genes = genes;
        Phenotype = new HorsePhenotype(genes);
        IsPhenotypeRevealed = isPhenotypeRevealed;
    }

    /// <summary>Makes a module for a coat that is only looked at; its genes have nothing to do with it.</summary>
    public GeneticsModule(HorsePhenotype phenotype) => (Genes, Phenotype) = (HorseGenes.CreateRandomGenome(), phenotype);

    public GeneticsModule(Genome genes, List<GeneticKit>? kitsApplied) : this(genes) => KitsApplied = kitsApplied ?? [];

    public Genome Genes { get; private set; }
    public HorsePhenotype Phenotype { get; }

    /// <summary>Whether the player knows the coat's traits.</summary>
    public bool IsPhenotypeRevealed { get; }

    /// <summary>The kits that the player has used on the horse, in that order.</summary>
    public List<GeneticKit> KitsApplied { get; } = [];

    public void ApplyKit(GeneticKit kit) => KitsApplied.Add(kit);

    /// <summary>Takes the genes of a foal of these parents. One parent alone shares its genes; none gives a random horse.</summary>
    public void CreateGenes(Horse? firstParent = null, Horse? secondParent = null)
    {
        var (first, second) = (GenesOf(firstParent), GenesOf(secondParent));
        if (first == null || second == null)
        {
            Genes = first ?? second ?? HorseGenes.CreateRandomGenome();
            return;
        }
        Genes = Genome.CrossGenomes([first, second]);
        if (MyHorse?.FindModule<BloodlineModule>() is { } bloodline)
            (bloodline.Parent1, bloodline.Parent2) = (firstParent!.ID, secondParent!.ID);
    }

    private static Genome? GenesOf(Horse? parent)
    {
        if (parent == null) return null;
        var genetics = parent.FindModule<GeneticsModule>();
        if (genetics == null) Logger.Warning($"{parent.Name} did not have any genetic information.  Ignoring.");
        return genetics?.Genes;
    }
}
