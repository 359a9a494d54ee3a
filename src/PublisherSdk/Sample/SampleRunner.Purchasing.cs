/*
 * Walks through a store purchase: initialize, list, buy, complete. Initializing registers four
 * products, and its success event enables the purchasing buttons. Buy subscribes the two result
 * handlers for one purchase, and whichever fires ends in EndPurchase, which removes both.
 * CanPurchase guards listing and buying, so before initialization they only log a message.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The buttons and events of the store.</summary>
public sealed partial class SampleRunner
{
    public Button[] PurchasingButtons = [];

    public void OnPurchasingInitializeBtn()
    {
        // Removing a handler that is not subscribed does nothing, so removing before adding leaves
        // exactly one of each, however often the button is pressed.
        VantorelSDK.OnPurchasingInitialized -= OnPurchasingStarted;
        VantorelSDK.OnPurchasingInitializeFailure -= OnPurchasingFailedToStart;
        VantorelSDK.OnPurchasingInitialized += OnPurchasingStarted;
        VantorelSDK.OnPurchasingInitializeFailure += OnPurchasingFailedToStart;
        Sdk.InitPurchasing([Product("ten"), Product("twenty"), Product("thirty"), Product("subscription", ProductType.Subscription)]);

        // The same id serves as all three identifiers, and a product is consumable unless told
        // otherwise.
        static CrossPlatformProduct Product(string id, ProductType type = ProductType.Consumable) => new(id, id, id, type);
    }

    public void OnPurchasingListProductsBtn()
    {
        if (!CanPurchase()) return;
        LogToUI("[Purchasing] Available products:");
        foreach (var product in Sdk.ListAvailableProducts()!)
            LogToUI($" - definition.storeSpecificId: {product.StoreSpecificId}\n - definition.type: {product.Type}\n"
                + $" - metadata.localizedPrice: {product.Price}\n - metadata.isoCurrencyCode: {product.CurrencyCode}");
    }

    public void OnPurchasingBuy10ApplesBtn() => Buy("ten", apples: 10);
    public void OnPurchasingBuy20ApplesBtn() => Buy("twenty", apples: 20);
    public void OnPurchasingBuy30ApplesBtn() => Buy("thirty", apples: 30);
    public void OnPurchasingBuySubscriptionBtn() => Buy("subscription");

    /// <summary>Buys a product that was never registered: this is how a failure looks.</summary>
    public void OnPurchasingBuyPackBtn() => Buy("pack");

    private bool CanPurchase()
    {
        if (!Sdk.PurchasingAvailable) LogToUI("[Purchasing] Puchasing not available");
        return Sdk.PurchasingAvailable;
    }

    private void Buy(string productId, int apples = 0)
    {
        if (!CanPurchase()) return;
        // Subscribing comes before the purchase starts, so a result raised during the call itself
        // is not missed.
        VantorelSDK.OnProductPurchaseSuccess += OnPurchased;
        VantorelSDK.OnProductPurchaseFailed += OnPurchaseFailed;
        // Buy("ten", apples: 10) passes one item wrapper of 10 apples; the subscription and the
        // pack leave apples at 0 and pass null.
        Sdk.PurchaseProduct(productId, apples > 0 ? [EconomyWrapper.CreateItem("apple", apples)] : null, "main_iap_store");
    }

    private void OnPurchasingStarted(StoreController store)
    {
        LogToUI("[Purchasing] Initialization successful!");
        foreach (var button in PurchasingButtons) button.Usable = true;
    }

    private void OnPurchasingFailedToStart(string reason) => LogToUI("[Purchasing] Initialization failed with reason: " + reason);

    private void OnPurchased(StoreProduct product)
    {
        // The purchase is completed before its success is logged.
        Sdk.CompletePurchase(product);
        EndPurchase("[Purchasing] Successfully purchased " + product.StoreSpecificId);
    }

    private void OnPurchaseFailed(StoreProduct product, string reason) =>
        EndPurchase($"[Purchasing] Failed to purchase {product.StoreSpecificId} with reason: {reason}");

    /// <summary>
    /// Both handlers go, although only one has fired; one left behind would run again on the next
    /// purchase and log it twice.
    /// </summary>
    private void EndPurchase(string message)
    {
        VantorelSDK.OnProductPurchaseSuccess -= OnPurchased;
        VantorelSDK.OnProductPurchaseFailed -= OnPurchaseFailed;
        LogToUI(message);
    }
}
