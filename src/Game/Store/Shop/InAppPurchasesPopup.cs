using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The store popup: four tabs of offers below a banner, and one of card packs. It hides screen and barn while it is open.</summary>
public sealed partial class InAppPurchasesPopup : UIPopupBase
{
    private const string TabKey = "tab", PopupToReloadKey = "popupToReload", OfferKey = "deep_link_offer", CardPackKey = "gacha_deep_link_id",
        OfferInViewKey = "offer_in_view";

    public Toggle CurrencyTab = null!;
    public Toggle ActionsTab = null!;
    public Toggle BreedingTab = null!;
    public Toggle FeaturedTab = null!;
    public Toggle VersusTab = null!;

    public Node NormalPane = null!;
    public ScrollView Scroller = null!;
    public BannerOfferDisplayComponent BannerOfferDisplay = null!;
    public Node DefaultTabHeader = null!;
    public Node ActionTabHeader = null!;
    public Text SectionTitle = null!;

    /// <summary>The button of the sponsor's film, which pays horseshoes: it stands among the money.</summary>
    public WatchToEarnButton SponsorFilm = null!;
    public Node ComingSoonText = null!;
    public Template StoreItemTemplate = null!;
    public Node StoreItemParent = null!;
    public Node StoreItemFeatureParent = null!;

    public GachaPaneComponent GachaPane = null!;

    private bool _hasUncovered;

    /// <summary>Opens in place of every popup: the store is an overlay, and they would lie above it.</summary>
    public static void Open(string tab, Popups? popupToReload, DisplayOffer? deepLinkOffer, string gachaGroupId, string? offerInView)
    {
        var parameters = new ScreenParams { [TabKey] = tab, [PopupToReloadKey] = popupToReload, [CardPackKey] = gachaGroupId, [OfferInViewKey] = offerInView };
        parameters[ScreenParamHelper.DELETE_SAME] = true;
        if (TutorialManager.IsV2TutorialDone()) parameters[OfferKey] = deepLinkOffer;
        else parameters[ScreenParamHelper.HIDE_CLOSE_BUTTON] = true;
        if (WayBack() is { } wayBack) parameters[ScreenParamHelper.CLOSE_CALLBACK] = wayBack;
        PopupLoader.CloseAllPopups();
        PopupLoader.LoadOverlay(Popups.PopupInAppPurchases, parameters);
    }

    /// <summary>The event's page that led here opens again when the player leaves, also if the store has opened anew meanwhile.</summary>
    private static BkAction? WayBack() => PopupLoader.TopmostShown is PopupFullScreenInfo page
        ? new BkAction(page.OpenAgain)
        : UIManager.Instance.LayerOverlay.GetComponentInChildren<InAppPurchasesPopup>()?.OnCloseCallback;

    public void CloseScreen()
    {
        Uncover();
        ClosePopup();
        if (GetScreenParam<Popups?>(PopupToReloadKey) is { } popup) PopupLoader.LoadPopup(popup);
        Node.Destroy();
    }

    public void OnCurrencyTabSelected()
    {
        if (!ShowRows(CurrencyTab, "Currency", "CURRENCYLABEL", OfferTag.premium, OfferTag.cash)) return;
        BannerOfferDisplay.UpdateBannerOffer(OfferTag.premium, StoreTabs.currency);
    }

    public void OnActionsTabSelected()
    {
        if (ShowRows(ActionsTab, "Actions", null, OfferTag.actions)) BannerOfferDisplay.UpdateBannerOffer(OfferTag.actions, StoreTabs.actions);
    }

    public void OnFeaturedTabSelected()
    {
        if (ShowRows(FeaturedTab, "Featured", "FEATUREDLABEL", OfferTag.featured)) BannerOfferDisplay.UpdateBannerOffer(OfferTag.featured, StoreTabs.featured);
    }

    public void OnVersusTabSelected()
    {
        if (ShowRows(VersusTab, "Vs Points", "VERSUS POINTS", OfferTag.versus)) BannerOfferDisplay.ShowVersusPointsDisplay();
    }

    public void OnBreedingRightsTabSelected()
    {
        if (!Enter(BreedingTab, "Breeding Rights")) return;
        BannerOfferDisplay.HideDynamicBannerOffer();
        NormalPane.SetActive(false);
        GachaPane.Node.SetActive(true);
        GachaPane.RefreshOffers();
        GachaPane.VersusPoints.Value = User.Wallet.VersusPoints.ToGrouped();
        ShowV3TutorialLady();
    }

    public void RefreshActiveTabs()
    {
        if (!IsAlive) return;
        Logger.Debug("RefreshActiveTabs called!");
        float offset = Scroller.Offset;
        OnCurrencyTabSelected();
        OnActionsTabSelected();
        OnFeaturedTabSelected();
        OnBreedingRightsTabSelected();
        OnVersusTabSelected();
        Scroller.Offset = offset;
    }

    /// <summary>
    /// Buys an offer after a question: the app store asks its own; for the game's currencies the wallet is checked and the player asked here.
    /// </summary>
    public void AttemptPurchase(DisplayOffer offer)
    {
        if (!OfferManager.ConfirmOfferAvailability(offer))
        {
            // It has ended while it was shown.
            PopupLoader.LoadGenericPop("ERROR", "purchase-offer-lookup-pre-check-failed", new PopupButtonData("OKAY"));
            RefreshActiveTabs();
        }
        else if (!string.IsNullOrEmpty(offer.IapProductId)) PurchaseOffer(offer);
        else if (!User.Wallet.HasSufficientFunds(offer.VcPrice)) PopupLoader.LoadInsufficientFundsPopup(offer.VcPrice);
        else PopupLoader.LoadConfirmPurchasePopup(offer.NameToBuy, () => PurchaseOffer(offer), offer: offer);
    }

