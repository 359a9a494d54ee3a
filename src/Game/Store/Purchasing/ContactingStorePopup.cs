using Klavern.Engine;

namespace Klavern;

/// <summary>The wait popup: covers the screen while a purchase is on its way.</summary>
public sealed class ContactingStorePopup : PurchasePopup
{
    public Text PopupTitle = null!;

    public static ContactingStorePopup Open(DisplayOffer offer) =>
        Load<ContactingStorePopup>("PopupContactingStore", new ScreenParams { [OfferKey] = offer });

    public void OnPurchaseComplete() => Node.Destroy();

    protected override void PopupStart()
    {
        if (GetScreenParam<DisplayOffer>(OfferKey) is { } offer)
        {
            StoreItemImage.Sprite = IconManager.SpriteForStoreItem(offer.Sprite);
            PopupTitle.Value = BkLoc.T(string.IsNullOrEmpty(offer.IapProductId) ? "contactingBrackwell" : "contactingGoogle");
        }
        PopIn();
    }
}
