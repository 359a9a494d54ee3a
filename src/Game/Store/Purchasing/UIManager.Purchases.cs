using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The two popups that frame a purchase. They lie above all others and stand in no queue.</summary>
public sealed partial class UIManager
{
    private ContactingStorePopup? _contactingStorePopup;

    public void LoadContactingAppStorePopup(DisplayOffer offer)
    {
        CloseContactingAppStorePopup();
        _contactingStorePopup = LoadPurchasePopup<ContactingStorePopup>("PopupContactingStore", new ScreenParams { ["store_offer"] = offer });
    }

    public void CloseContactingAppStorePopup()
    {
        if (_contactingStorePopup is { IsAlive: true } popup) popup.OnPurchaseComplete();
        _contactingStorePopup = null;
    }

    public void LoadIAPConfirmationPopup(StoreOffer? offer, IReadOnlyDictionary<string, uint> newItems, Action? closeAction) =>
        LoadPurchasePopup<IAPConfirmationPopup>("PopupIAPConfirmation",
            new ScreenParams { ["store_offer"] = offer, ["close_action"] = closeAction, ["new_items"] = newItems });

    private T LoadPurchasePopup<T>(string layout, ScreenParams parameters) where T : UIPopupBase
    {
        var popup = Layouts.Instantiate<T>("Prefabs/UIPopups/" + layout, LayerIAPConfirmation);
        popup.PassScreenParams(parameters);
        TransitionUtils.TransitionPopup(popup, PopupTransitionTypes.APPEAR);
        return popup;
    }
}
