/*
 * Maps short names to actions that open the store, its offer popups, the insufficient-funds popup
 * and the purchase confirmation, with fixed sample arguments where they need them.
 */
namespace Klavern;

/// <summary>The store's tabs, the offer popups and what frames a purchase.</summary>
internal sealed class StoreGallery : GalleryPage
{
    public override string Title => "Store";

    /// <summary>
    /// Built anew at each read. The lambdas delay the lookups, so the current horse and the
    /// cash_15000 offer are fetched only when their action runs.
    /// </summary>
    public override Dictionary<string, Action> Views => new()
    {
        ["store"] = () => PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency),
        ["offer-actions"] = ActionPurchaseInterventionPopup.Open,
        ["offer-rest"] = () => RejuvenationPurchaseInterventionPopup.Open(User.CurrentHorse!),
        ["offer-early-rest"] = () => OptionalRejuvenationPurchaseInterventionPopup.Open(),
        ["offer-stall"] = () => StableSlotPurchaseInterventionPopup.Open(),
        ["too-dear"] = () => PopupLoader.LoadInsufficientFundsPopup(new VirtualCurrencyBundle(horseshoes: 100)),
        ["bought"] = () => Manager.LoadIAPConfirmationPopup(OfferManager.GetStoreOffer("cash_15000"), new Dictionary<string, uint>(), null),
    };
}
