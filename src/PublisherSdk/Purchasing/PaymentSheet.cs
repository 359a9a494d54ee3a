using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The pretend store's dialog: product, price, and the plain word that no real money flows.</summary>
public sealed class PaymentSheet : SystemView
{
    public Text ProductName = null!;
    public Text ProductPrice = null!;

    private bool _isPaid;

    internal static void Open(StoreProduct product, Action onPay, Action onCancel)
    {
        var sheet = SystemLayer.Open<PaymentSheet>("Prefabs/Publisher/PaymentSheet");
        (sheet.ProductName.Value, sheet.ProductPrice.Value) = (TextSource.Lookup(product.Title) ?? product.Title, product.PriceText);
        sheet.Closed += () => (sheet._isPaid ? onPay : onCancel)();
    }

    public void Pay()
    {
        _isPaid = true;
        Close();
    }
}
