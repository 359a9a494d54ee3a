/*
 * An inventory item defined by two numbers, the energy it gives and the months until it works,
 * taken from a server record or an award.
 */
namespace Klavern.Inventory;

/// <summary>A spa visit: energy for a tired horse, at once or after some months of rest.</summary>
public sealed class RejuvenationItem(uint rechargeAmount, uint waitTimeInMonths) : DisplayableItem
{
    public RejuvenationItem(Model.RejuvenationItem record) : this(record.RechargeAmount, record.MonthsTillEffect) { }

    public uint RechargeAmount { get; } = rechargeAmount;
    public uint WaitTimeInMonths { get; } = waitTimeInMonths;

    public override string GetUnlocalizedID() => "spa_visit";
    public override LocalizedString GetName() => BkLoc.T("Spa Visit");
    public override LocalizedString GetDescription() => BkLoc.T("Horse Rejuvenation");
    public override ItemCategory GetItemCategory() => ItemCategory.RejuvenationItem;

    /// <summary>
    /// Both numbers must match: 50 at once and 50 after 2 months are different items, though they
    /// share id and texts.
    /// </summary>
    public override bool Equals(object? other) =>
        other is RejuvenationItem item && item.RechargeAmount == RechargeAmount && item.WaitTimeInMonths == WaitTimeInMonths;

    /// <summary>
    /// Uses the same two fields as Equals, so that equal items hash alike; change both together.
    /// </summary>
    public override int GetHashCode() => HashCode.Combine(RechargeAmount, WaitTimeInMonths);
}
