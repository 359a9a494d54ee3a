using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>A lease as an upright card: how many stalls, for how many years, for how many horseshoes.</summary>
public sealed class ExpansionOfferComponent : UIComponentBase
{
    public static BkEvent<ExpansionOfferComponent> OnSelected = new();

    public Text StableCount = null!;
    public Text Years = null!;
    public Text HorseshoeCost = null!;

    public NamedOffer MyOffer { get; private set; } = null!;

    public void SetData(NamedOffer offer)
    {
        MyOffer = offer;
        var lease = offer.FilterAwards<LeaseAward>().First();
        StableCount.Value = "+" + lease.NumberSlotsUnlocked.ToDigits();
        Years.Value = UIUtils.DurationToShortDate(lease.DurationInMonths);
        HorseshoeCost.Value = UIUtils.ToKmbOrNot(offer.VcPrice.Horseshoes, useKmb: false);
    }

    public void OnTapped() => OnSelected.RaiseFrom(this);
}
