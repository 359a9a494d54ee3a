namespace Klavern;

public static partial class PopupLoader
{
    /// <param name="tab">One of <see cref="StoreTabs"/>.</param>
    /// <param name="popupToReload">Opens again when the player leaves the store.</param>
    /// <param name="deepLinkOffer">Offered at once, as if its row had been tapped.</param>
    public static void LoadInAppPurchasesPopup(string tab, Popups? popupToReload = null, DisplayOffer? deepLinkOffer = null, string gachaGroupId = "")
    {
        var parameters = new ScreenParams { ["tab"] = tab, ["delete_same"] = true };
        if (popupToReload != null) parameters["popupToReload"] = popupToReload;
        if (!TutorialManager.IsV2TutorialDone()) parameters["hide_close_button"] = true;
        else if (deepLinkOffer != null) parameters["deep_link_offer"] = deepLinkOffer;
        if (gachaGroupId.Length > 0) parameters["gacha_deep_link_id"] = gachaGroupId;
        LoadOverlay(Popups.PopupInAppPurchases, parameters);
    }
}
