namespace Klavern;

public static partial class PopupLoader
{
    /// <summary>
    /// Tells the player that he lacks money, in place of every open popup, and leads to the store, or to what he has earned and not collected where that
    /// is enough. Versus points are not for sale, so their lack is only stated.
    /// </summary>
    /// <param name="popupToReload">Opens again when the player leaves the store.</param>
    public static void LoadInsufficientFundsPopup(VirtualCurrencyBundle? price, Popups? popupToReload = null)
    {
        CloseAllPopups();
        if (price is { VersusPoints.Value: > 0 })
        {
            LoadGenericPop("WARNING", "notEnoughVsPoints", new PopupButtonData("OKAY"));
            return;
        }
        string funds = BkLoc.T(price == null ? "funds" : UIUtils.VirtualCurrencyTypeKey(price));
        if (price != null && Uncollected.FindMoney(price) is { } waiting)
        {
            LoadGenericPop("GET MORE", new LocalizationKey("fundsUncollected", new BkLocHash("funds", funds)), new PopupButtonData("claim",
                () => waiting.Open(popupToReload is { } popup ? () => LoadPopup(popup) : null)));
            return;
        }
        LoadGenericPop("GET MORE", new LocalizationKey("insufficientFundsBody", new BkLocHash("funds", funds)),
            new PopupButtonData("VisitStore", () => LoadInAppPurchasesPopup(StoreTabs.currency, popupToReload)));
    }
}
