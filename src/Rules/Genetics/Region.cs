namespace Klavern.Genes;

/// <summary>Alleles that travel together.</summary>
public sealed class Region(params IEnumerable<Allele> alleles)
{
    public AlleleSet Alleles { get; } = [.. alleles];
}
