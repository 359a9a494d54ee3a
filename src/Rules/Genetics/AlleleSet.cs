using System.Collections.ObjectModel;

namespace Klavern.Genes;

/// <summary>The alleles that one parent hands on, each held once, in the order they were added.</summary>
public sealed class AlleleSet : Collection<Allele>
{
    protected override void InsertItem(int index, Allele item)
    {
        if (!Contains(item)) base.InsertItem(index, item);
    }
}
