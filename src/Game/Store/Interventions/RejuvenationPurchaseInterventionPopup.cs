using Klavern.Engine;
using Klavern.Inventory;
using Klavern.Offers;

namespace Klavern;

/// <summary>The popup for a horse that has no energy left. There is no way out but a rest, and one of them is free.</summary>
public class RejuvenationPurchaseInterventionPopup : PurchaseInterventionPopup
{
    private const string HorseKey = "horse";

    protected string HorseId { get; set; } = "";

    public static void Open(Horse horse, Action? onClose = null) => PopupLoader.LoadPopup(Popups.PopupRejuvenationPurchaseIntervention, new ScreenParams
    {
        [HorseKey] = horse.ID,
        [ScreenParamHelper.HIDE_CLOSE_BUTTON] = true,
        [ScreenParamHelper.CLOSE_CALLBACK] = onClose == null ? null : new BkAction(onClose),
    });

    protected internal override bool MustBeAnswered => GetScreenParam<bool>(ScreenParamHelper.HIDE_CLOSE_BUTTON);

    protected override void SetData() => HorseId = GetScreenParam(HorseKey, "")!;
    protected override List<DisplayOffer> GetOffers() => OfferManager.GetStoreOffers(OfferTag.rejuvenation);
    protected override int CheckAmountOwned(DisplayOffer offer) => offer.IsFree ? Unlimited : (int)User.Inventory.AmountOwned(RestOf(offer));
    protected override void OnPurchaseComplete(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems) => Use(newItems.Keys.First());
    protected override void UseFromInventory(DisplayOffer offer) => Use(User.Inventory.FindBin(RestOf(offer))!.Id);

    protected override bool IsOfUse(AwardEnvelope award) => award.Type == AwardTypes.RejuvenationItem;

    private void Use(string binId) => Game.Rejuvenate(HorseId, binId, () => Tweens.Call(0.0001, GoHome), OnUseFailed);

    private void GoHome()
    {
        ClosePopup();
        UIUtils.ReturnToMainMenu();
    }

    private static RejuvenationItem RestOf(DisplayOffer offer) => ItemTypeFactory.BuildFromAward(offer.FilterAwards<RejuvenationAward>().First());
}
