/*
 * Fans a purchase out to the attribution, Swrve and event services, and posts receipts through the
 * background worker. TrackIAP only reports; TrackAndUploadSubscription also uploads the receipt
 * but calls the event service alone. Both build their data with PurchaseData and pass the type
 * through RealOrTest. A failed upload ends in the receipt cache, which is created on first use and
 * emptied by FlushReceiptCache.
 */
namespace Klavern.PublisherSdk;

/// <summary>Reports purchases and hands their receipts to the publisher. Nothing here decides about a purchase.</summary>
public sealed partial class VantorelSDK
{
    private ReceiptCacheHandler? _receiptCache;

    public VtBackgroundWorker BackgroundWorker => Node.GetComponent<VtBackgroundWorker>()!;

    private ReceiptCacheHandler ReceiptCache => _receiptCache ??= new();

    public void TrackIAP(IapTrackingTypes trackingType, double price, string? currencyIsoCode, string? storeProductId, string? receipt,
        string? transactionId, string? locationInGame, IReadOnlyList<EconomyWrapper>? rewards = null, CustomData? customData = null)
    {
        var data = PurchaseData(customData, locationInGame);
        // This runs before the three calls below so that they agree on the type. With Success,
        // "GPA.1" stays Success, while null, "test-1" or a bare "GPA" becomes TestPurchase,
        // because the pattern needs a fourth character. PurchaseFailed passes through unchanged.
        trackingType = RealOrTest(trackingType, transactionId);
        _attributionTracker?.TrackIAP(trackingType, price, currencyIsoCode, storeProductId, transactionId);
        _swrveTracker?.TrackIAP(trackingType, price, currencyIsoCode, storeProductId, receipt, transactionId, VtUtils.ToStringVals(data), rewards);
        EventService.TrackIAP(trackingType, price, currencyIsoCode, storeProductId, receipt, transactionId, EconomyWrapper.ToNewTransactionDict(rewards), data);
    }

    public void TrackAndUploadSubscription(IapTrackingTypes trackingType, double price, string? currencyIsoCode, string? storeProductId,
        string? receiptPayload, string? transactionId, string? locationInGame, CustomData? customData = null)
    {
        // Without a receipt, or after a failed purchase, nothing is uploaded, yet the event below
        // is still sent.
        if (!string.IsNullOrEmpty(receiptPayload) && trackingType != IapTrackingTypes.PurchaseFailed)
            UploadReceipt(transactionId, receiptPayload, isSubscription: true);
        EventService.TrackSubscription(RealOrTest(trackingType, transactionId), price, currencyIsoCode, storeProductId, receiptPayload, transactionId,
            PurchaseData(customData, locationInGame));
    }

    /// <summary>Sends a receipt to the collector. One that does not arrive is sent again at the next start.</summary>
    public void UploadReceipt(string? transactionId, string? receiptPayload, bool isSubscription = false, string? trackingState = null) =>
        BackgroundWorker.ExecuteInMainThread(() => ReceiptUploader.PostReceipt(transactionId, receiptPayload, result =>
        {
            // Only Failed puts the receipt in the cache; with another result code it is not kept
            // here.
            if (result == ResultCode.Failed) AddReceiptCacheData(transactionId, receiptPayload);
        }, isSubscription, trackingState));

    public void AddReceiptCacheData(string? transactionId, string? receiptPayload) => ReceiptCache.Add(transactionId, receiptPayload);
    public void FlushReceiptCache() => ReceiptCache.Flush();

    /// <summary>
    /// The location becomes an entry named "location"; a null or empty one adds no entry.
    /// </summary>
    private static CustomData PurchaseData(CustomData? customData, string? locationInGame) =>
        string.IsNullOrEmpty(locationInGame) ? With(customData) : With(customData, ("location", locationInGame));

    /// <summary>Tells a test purchase from a real one: only the real store's transactions begin with "GPA".</summary>
    private static IapTrackingTypes RealOrTest(IapTrackingTypes trackingType, string? transactionId) =>
        trackingType is IapTrackingTypes.Success or IapTrackingTypes.SuccessAutoDetermineTestMode && transactionId is not ['G', 'P', 'A', _, ..]
            ? IapTrackingTypes.TestPurchase
            : trackingType;
}
