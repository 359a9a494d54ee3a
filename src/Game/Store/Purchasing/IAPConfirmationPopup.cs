using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The popup that names what was bought. However it is left, what follows from the purchase is done then.</summary>
public sealed class IAPConfirmationPopup : PurchasePopup
{
    private const string ItemsKey = "new_items", CloseActionKey = "close_action";

    public Text PopupBody = null!;

    private readonly List<Action> _clickActions = [];

    public static void Open(StoreOffer? offer, IReadOnlyDictionary<string, uint> newItems, Action? closeAction) =>
        Load<IAPConfirmationPopup>("PopupIAPConfirmation", new ScreenParams { [OfferKey] = offer, [ItemsKey] = newItems, [CloseActionKey] = closeAction });

    public void OnContinueButtonPressed()
    {
        foreach (var action in _clickActions) action();
    }

    public void Close() => Node.Destroy();

    protected override void PopupStart()
    {
        _clickActions.Add(Close);
        if (GetScreenParam<Action>(CloseActionKey) is { } closeAction) _clickActions.Add(closeAction);
        CloseButton?.SetActive(TutorialManager.IsComplete(TutorialVersion.V3, TutorialSteps.V3.ChooseBreedingHorse));
        if (GetScreenParam<StoreOffer>(OfferKey) is { } offer) Show(offer);
        else
        {
            PopupBody.Value = BkLoc.T("loading9");
            StoreItemImage.Sprite = IconManager.SpriteForTutorialLady();
        }
        PopIn(static () => AudioManager.Instance?.PlayDingNeigh());
    }

    private void Show(StoreOffer offer)
    {
        StoreItemImage.Sprite = IconManager.SpriteForStoreItem(offer.Sprite);
        LayoutPass.RunPending();
        DooberManager.Instance.SpawnDoobers(offer, StoreItemImage.Node.Position);

        string? packId = PackToUse(offer);
        PopupBody.Value = BkLoc.T(packId == null ? "ACQUIREDITEM" : "actionPackPurchaseSuccess", new BkLocHash("item", offer.Title));
        if (packId != null) _clickActions.Add(() => Game.UseActionRefill(packId, static () => AudioManager.Instance?.PlayDingNeigh()));
        if (CardRevealHandler.HasCards)
            _clickActions.Add(static () => CardRevealHandler.Reveal(returnToIAP: UIManager.Instance.CurrentScreen != Screens.Screen_ChooseBreedingPartner));
    }

    /// <summary>The inventory entry of a bought action pack, when the player is short of points.</summary>
    private static string? PackToUse(StoreOffer offer) =>
        User.Wallet.Actions < User.Wallet.ActionsCap && offer.FilterAwards<ActionPackAward>().FirstOrDefault() is { } pack
            ? User.Inventory.FindBin(ItemTypeFactory.BuildFromAward(pack))?.Id
            : null;
}
