using Klavern.Engine;

namespace Klavern;

/// <summary>A row that rests a horse, with the energy that it gives back.</summary>
public sealed class RejuvenationStoreItem : StoreItem
{
    public Text RestAmount = null!;

    public override void SetData(DisplayOffer offer)
    {
        base.SetData(offer);
        RestAmount.Value = BkLoc.T("restBoostWithAmount", new BkLocHash("amount", offer.FilterAwards<RejuvenationAward>().First().RechargeAmount.ToDigits()));
    }
}
