using Klavern.Model;

namespace Klavern.Server;

/// <summary>Checks the store's receipts for one player. A receipt names its buyer, so nobody else can redeem it.</summary>
public sealed class Receipts(PretendStore store, string identityId)
{
    private const string InvalidReceipt = "InvalidReceipt";

    /// <summary>The payment that this player made for that product.</summary>
    public PretendStore.Payment PaymentOf(string? receipt, string productId)
    {
        if (string.IsNullOrEmpty(receipt)) throw new Refusal(PurchaseErrorMessages.NoReceiptData);
        return store.Verify(receipt) is { } payment && payment.ProductId == productId && payment.Buyer == identityId
            ? payment
            : throw new Refusal(InvalidReceipt);
    }
}

/// <summary>A receipt that was redeemed: for which offer, and the reply of that time as JSON text.</summary>
public sealed record RedeemedReceipt(string OfferId, string Reply);
