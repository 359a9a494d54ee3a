/*
 * Buys through the payment sheet against the local server's store and compares the SDK's purchase
 * events with the records it writes. OpenStore must come first, since it starts the SDK,
 * subscribes the two lists and waits for the products; Pay then waits for one answer.
 */
namespace Klavern.Tests;

public sealed class StoreTests : SdkTest
{
    private readonly List<StoreProduct> _paid = [];
    private readonly List<string> _failures = [];

    private void OpenStore(string apiKey = "key")
    {
        Start();
        // Changed after Start, so a wrong key meets the store alone.
        Sdk.AppConfig = Sdk.AppConfig! with { VtApiKey = apiKey, StoreEndpoint = Address + "store/purchase" };
        VantorelSDK.OnProductPurchaseSuccess += _paid.Add;
        VantorelSDK.OnProductPurchaseFailed += (_, reason) => _failures.Add(reason);
        Sdk.InitPurchasing([new("ten", "ten", "ten", ProductType.Consumable), new("subscription", "subscription", "subscription", ProductType.Subscription)]);
        Until(() => Sdk.PurchasingAvailable);
    }

    private void Pay(string product)
    {
        int answers = _paid.Count + _failures.Count;
        Sdk.PurchaseProduct(product);
        World.Find<PaymentSheet>()!.Pay();
        Until(() => _paid.Count + _failures.Count > answers);
    }

    [Fact]
    public void AnUnfinishedPaymentComesAgainButIsReportedOnce()
    {
        OpenStore();
        Pay("ten");
        Preferences.Save();
        NewProcess();
        OpenStore();

        // The second entry is the same payment delivered again to the new process. It is neither
        // recorded nor added to the spend again, which stays 0.99.
        Assert.Equal([_paid[0], _paid[0]], _paid);
        Assert.Single(Recorded("iap.purchase"));
        Assert.Equal("0.99", VantorelSDK.PlayerProperties!.Custom["local_spend"]);
    }

    [Fact]
    public void AStrangerGetsNoReceipt()
    {
        OpenStore(apiKey: "guessed");
        Pay("ten");
        Assert.Equal(["PurchasingUnavailable"], _failures);
    }

    [Fact]
    public void OnlyASubscriptionWithAReceiptIsReported()
    {
        OpenStore();
        Sdk.PurchaseProduct("subscription");
        // Closing the sheet without paying must leave no iap record.
        World.Find<PaymentSheet>()!.Close();
        Pay("subscription");
        Assert.Equal(["iap.subscribe"], Recorded("iap.").Select(NameOf));
    }
}
