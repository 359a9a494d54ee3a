/*
 * Sells products through a payment sheet and a request to the store's endpoint, and reports each
 * outcome to the VantorelSDK that made it. Start reports readiness or failure. A purchase then
 * runs from InitiatePurchase through the sheet to Pay, and Take reads the answer; it ends in
 * ProcessPurchase or OnPurchaseFailed. Paid products also enter a list in the preferences, where
 * they stay until Finish removes them.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Serialization;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// This device's side of the pretend store: catalogue, payment sheet and the payments that are not finished yet. Those
/// are kept on the device and delivered again at every start, until the game says that it has handed out their goods.
/// </summary>
public sealed class StoreController
{
    private const string Catalogue = "StoreCatalogue", UnfinishedKey = "StoreUnfinishedPurchases";

    private readonly VantorelSDK _listener;
    /// <summary>
    /// Set when the sheet opens and cleared in Take or Fail, so one purchase runs at a time. It is
    /// cleared before the listener is told, which lets the game start the next purchase from its
    /// event handler.
    /// </summary>
    private bool _isPurchasing;

    /// <param name="Title">The key of a text, or the title itself.</param>
    private sealed record Listing(string Title, decimal Price);
    private sealed record Answer([property: JsonPropertyName("transaction_id")] string? TransactionId, string? Receipt, string? Failure);

    internal StoreController(VantorelSDK listener, IReadOnlyList<CrossPlatformProduct> wanted)
    {
        _listener = listener;
        // Without the catalogue the listings are empty, so no product matches and Start reports
        // NoProductsAvailable.
        var listings = Assets.Load<string>(Catalogue) is { } text ? JsonSerializer.Deserialize<Dictionary<string, Listing>>(text)! : [];
        // Products are matched by AndroidId; those without a listing are dropped and the rest keep
        // the game's order.
        Products = [.. wanted.Where(product => listings.ContainsKey(product.AndroidId)).Select(product => Describe(product, listings[product.AndroidId]))];
    }

    /// <summary>The registered products that the store knows.</summary>
    public IReadOnlyList<StoreProduct> Products { get; }

    private string Endpoint => _listener.AppConfig?.StoreEndpoint ?? "";

    private static List<StoreProduct> Unfinished
    {
        get
        {
            // Unreadable text counts as an empty list.
            try { return JsonSerializer.Deserialize<List<StoreProduct>>(Preferences.GetText(UnfinishedKey, "[]")) ?? []; }
            catch (JsonException) { return []; }
        }
        set
        {
            Preferences.SetText(UnfinishedKey, JsonSerializer.Serialize(value));
            Preferences.Save();
        }
    }

    /// <summary>
    /// Matches by transaction and not by product, since the same consumable may be paid for several
    /// times. Being static, it works on the stored list without a controller.
    /// </summary>
    internal static void Finish(StoreProduct paid) => Unfinished = Unfinished.FindAll(each => each.TransactionId != paid.TransactionId);

    internal void Start()
    {
        if (Endpoint.Length == 0) _listener.OnInitializeFailed(InitializationFailureReason.PurchasingUnavailable);
        else if (Products.Count == 0) _listener.OnInitializeFailed(InitializationFailureReason.NoProductsAvailable);
        else
        {
            // Comes before the deliveries, so that the SDK already holds its controller when the
            // game handles them.
            _listener.OnInitialized(this);
            // The list is read once, before the loop. A handler that finishes a payment replaces
            // the stored list and not the one being walked.
            foreach (var paid in Unfinished) VantorelSDK.DeliverAgain(paid);
        }
    }

    internal void InitiatePurchase(string productId, string developerPayload)
    {
        // An unknown id still needs a product for the failure event, so one is made up from the id
        // with price 0. This refusal and the next go straight to the listener, because Fail would
        // clear the flag of a purchase that is still running.
        if (Products.FirstOrDefault(each => each.Id == productId) is not { } product)
            _listener.OnPurchaseFailed(new StoreProduct(productId, productId, ProductType.Consumable, "", 0, "", ""), PurchaseFailureReason.ProductUnavailable);
        else if (_isPurchasing) _listener.OnPurchaseFailed(product, PurchaseFailureReason.ExistingPurchasePending);
        else
        {
            _isPurchasing = true;
            PaymentSheet.Open(product, onPay: () => Pay(product, developerPayload), onCancel: () => Fail(product, PurchaseFailureReason.UserCancelled));
        }
    }

    private void Pay(StoreProduct product, string developerPayload)
    {
        // Without a configuration or a request nothing can be sent, so the purchase ends here and
        // frees the flag.
        if (_listener.AppConfig?.Post(Endpoint) is not { } request)
        {
            Fail(product, PurchaseFailureReason.PurchasingUnavailable);
            return;
        }
        request.Body = JsonSerializer.SerializeToUtf8Bytes(
            new { product_id = product.StoreSpecificId, buyer = _listener.PlayerID, developer_payload = developerPayload });
        request.OnCompleted = _ => Take(product, PartnerCall.Read<Answer>(request.Response));
        request.Send();
    }

    private void Take(StoreProduct product, Answer? answer)
    {
        // No answer at all means the store was not reached properly; an answer without a receipt
        // is a refusal. Its Failure is read as a reason's name, such as "PaymentDeclined", and a
        // missing or unfamiliar one becomes Unknown.
        if (answer == null) Fail(product, PurchaseFailureReason.PurchasingUnavailable);
        else if (answer.Receipt == null)
            Fail(product, Enum.TryParse(answer.Failure, out PurchaseFailureReason reason) ? reason : PurchaseFailureReason.Unknown);
        else
        {
            var paid = product with { TransactionId = answer.TransactionId, Receipt = answer.Receipt };
            // Must come before ProcessPurchase. The game may complete the purchase inside that
            // event, and Finish can only remove what is already stored; added later, the payment
            // would be delivered again at the next start.
            Unfinished = [.. Unfinished, paid];
            _isPurchasing = false;
            _listener.ProcessPurchase(paid);
        }
    }

    private void Fail(StoreProduct product, PurchaseFailureReason reason)
    {
        _isPurchasing = false;
        _listener.OnPurchaseFailed(product, reason);
    }

    /// <summary>
    /// The game's ReferenceName becomes the Id that purchases are started with. The invariant
    /// culture keeps the decimal point in any language: 4.5 becomes "$4.50".
    /// </summary>
    private static StoreProduct Describe(CrossPlatformProduct product, Listing listing) => new(product.ReferenceName, product.AndroidId, product.ProductType,
        listing.Title, listing.Price, "$" + listing.Price.ToString("0.00", CultureInfo.InvariantCulture), "USD");
}
