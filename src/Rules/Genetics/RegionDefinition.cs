namespace Klavern.Genes;

/// <summary>A linkage group: its genes are always inherited together.</summary>
public sealed class RegionDefinition(params IEnumerable<GeneDefinition> genes)
{
    public IReadOnlyList<GeneDefinition> Genes { get; } = [.. genes.Distinct()];
}
