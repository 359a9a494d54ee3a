namespace Klavern;

public static partial class PopupLoader
{
    /// <param name="tab">One of <see cref="StoreTabs"/>.</param>
    /// <param name="popupToReload">Opens again when the player leaves the store.</param>
    /// <param name="deepLinkOffer">Offered at once, as if its row had been tapped.</param>
    /// <param name="offerInView">The id of the offer to which the tab scrolls.</param>
    public static void LoadInAppPurchasesPopup(
        string tab, Popups? popupToReload = null, DisplayOffer? deepLinkOffer = null, string gachaGroupId = "", string? offerInView = null) =>
        InAppPurchasesPopup.Open(tab, popupToReload, deepLinkOffer, gachaGroupId, offerInView);
}
