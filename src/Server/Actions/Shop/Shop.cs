using Klavern.Model;
using Klavern.Offers;

namespace Klavern.Server;

/// <summary>Buying offers, and using what was bought to refill action points.</summary>
internal static class Shop
{
    public static PurchaseResponse Purchase(Turn turn, PurchaseRequest request)
    {
        NamedOffer offer = Find(turn, request.OfferId);
        if (offer.IapProductId is null) return Sell(turn, offer);

        // The game sends a receipt again when it has missed the reply, also after the offer has ended or reached its cap.
        string transaction = turn.Receipts!.TransactionOf(request.IAPData, offer.IapProductId);
        if (turn.Player.Notes.Receipts.TryGetValue(transaction, out RedeemedReceipt? first))
            return first.OfferId == offer.ID ? KlavernJson.Read<PurchaseResponse>(first.Reply)! : throw new Refusal("This receipt has paid for another offer.");
        PurchaseResponse reply = Sell(turn, offer);
        turn.Player.Notes.Receipts[transaction] = new RedeemedReceipt(offer.ID, KlavernJson.Write(reply));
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

    private static PurchaseResponse Sell(Turn turn, NamedOffer offer)
    {
        bool isOnSale = (offer.StartDate is null || turn.Now >= offer.StartDate) && (offer.ExpirationDate is null || turn.Now <= offer.ExpirationDate);
        if (!isOnSale) throw new Refusal(PurchaseErrorMessages.OfferIDNotFound);
        var bought = turn.Player.Ledger.PurchaseCounts;
        uint earlier = bought.GetValueOrDefault(offer.ID);
        if (offer.PurchaseCap is { } cap && earlier >= cap) throw new Refusal(PurchaseErrorMessages.PurchaseCapped);

        // A card pack's price and content can depend on how often it was bought; the shop shows them so.
        Offer sold = offer is GachaOffer pack ? pack.ApplyModifier(earlier) : offer;
        var awards = sold.AwardEnvelopes ?? [];
        if (awards.Count == 0 || !Delivery.CanGive(turn, awards)) throw new Refusal(PurchaseErrorMessages.BadAwardType);
        if (sold.IapProductId is null) Wallet.Charge(turn.Player.Game, sold.VcPrice);

        bought[offer.ID] = earlier + 1;
        Delivery delivered = Delivery.Of(turn, awards);
        return new PurchaseResponse { NewInventoryItems = delivered.NewItems, GachaResults = delivered.Rolls };
    }
}
