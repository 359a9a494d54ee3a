namespace Klavern;

/// <summary>An item that reveals a horse's coat. It is used up at once and never shown as an item, so it has no texts.</summary>
public sealed class PhenotypeKit(KitQuality quality) : GeneticKit(quality)
{
    public override bool DecodeGenes(Horse target) => true;

    public override string GetUnlocalizedID() => "phenotype_kit";
    public override LocalizedString GetName() => throw new NotImplementedException();
    public override LocalizedString GetDescription() => throw new NotImplementedException();
    public override ItemCategory GetItemCategory() => throw new NotImplementedException();
}
