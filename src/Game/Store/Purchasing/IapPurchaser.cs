using System.Text.Json;
using Klavern.Engine;
using Klavern.Offers;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>
/// Buys what the app store sells: the store takes the payment, the server grants the goods for its receipt. Offer and
/// receipt stay on the device until the server has said yes or no, so neither a crash nor a lost reply costs a payment.
/// </summary>
internal sealed class IapPurchaser
{
    private const string OfferKey = "PurchaseInProgress", ProductKey = "ProductInProcessing";
    private const string ServerFailure = "purchaseError_serverFailure";

    private static readonly EngineLogger Log = new("IapPurchaser");

    private PurchaseSuccess? _onSuccess;
    private PurchaseFailure? _onFailure;

    /// <summary>The offer as it was bought: the purchase may reach its cap and take it out of the catalogue.</summary>
    private NamedOffer? _offer;
    private bool _isAwaitingServer;

    public IapPurchaser(IReadOnlyList<string> productIds)
    {
        IAP.OnPurchaseSuccess += HandlePurchase;
        IAP.OnPurchaseFailure += OnPurchaseFailureHandler;
        IAP.Initialize(productIds, static _ => PopupLoader.LoadGenericPop("ERROR", "iapInitErrorGeneric", new PopupButtonData("OKAY")));
        if (GetProductInProcessing() is { } paid) HandlePurchase(paid);
    }

    public void Purchase(NamedOffer offer, PurchaseSuccess onSuccess, PurchaseFailure onFailure)
    {
        Log.Debug($"Attempting Purchase of offer: {offer.ID} using IAP product id: {offer.IapProductId}");
        (_onSuccess, _onFailure) = (onSuccess, onFailure);
        if (GetProductInProcessing() is { } paid)
        {
            // An earlier payment still waits for its goods: they come first, and nothing new is charged.
            HandlePurchase(paid);
        }
        else if (OfferManager.GetStoreOffer(offer.ID) == null || Preferences.Has("FailOfferLookupPreCheck"))
        {
            Log.Error($"Failed to find offer '{offer.ID}' prior to purchase, aborting.");
            onFailure(null, "purchase-offer-lookup-pre-check-failed");
        }
        else
        {
            _offer = offer;
            Store(OfferKey, offer.ID);
            IAP.AttemptPurchase(offer.IapProductId!, new ResourceList(offer.Awards.SelectMany(ResourcesOf)), "purchaseLocation",
                new Data("") { { "bundle_id", offer.ID }, AnalyticsCollector.PlayerStatistics() }.GetValue());
        }
    }

    /// <summary>Sends a payment to the server. After a crash both this device and the store remember it; it is sent once.</summary>
    private void HandlePurchase(StoreProduct product)
    {
        if (_isAwaitingServer) return;
        string offerId = Preferences.GetText(OfferKey);
        if (offerId.Length > 0) Store(ProductKey, JsonSerializer.Serialize(product));
        if (offerId.Length == 0 || Preferences.Has("FailOfferIdFindOnSuccess"))
        {
            Log.Error("No in progress purchase!");
            _onFailure?.Invoke(null, ServerFailure);
            return;
        }

        var offer = _offer ?? OfferManager.GetStoreOffer(offerId);
        _isAwaitingServer = true;
        Game.IAPPurchase(offerId, product.Receipt!, newItems =>
        {
            _isAwaitingServer = false;
            Finish(product);
            _onSuccess?.Invoke(Preferences.Has("FailOfferIdlookupOnSuccess") ? null : offer, newItems);
        }, () =>
        {
            _isAwaitingServer = false;
            if (Game.Failure.Type == ErrorTypes.InvalidRequest) Finish(product);
            ReportFailure(offer, ServerFailure);
        });
    }

    private void OnPurchaseFailureHandler(string reason)
    {
        var offer = _offer;
        ClearKeys();
        ReportFailure(offer, reason);
    }

    private void ReportFailure(NamedOffer? offer, string reason)
    {
        Log.Error("OnPurchaseFailure: " + reason);
        _onFailure?.Invoke(Preferences.Has("FailOfferIdFindOnFailure") || Preferences.Has("FailOfferIdlookupOnFailure") ? null : offer, reason);
    }

    /// <summary>Completes a payment: first at the store, since a payment that it delivers again must still find its offer here.</summary>
    private void Finish(StoreProduct product)
    {
        VantorelSDK.Instance.CompletePurchase(product);
        ClearKeys();
    }

    private void ClearKeys()
    {
        _offer = null;
        Preferences.Delete(OfferKey);
        Preferences.Delete(ProductKey);
        Preferences.Save();
    }

    private static void Store(string key, string value)
    {
        Preferences.SetText(key, value);
        Preferences.Save();
    }

    private static StoreProduct? GetProductInProcessing()
    {
        try { return JsonSerializer.Deserialize<StoreProduct>(Preferences.GetText(ProductKey, "null")) is { Receipt: not null } paid ? paid : null; }
        catch (JsonException) { return null; }
    }

    private static IEnumerable<Resource> ResourcesOf(Award award)
    {
        if (award is not VirtualCurrencyBundleAward money) return [new(ResourceType.Item, ItemNameTranslator.Translate(award), 1)];
        VirtualCurrencyBundle amounts = money;
        Resource[] all =
        [
            new(ResourceType.Soft, "cash", amounts.Cash.Value),
            new(ResourceType.Hard, "horseshoes", amounts.Horseshoes.Value),
            new(ResourceType.Item, "actions", amounts.Actions.Value),
        ];
        return all.Where(resource => resource.Amount != 0);
    }
}
