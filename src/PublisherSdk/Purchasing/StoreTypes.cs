namespace Klavern.PublisherSdk;

public enum ProductType { Consumable, NonConsumable, Subscription }

public enum InitializationFailureReason { PurchasingUnavailable, NoProductsAvailable, AppNotKnown }

public enum PurchaseFailureReason
{
    PurchasingUnavailable, ExistingPurchasePending, ProductUnavailable, SignatureInvalid, UserCancelled, PaymentDeclined, DuplicateTransaction, Unknown,
}

/// <summary>A product as the game registers it: its own name for it, and the names in the stores.</summary>
public sealed record CrossPlatformProduct(string ReferenceName, string AndroidId, string IosId, ProductType ProductType);

/// <summary>A product as the store sells it; once it is paid for, with its transaction and receipt.</summary>
public sealed record StoreProduct(string Id, string StoreSpecificId, ProductType Type, string Title, decimal Price, string PriceText, string CurrencyCode)
{
    public string? TransactionId { get; init; }
    public string? Receipt { get; init; }
}
