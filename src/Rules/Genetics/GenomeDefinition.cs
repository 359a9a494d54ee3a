using System.Collections.Concurrent;

namespace Klavern.Genes;

/// <summary>The genome map of a species: how many parents everyone has, and which genes travel together.</summary>
public sealed class GenomeDefinition(int numberOfParents)
{
    private static readonly ConcurrentDictionary<string, GenomeDefinition> RegisteredGenomeDefinitions = new();

    private readonly List<RegionDefinition> _regions = [];

    public int NumberOfParents { get; } = numberOfParents;

    public IReadOnlyList<RegionDefinition> Regions => _regions;

    /// <summary>Has to happen before the first genome of that type is made or read.</summary>
    public static void RegisterGenomeDefinition(string type, GenomeDefinition definition) => RegisteredGenomeDefinitions[type] = definition;

    public static GenomeDefinition GetRegisteredDefinition(string type)
    {
        if (RegisteredGenomeDefinitions.TryGetValue(type, out var definition)) return definition;

        Logger.Error($"Could not find registered genome of type '{type}'");
        throw new KeyNotFoundException($"No genome definition is registered as '{type}'.");
    }

    public void AddRegion(params GeneDefinition[] genes) => AddRegion(new RegionDefinition(genes));

    /// <summary>A gene belongs to one region only: a region that repeats a gene, or has none, is left out.</summary>
    public void AddRegion(RegionDefinition region)
    {
        if (region.Genes.Count > 0 && !DefinitionContainsAnyGenes(region.Genes)) _regions.Add(region);
    }

    public bool IsValidAllele(Allele allele) =>
        _regions.SelectMany(region => region.Genes).Any(gene => gene.Gene == allele.Name && gene.IsValidAllele(allele));

    private bool DefinitionContainsAnyGenes(IEnumerable<GeneDefinition> genes) =>
        _regions.SelectMany(region => region.Genes).Intersect(genes).Any();
}
