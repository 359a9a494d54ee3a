using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <param name="newItems">The inventory entries that grew, with the number added; the item just bought comes first.</param>
public delegate void PurchaseSuccess(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems);

public delegate void PurchaseFailure(NamedOffer? offer, LocalizationKey reason);

/// <summary>
/// How every screen buys an offer. The wait popup covers the screen and switches the back key off until the purchase
/// has ended; then exactly one of the callbacks runs, the failure after the player has been told why.
/// </summary>
public static class PurchaseManager
{
    /// <summary>Nothing went wrong: the player has changed his mind.</summary>
    private const string CalledOff = "purchasefailure_usercancelled";

    private static readonly EngineLogger Log = new("PurchaseManager");
    private static IapPurchaser? _iapPurchaser;

    public static IReadOnlyList<string> IapProductIds { get; private set; } = [];

    /// <summary>Starts the payments. Call it once the offers are known: a payment that the last run left open is finished now, without a word.</summary>
    public static void Init()
    {
        IapProductIds = [.. ConfigurationManager.OfferList.AndroidProductIds];
        if (IapProductIds.Count == 0) Log.Error("Error initializing products!");
        _iapPurchaser = new IapPurchaser(IapProductIds);
    }

    public static void Purchase(DisplayOffer? offer, PurchaseSuccess? onSuccess = null, PurchaseFailure? onFailure = null)
    {
        if (offer == null) throw new ArgumentException("Offer not specified for purchase");
        UIManager.Instance.LoadContactingAppStorePopup(offer);
        if (string.IsNullOrEmpty(offer.IapProductId)) VcPurchaser.Purchase(offer, OnSuccess, OnFailure);
        else _iapPurchaser!.Purchase(offer, OnSuccess, OnFailure);

        void OnSuccess(NamedOffer? bought, IReadOnlyDictionary<string, uint> newItems)
        {
            UIManager.Instance.CloseContactingAppStorePopup();
            onSuccess?.Invoke(bought, newItems);
        }

        void OnFailure(NamedOffer? failed, LocalizationKey reason)
        {
            UIManager.Instance.CloseContactingAppStorePopup();
            PopupLoader.LoadGenericPop(reason.ToString() == CalledOff ? "purchaseTitle" : "ERROR", reason, new PopupButtonData("OKAY"));
            onFailure?.Invoke(failed, reason);
        }
    }
}
