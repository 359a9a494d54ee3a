namespace Klavern.Genes;

/// <summary>A gene of a species and the allele ids it allows. Two definitions are the same gene only when they are the same object.</summary>
public sealed class GeneDefinition(string gene, params IEnumerable<int> validAlleles)
{
    /// <summary>Compares definitions by their gene names instead.</summary>
    public static readonly IEqualityComparer<GeneDefinition> GeneComparer = new GeneEqualityComparer();

    public string Gene { get; } = gene;

    public IReadOnlyList<int> ValidAlleles { get; } = [.. validAlleles.Distinct()];

    public static implicit operator string(GeneDefinition definition) => definition.Gene;

    /// <summary>Looks at the id alone: whether the allele belongs to this gene is for the caller to know.</summary>
    public bool IsValidAllele(Allele allele) => ValidAlleles.Contains(allele.Id);

    public override string ToString() => Gene;

    private sealed class GeneEqualityComparer : IEqualityComparer<GeneDefinition>
    {
        public bool Equals(GeneDefinition? x, GeneDefinition? y) => ReferenceEquals(x, y) || (x is not null && y is not null && x.Gene == y.Gene);

        public int GetHashCode(GeneDefinition definition) => definition.Gene.GetHashCode();
    }
}
