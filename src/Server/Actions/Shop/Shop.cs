using Klavern.Model;
using Klavern.Offers;

namespace Klavern.Server;

/// <summary>Buying offers, and using what was bought to refill action points.</summary>
internal static class Shop
{
    public static PurchaseResponse Purchase(Turn turn, PurchaseRequest request)
    {
        NamedOffer offer = Find(turn, request.OfferId);
        if (offer.IapProductId is null) return Sell(turn, offer, turn.Now);

        // The game sends a receipt again when it has missed the reply, also after the offer has ended or reached its cap.
        var payment = turn.Receipts!.PaymentOf(request.IAPData, offer.IapProductId);
        if (turn.Player.Notes.Receipts.TryGetValue(payment.TransactionId, out RedeemedReceipt? first))
            return first.OfferId == offer.ID ? KlavernJson.Read<PurchaseResponse>(first.Reply)! : throw new Refusal("This receipt has paid for another offer.");

        // What was on sale when it was paid for is owed, however late the receipt comes.
        PurchaseResponse reply = Sell(turn, offer, payment.PaidAt ?? turn.Now);
        turn.Player.Notes.Receipts[payment.TransactionId] = new RedeemedReceipt(offer.ID, KlavernJson.Write(reply));
        return reply;
    }

    public static UseActionPackResponse UseActionPack(Turn turn, UseActionPackRequest request)
    {
        var pack = ItemBox.Take<ActionPack>(turn.Player, request.ItemID, InventoryTypes.ActionPack);
        Wallet.Credit(turn.Player.Game, new VirtualCurrencyBundle(actions: (uint)pack.AmountGained));
        return new UseActionPackResponse();
    }

    private static NamedOffer Find(Turn turn, string? id)
    {
        MasterOfferList offers = turn.Rules.Offers;
        return offers.StoreOffers.FirstOrDefault(offer => offer.ID == id)
            ?? offers.GachaOffers.FirstOrDefault(offer => offer.ID == id)
            ?? offers.StaticOffers.FirstOrDefault(offer => offer.ID == id)
            ?? SeasonOffers.Find(id, turn.Now)
            ?? throw new Refusal(PurchaseErrorMessages.OfferIDNotFound);
    }

    private static PurchaseResponse Sell(Turn turn, NamedOffer offer, BkDateTime soldAt)
    {
        bool isOnSale = (offer.StartDate is null || soldAt >= offer.StartDate) && (offer.ExpirationDate is null || soldAt <= offer.ExpirationDate);
        if (!isOnSale) throw new Refusal(PurchaseErrorMessages.OfferIDNotFound);
        var bought = turn.Player.Ledger.PurchaseCounts;
        uint earlier = bought.GetValueOrDefault(offer.ID);
        if (offer.PurchaseCap is { } cap && earlier >= cap) throw new Refusal(PurchaseErrorMessages.PurchaseCapped);

        // A card pack's price and content can depend on how often it was bought; the shop shows them so.
        Offer sold = offer is GachaOffer pack ? pack.ApplyModifier(earlier) : offer;
        var awards = sold.AwardEnvelopes ?? [];
        if (awards.Count == 0 || !Delivery.CanGive(turn, awards)) throw new Refusal(PurchaseErrorMessages.BadAwardType);
        if (sold.IapProductId is null) Wallet.Charge(turn, sold.VcPrice);

        bought[offer.ID] = earlier + 1;
        Delivery delivered = Delivery.Of(turn, awards);
        return new PurchaseResponse { NewInventoryItems = delivered.NewItems, GachaResults = delivered.Rolls };
    }
}