    /// <summary>Offers what a link names. Anyone can make a link, so it buys nothing unasked.</summary>
    public void OnDeepLinkToOffer(DisplayOffer offer) => AttemptPurchase(offer);

    public void PurchaseOffer(DisplayOffer offer) =>
        PurchaseManager.Purchase(offer, (bought, newItems) => UIManager.Instance.LoadIAPConfirmationPopup(bought as StoreOffer, newItems, RefreshActiveTabs));

    protected override void PopupStart()
    {
        StoreItem.OnSelected += OnItemSelected;
        GachaBuyButtonComponent.OnSelected += OnGachaItemSelected;
        UIManager.OnAndroidBack += OnAndroidBack;
        UIManager.Instance.SetScreenLayerActive(false);
        GachaPane.Init(GetScreenParam<string>(CardPackKey)!);

        var tab = GetScreenParam<string>(TabKey) switch
        {
            StoreTabs.currency => CurrencyTab,
            StoreTabs.actions => ActionsTab,
            StoreTabs.featured => FeaturedTab,
            StoreTabs.versus => VersusTab,
            _ => BreedingTab,
        };
        tab.IsOn = true;
        AnalyticsReporter.StoreOpened(isPremium: tab == CurrencyTab || tab == FeaturedTab);
        if (GetScreenParam<DisplayOffer>(OfferKey) is { } offer) OnDeepLinkToOffer(offer);
        if (GetScreenParam<string>(OfferInViewKey) is { } id) StartRoutine(PointOut(id));
        PerformTutorialStep();
    }

    /// <summary>Scrolls to an offer's row, as soon as the rows have their places.</summary>
    private IEnumerator<Wait?> PointOut(string offerId)
    {
        yield return Wait.EndOfFrame;
        if (Scroller.Node.GetComponentsInChildren<StoreItem>().FirstOrDefault(row => row.MyOffer.ID == offerId) is not { } row) yield break;
        Scroller.Reveal(row.Node.Rect!);
        BkUtils.PunchScale(row.Node);
    }

    /// <summary>Shows the screen below again, unless a newer store has taken this one's place.</summary>
    protected override void OnPopupDestroyed()
    {
        if (UIManager.Exists && !UIManager.Instance.InAppPurchaseScreenShown) Uncover();
    }

    private void Uncover()
    {
        if (_hasUncovered) return;
        _hasUncovered = true;
        UIManager.Instance.SetScreenLayerActive(true);
    }

    private void OnAndroidBack()
    {
        if (TutorialManager.IsV2TutorialDone() && !PopupLoader.AnyPopupsShown && UIManager.Instance.TakeBackKey()) CloseScreen();
    }

    private void OnItemSelected(StoreItem row)
    {
        PopupLoader.KillTutorialPopup();
        AttemptPurchase(row.MyOffer);
    }

    private void OnGachaItemSelected(GachaBuyButtonComponent button)
    {
        EndLesson();
        AttemptPurchase(button.MyOffer);
    }

    /// <summary>Whether a tab was chosen: its handler also runs when it goes off.</summary>
    private static bool Enter(Toggle tab, string name)
    {
        if (!tab.IsOn) return false;
        AudioManager.Instance?.PlayTickSound();
        Logger.Debug(name + " Tab Selected");
        return true;
    }

    /// <param name="title">None where the action points head the list.</param>
    private bool ShowRows(Toggle tab, string name, string? title, params OfferTag[] tags)
    {
        if (!Enter(tab, name)) return false;
        EndLesson();
        GachaPane.Node.SetActive(false);
        CloseButton?.SetActive(true); // only the tutorial's pack must be bought
        NormalPane.SetActive(true);
        DefaultTabHeader.SetActive(title != null);
        ActionTabHeader.SetActive(title == null);
        if (title != null) SectionTitle.Value = BkLoc.T(title).ToUpper();
        if (tab == CurrencyTab && TutorialManager.IsMyTutorialDone()) SponsorFilm.CheckButtonVisibility();
        else SponsorFilm.Node.SetActive(false);
        PopulateItemsOfType(tags);
        Scroller.Enabled = true;
        Scroller.ScrollToTop();
        return true;
    }

    private void PopulateItemsOfType(OfferTag[] tags)
    {
        BkUtils.DeleteChildren(StoreItemFeatureParent);
        BkUtils.DeleteChildren(StoreItemParent);
        List<DisplayOffer> offers = [.. tags.SelectMany(OfferManager.GetStoreOffers)];
        ComingSoonText.SetActive(offers.Count == 0);
        foreach (var offer in offers)
            StoreItemTemplate.Instantiate<StoreItem>(IsFeatured(offer) ? StoreItemFeatureParent : StoreItemParent).SetData(offer);
        StoreItemFeatureParent.SetActive(offers.Exists(IsFeatured));
    }

    private static bool IsFeatured(NamedOffer offer) => offer.Tags.Any(tag => tag is nameof(OfferTag.bundle) or nameof(OfferTag.featured));
}
