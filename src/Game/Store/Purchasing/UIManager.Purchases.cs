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
        _contactingStorePopup = ContactingStorePopup.Open(offer);
    }

    public void CloseContactingAppStorePopup()
    {
        if (_contactingStorePopup is { IsAlive: true } popup) popup.OnPurchaseComplete();
        _contactingStorePopup = null;
    }

    public void LoadIAPConfirmationPopup(StoreOffer? offer, IReadOnlyDictionary<string, uint> newItems, Action? closeAction) =>
        IAPConfirmationPopup.Open(offer, newItems, closeAction);
}
