using Klavern.Model;

namespace Klavern.Server;

/// <summary>Receipts of the store. Until a store signs some, none can be genuine.</summary>
internal static class Receipts
{
    public static void Redeem(Turn turn, string productId, string? receipt) => throw new Refusal(PurchaseErrorMessages.NoReceiptData);
}
