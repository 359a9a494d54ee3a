using Klavern.Engine;

namespace Klavern;

/// <summary>A row that leases stalls: how many, and for how long.</summary>
public sealed class LeaseStoreItem : StoreItem
{
    public Text? SpecialCount;

    public override void SetData(DisplayOffer offer)
    {
        base.SetData(offer);
        ItemCountLabel.Value = UIUtils.DurationToShortDate(offer.FilterAwards<LeaseAward>().First().DurationInMonths);
        SpecialCount?.Value = "+" + offer.Count?.ToDigits();
    }
}
