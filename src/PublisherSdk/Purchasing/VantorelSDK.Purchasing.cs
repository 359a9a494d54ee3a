using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>Between the game and the store: starts purchases, remembers what the game said about them, and reports how they ended.</summary>
public sealed partial class VantorelSDK
{
    public static BkEvent<StoreController> OnPurchasingInitialized = new();
    public static BkEvent<string> OnPurchasingInitializeFailure = new();

    /// <summary>Comes again at every start until <see cref="CompletePurchase"/> was called for it.</summary>
    public static BkEvent<StoreProduct> OnProductPurchaseSuccess = new();
    public static BkEvent<StoreProduct, string> OnProductPurchaseFailed = new();

    private StoreController? _storeController;
    private PurchaseContext _pendingPurchase = new();

    private sealed record PurchaseContext(IReadOnlyList<EconomyWrapper>? Rewards = null, string Location = "", CustomData? Attributes = null);

    public bool PurchasingAvailable => _storeController != null;

    /// <summary>The answer comes later, as one of the two events.</summary>
    public void InitPurchasing(IReadOnlyList<CrossPlatformProduct> products) => CallAfter(0, new StoreController(this, products).Start);

    public void PurchaseProduct(string productId, IReadOnlyList<EconomyWrapper>? rewards = null, string location = "", CustomData? attributes = null)
    {
        _pendingPurchase = new PurchaseContext(rewards, location, attributes);
        if (_storeController == null) EngineLog.Information("PurchaseProduct - purchasing not available");
        else _storeController.InitiatePurchase(productId, VtDeviceInfo.InstallKey);
    }

    /// <summary>The goods were handed out, or never will be: the store may forget the payment.</summary>
    public void CompletePurchase(StoreProduct product) => StoreController.Finish(product);

    /// <summary>This store has nothing to restore.</summary>
    public void RestorePurchases(Action<bool> callback) => callback(false);

    public IReadOnlyList<StoreProduct>? ListAvailableProducts()
    {
        if (_storeController == null) EngineLog.Information("ListAvailableProducts - purchasing not available");
        return _storeController?.Products;
    }

    public void TrackAndUploadSubscription(IapTrackingTypes type, StoreProduct product, string? location, CustomData? customData = null)
    {
        if (string.IsNullOrEmpty(product.Receipt))
        {
            VtLogger.LogError("attempted to track/upload a subscription with no receipt");
            return;
        }
        var (payload, transactionId) = ProofOf(product);
        TrackAndUploadSubscription(type, (double)product.Price, product.CurrencyCode, product.StoreSpecificId, payload, transactionId, location, customData);
    }

    internal void OnInitialized(StoreController controller)
    {
        _storeController = controller;
        OnPurchasingInitialized.Raise(controller);
    }

    internal void OnInitializeFailed(InitializationFailureReason reason) => OnPurchasingInitializeFailure.Raise(reason.ToString());

    internal void ProcessPurchase(StoreProduct product)
    {
        OnProductPurchaseSuccess.Raise(product);
        ReportPurchase(product, IapTrackingTypes.Success);
    }

    /// <summary>The trackers heard of the payment when it was made; told again, they would count its revenue at every start.</summary>
    internal static void DeliverAgain(StoreProduct product) => OnProductPurchaseSuccess.Raise(product);

    internal void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        VtLogger.Log($"[Purchasing] Purchase failed for {product.StoreSpecificId} with reason: {reason}");
        OnProductPurchaseFailed.Raise(product, reason.ToString());
        ReportPurchase(product, IapTrackingTypes.PurchaseFailed);
    }

    /// <summary>The game has heard of it already, and no fault of the tracking reaches the store.</summary>
    private void ReportPurchase(StoreProduct product, IapTrackingTypes type)
    {
        var (rewards, location, attributes) = _pendingPurchase;
        _pendingPurchase = new PurchaseContext();
        try
        {
            if (type == IapTrackingTypes.PurchaseFailed) attributes ??= new Dictionary<string, object?>();
            if (product.Type == ProductType.Subscription)
            {
                TrackAndUploadSubscription(type, product, location, attributes);
                return;
            }
            var (payload, transactionId) = ProofOf(product);
            // First, so that no fault of the tracking costs the publisher a receipt.
            if (!string.IsNullOrEmpty(payload)) UploadReceipt(transactionId, payload);
            TrackIAP(type, (double)product.Price, product.CurrencyCode, product.StoreSpecificId, payload, transactionId, location, rewards, attributes);
        }
        catch (Exception problem)
        {
            VtLogger.LogError("[Purchasing] Tracking failed: " + problem.Message);
        }
    }

    private static void ResetPurchasing() =>
        (OnPurchasingInitialized, OnPurchasingInitializeFailure, OnProductPurchaseSuccess, OnProductPurchaseFailed) = (new(), new(), new(), new());

    private static (string? Payload, string? TransactionId) ProofOf(StoreProduct product) =>
        product.Receipt != null && Receipt.Read(product.Receipt) is var receipt
            ? (receipt.Payload, receipt.TransactionID) : (null, product.TransactionId ?? "");
}
