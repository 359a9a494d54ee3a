using Klavern.Offers;

namespace Klavern;

/// <summary>Buys what is free or priced in the game's own currencies.</summary>
internal static class VcPurchaser
{
    /// <summary>
    /// Buys an offer. Only a refusal is a failure: without an answer the price may have been charged, so the purchase stays open behind the usual popup, which
    /// sends the same request again.
    /// </summary>
    public static void Purchase(NamedOffer offer, PurchaseSuccess onSuccess, PurchaseFailure onFailure) =>
        Game.VCPurchase(offer.ID, newItems =>
        {
            AnalyticsReporter.ReportEconomyTransaction(offer);
            onSuccess(offer, newItems);
        }, () =>
        {
            if (Game.Failure.IsRefusal) onFailure(offer, "purchaseError_refused");
            else Game.Failure.ShowPopup();
        });
}
