using System.Text;
using System.Text.Json.Serialization;

namespace Klavern.Genes;

/// <summary>
/// The genome of one individual: per region and gene, one allele from each parent.
/// A genome is complete once the alleles of every parent are set; only a complete one can be crossed or shown.
/// </summary>
[JsonConverter(typeof(GenomeJsonConverter))]
public sealed class Genome
{
    private readonly string _type;
    private readonly List<GeneDictionary<Allele[]>> _regions;
    private readonly GenomeDefinition _genomeDefinition;
    private Random? _random;

    /// <summary>An empty genome. The generator decides what it hands on as a parent; without one, chance does.</summary>
    public Genome(string type, Random? random = null)
    {
        _type = type;
        _genomeDefinition = GenomeDefinition.GetRegisteredDefinition(type);
        _random = random;
        _regions = [.. _genomeDefinition.Regions.Select(EmptyRegion)];
    }

    internal Genome(string type, List<GeneDictionary<Allele[]>> regions)
    {
        _type = type;
        _regions = regions;
        _genomeDefinition = GenomeDefinition.GetRegisteredDefinition(type);
    }

    /// <summary>A new view: every gene with its alleles in the order of the parents.</summary>
    public GeneDictionary<List<Allele>> Genes
    {
        get
        {
            var genes = new GeneDictionary<List<Allele>>();
            foreach (var (gene, alleles) in _regions.SelectMany(region => region))
                genes[gene] = [.. alleles.Take(_genomeDefinition.NumberOfParents)];
            return genes;
        }
    }

    internal string Type => _type;

    internal IReadOnlyList<GeneDictionary<Allele[]>> Regions => _regions;

    /// <summary>A child whose alleles in slot i come from parent i. A given generator takes the place of the parents' own.</summary>
    public static Genome CrossGenomes(IReadOnlyList<Genome> parents, Random? random = null)
    {
        if (parents.Count == 0) throw new ArgumentException("There must be at least one parent in a cross");

        var definition = GenomeDefinition.GetRegisteredDefinition(parents[0]._type);
        if (definition.NumberOfParents != parents.Count) throw new ArgumentException("All required parents must be used in a cross");
        if (parents.Skip(1).Any(parent => parent._genomeDefinition != definition)) throw new ArgumentException("All parents must use the same genome map");

        var child = new Genome(parents[0]._type, random);
        for (int parent = 0; parent < parents.Count; parent++)
            child.SetParentAlleles(parent, parents[parent].SelectGenesForCross(random));
        return child;
    }

    /// <summary>What this genome hands on to one child: each region whole, from one of its own parents.</summary>
    public AlleleSet SelectGenesForCross(Random? random = null)
    {
        random ??= _random ??= SharedRandom.NewSource();
        var gamete = new AlleleSet();
        foreach (var region in _regions)
        {
            int slot = random.Next(_genomeDefinition.NumberOfParents);
            foreach (var alleles in region.Values) gamete.Add(alleles[slot]);
        }
        return gamete;
    }

    /// <summary>Stores all of the alleles or, when one of them is not valid, none.</summary>
    public void SetParentAlleles(int parent, AlleleSet alleles)
    {
        if (parent < 0 || parent >= _genomeDefinition.NumberOfParents)
            throw new ArgumentException($"Attempting to set alleles from invalid parent {parent}; valid range is [0, {_genomeDefinition.NumberOfParents})");

        var invalid = alleles.FirstOrDefault(allele => !_genomeDefinition.IsValidAllele(allele));
        if (invalid is not null) throw new ArgumentException($"Allele {invalid} is not valid according to the genome map");

        foreach (var allele in alleles) EditAllele(parent, allele);
    }

    /// <summary>Puts an allele into the genome unchecked.</summary>
    public void EditAllele(int parent, Allele allele)
    {
        foreach (var region in _regions)
            if (region.TryGetValue(allele.Name, out var slots)) slots[parent] = allele;
    }

    public override string ToString()
    {
        var text = new StringBuilder();
        foreach (var alleles in Genes.Values)
        {
            foreach (var allele in alleles) text.Append(allele).Append(' ');
            text.Append("/ ");
        }
        return text.ToString().TrimEnd('/', ' ');
    }

    private GeneDictionary<Allele[]> EmptyRegion(RegionDefinition definition)
    {
        var region = new GeneDictionary<Allele[]>();
        foreach (var gene in definition.Genes) region.Add(gene, new Allele[_genomeDefinition.NumberOfParents]);
        return region;
    }
}
