/*
 * An inventory item that carries a fixed number of action points, made from a server record or,
 * through ItemTypeFactory, from an award.
 */
namespace Klavern.Inventory;

public sealed class ActionPack(int amountGained) : DisplayableItem
{
    public ActionPack(Model.ActionPack record) : this(record.AmountGained) { }

    /// <summary>How many action points the pack gives.</summary>
    public int AmountGained { get; } = amountGained;

    public override string GetUnlocalizedID() => "action_pack";
    public override LocalizedString GetName() => BkLoc.T("ACTIONRECHARGE");
    public override LocalizedString GetDescription() => BkLoc.T("ACTIONRECHARGE");
    public override ItemCategory GetItemCategory() => ItemCategory.ActionPack;

    /// <summary>
    /// The amount alone decides equality, so it also serves as the hash: two packs of 5 are equal
    /// and both hash to 5.
    /// </summary>
    public override bool Equals(object? other) => other is ActionPack pack && pack.AmountGained == AmountGained;
    public override int GetHashCode() => AmountGained;
}
