using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>In-app purchases, the game's front of the app store: its products, their prices, and how a payment ended.</summary>
public static class IAP
{
    private const string UnknownPrice = "$99.98";

    public static BkEvent<StoreProduct> OnPurchaseSuccess = new();

    /// <summary>Raised with the text key of the reason.</summary>
    public static BkEvent<string> OnPurchaseFailure = new();

    private static readonly EngineLogger Log = new("BkIAPManager");
    private static readonly List<string> RegisteredProductIds = [];
    private static StoreController? _storeController;
    private static bool _isInitialized;

    public static void Initialize(IReadOnlyList<string>? productIds, Action<string> onInitFailure)
    {
        if (productIds is not { Count: > 0 }) return;
        foreach (string id in productIds) Log.Debug("Initializing consumable IAP product id " + id);
        RegisteredProductIds.AddRange(productIds);

        VantorelSDK.OnPurchasingInitialized += static controller =>
        {
            Log.Debug("Purchasing OnPurchasingInitialized");
            (_storeController, _isInitialized) = (controller, true);
        };
        VantorelSDK.OnPurchasingInitializeFailure += reason =>
        {
            Log.Error("Purchasing OnInitializeFailed: " + reason);
            onInitFailure(reason);
            _isInitialized = false;
        };
        VantorelSDK.OnProductPurchaseFailed += OnProductPurchaseFailed;
        VantorelSDK.OnProductPurchaseSuccess += static product => OnPurchaseSuccess.Raise(product);
        VantorelSDK.Instance.InitPurchasing([.. productIds.Select(id => new CrossPlatformProduct(id, id, id, ProductType.Consumable))]);
    }

    /// <summary>Starts a payment. One of the two events tells how it ended; at once when it cannot start.</summary>
    public static void AttemptPurchase(string productId, ResourceList resources, string location, Dictionary<string, object?> attributes)
    {
        if (!_isInitialized) OnPurchaseFailure.Raise("purchaseError_notInitializedAndroid");
        else if (!IsProductIdRegistered(productId)) OnPurchaseFailure.Raise("purchaseError_productNotRegistered");
        else VantorelSDK.Instance.PurchaseProduct(productId, EconomyWrapperFactory.BuildEconomyWrappers(resources), location, attributes);
    }

    public static bool IsProductIdRegistered(string productId) => RegisteredProductIds.Contains(productId);

    public static string GetLocalizedPriceString(string productId) =>
        _storeController?.Products.FirstOrDefault(product => product.Id == productId)?.PriceText ?? UnknownPrice;

    private static void OnProductPurchaseFailed(StoreProduct product, string reason)
    {
        Log.Error($"OnPurchaseFailed for {product.Id} Error={reason}");
        bool isKnown = Enum.GetNames<PurchaseFailureReason>().Contains(reason);
        OnPurchaseFailure.Raise("purchaseFailure_" + (isKnown ? reason : nameof(PurchaseFailureReason.Unknown)));
    }
}
