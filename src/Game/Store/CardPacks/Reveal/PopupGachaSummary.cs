using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The summary popup: all the cards just won, the best first, and the same pack once more.</summary>
public sealed class PopupGachaSummary : UIPopupBase
{
    private const string PopupToReloadKey = "popupToReload";
    private const double FirstDelay = 0.25, DelayPerCard = 0.1;
    private const float SpaceAboveOne = 72;

    public GachaBuyButtonComponent PullAgainButton = null!;
    public Node Mount = null!;
    public Template BreedingRightTemplate = null!;

    public static void Open(WayOn wayOn) => PopupLoader.LoadOverlay(Popups.PopupGachaSummary, wayOn.ToParams());

    public void GoToNextScreen()
    {
        // First, so that it shows nothing again which the next screen or the store has hidden.
        CloseScreen();
        WayOn.Of(this).GoOn();
    }

    public void CloseScreen()
    {
        ReEnableScreenLayerAndBarn();
        ClosePopup();
        if (GetScreenParam<Popups?>(PopupToReloadKey) is { } popup) PopupLoader.LoadPopup(popup);
        Node.Destroy();
    }

    /// <summary>Hides the screen below. The barn is not drawn meanwhile either, unless it is seen beside the panel.</summary>
    public static void DisableScreenLayerAndBarn() => UIManager.Instance.SetScreenLayerActive(false);
    public static void ReEnableScreenLayerAndBarn() => UIManager.Instance.SetScreenLayerActive(true);

    public static void AttemptPurchase(DisplayOffer offer)
    {
        if (!string.IsNullOrEmpty(offer.IapProductId)) PurchaseOffer(offer);
        else if (!User.Wallet.HasSufficientFunds(offer.VcPrice)) PopupLoader.LoadInsufficientFundsPopup(offer.VcPrice);
        else PopupLoader.LoadConfirmPurchasePopup(offer.NameToBuy, () => PurchaseOffer(offer), price: offer.VcPrice);
    }

    protected override void PopupStart()
    {
        GachaBuyButtonComponent.OnSelected += OnGachaItemSelected;
        UIManager.Instance.SetHudVisibility(true);
        ShowCards();
        // The server would refuse a pack that has ended or is sold out, and the tutorial's is drawn once.
        var pack = OfferManager.GetGachaOffers().Find(offer => offer.ID == CardRevealHandler.CardSource?.ID && offer.ID != FirstPack.Id);
        PullAgainButton.Node.SetActive(pack != null);
        if (pack != null) PullAgainButton.SetData(OfferManager.PrepForDisplay(pack)!);
        CardRevealHandler.Clear();
    }

    private static void PurchaseOffer(DisplayOffer offer) =>
        PurchaseManager.Purchase(offer, (_, newItems) => UIManager.Instance.LoadIAPConfirmationPopup(offer, newItems, null));

    private void ShowCards()
    {
        var counts = CardRevealHandler.CardsToReveal;
        foreach (var (index, contract) in CardRevealHandler.Contracts.Distinct().OrderByDescending(right => right.Horse!.LetterGrade.Value).Index())
        {
            var card = BreedingRightTemplate.Instantiate<BreedingRightSelector>(Mount);
            card.SetData(contract, (int)counts[contract.HorseID]);
            card.GenerateSnapShot(card.MyHorse);
            card.DoScaleEffect(FirstDelay + index * DelayPerCard);
        }
        // A card that is alone fills both columns, in the middle of the list.
        if (counts.Count != 1) return;
        BkUtils.SetLocalScale(Mount, 2);
        var grid = Mount.GetComponent<Grid>()!;
        grid.Pad = grid.Pad with { Top = SpaceAboveOne };
    }

    private void OnGachaItemSelected(GachaBuyButtonComponent button) => AttemptPurchase(button.MyOffer);
}
