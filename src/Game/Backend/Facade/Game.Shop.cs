using Klavern.Model;
using ActionPack = Klavern.Inventory.ActionPack;

namespace Klavern;

/// <summary>The requests that buy, claim, sell and use things.</summary>
public static partial class Game
{
    /// <param name="onSuccess">Gets the new inventory entries with the number added to each; the item just bought comes first.</param>
    public static void VCPurchase(string offerId, Action<IReadOnlyDictionary<string, uint>>? onSuccess = null, Action? onFailure = null) =>
        Purchase(new PurchaseRequest { OfferId = offerId }, onSuccess, onFailure);

    /// <inheritdoc cref="VCPurchase"/>
    /// <param name="receipt">The store's proof of payment.</param>
    public static void IAPPurchase(string offerID, string receipt, Action<IReadOnlyDictionary<string, uint>>? onSuccess = null, Action? onFailure = null) =>
        Purchase(new PurchaseRequest { OfferId = offerID, IAPData = receipt }, onSuccess, onFailure);

    private static void Purchase(PurchaseRequest request, Action<IReadOnlyDictionary<string, uint>>? onSuccess, Action? onFailure)
    {
        uint earlierPurchases = OfferManager.GetPurchaseCount(request.OfferId!);
        Ask<PurchaseResponse>(GameActions.Purchase, request, Publish.AtOnce, reply =>
        {
            if (reply.GachaResults is { Count: > 0 } rolls) AnalyticsReporter.ReportGachaOpening(request.OfferId!, earlierPurchases, rolls);
            if (CardsAmong([], reply.GachaResults) is { Count: > 0 } cards) CardRevealHandler.AddCards(OfferManager.GetGachaOffer(request.OfferId!), cards);
            onSuccess?.Invoke(reply.NewInventoryItems);
        }, onFailure);
    }

    /// <param name="itemID">The inventory entry of an action pack.</param>
    public static void UseActionRefill(string itemID, Action? onSuccess = null, Action? onFailure = null)
    {
        int points = (User.Inventory.FindBin(itemID)?.Type as ActionPack)?.AmountGained ?? 0;
        Ask<UseActionPackResponse>(GameActions.UseActionPack, new UseActionPackRequest { ItemID = itemID }, Publish.AtOnce, _ =>
        {
            AnalyticsReporter.ReportUseActionPack(points);
            onSuccess?.Invoke();
        }, onFailure);
    }

    /// <param name="filter">Gets type and message of an error and tells whether it dealt with it.</param>
    public static void ClaimGifts(IReadOnlyList<Gift> gifts, Action? onSuccess, Func<string?, string?, bool>? filter)
    {
        List<string> ids = [.. gifts.Select(gift => gift.PlayerGiftID!)];
        Service.Call<ClaimGiftsResponse>(GameActions.ClaimGifts, Complete(new ClaimGiftsRequest { GiftIDs = [.. ids] }), reply =>
        {
            TakeOver(reply, Publish.AtOnce);
            User.Wallet.EndCredits(ids);
            List<Gift> paid = [.. gifts.Where(gift => reply.ClaimedGiftIDs.Contains(gift.PlayerGiftID!))];
            if (paid.Count > 0) AnalyticsReporter.ReportGiftClaimed(paid);
            CardRevealHandler.AddCards(CardsAmong(paid.SelectMany(gift => gift.AwardEnvelopes ?? []), reply.GachaResults));
            onSuccess?.Invoke();
        }, (type, message) =>
        {
            User.Wallet.EndCredits(ids);
            return filter?.Invoke(type, message) == true;
        });
    }

    /// <param name="onSuccess">Gets the quests that were paid.</param>
    public static void ClaimQuestRewards(IReadOnlyList<string> questIdList, Action<IReadOnlyList<string>>? onSuccess = null, Action? onFailure = null)
    {
        List<string> ids = [.. questIdList];
        Ask<ClaimQuestAwardResponse>(GameActions.ClaimQuestAwards, new ClaimQuestAwardRequest { questIds = [.. ids] }, Publish.AtOnce, reply =>
        {
            User.Wallet.EndCredits(ids);
            var paid = reply.ClaimedQuestIDs;
            if (paid.Count > 0) AnalyticsReporter.ReportQuestClaimed(paid);
            CardRevealHandler.AddCards(CardsAmong(paid.SelectMany(id => QuestsManager.GetQuest(id)?.Awards ?? []), reply.GachaResults));
            onSuccess?.Invoke(paid);
        }, () =>
        {
            User.Wallet.EndCredits(ids);
            (onFailure ?? Failure.ShowPopup)();
        });
    }

    public static void UpdateQuests(Action? onSuccess = null, Action? onFailure = null) =>
        Ask<UpdateQuestsResponse>(GameActions.UpdateQuests, new UpdateQuestsRequest(), Publish.AtOnce, onSuccess, onFailure);

    public static void UpdateInbox(Action? onSuccess = null, Action? onFailure = null) =>
        Ask<UpdateInboxResponse>(GameActions.UpdateInbox, new UpdateInboxRequest(), Publish.AtOnce, onSuccess, onFailure);

    /// <summary>Has the server put a gift into the inbox. It shows with the inbox's next update.</summary>
    public static void AddGiftToInbox(Action? onSuccess = null, Action? onFailure = null) =>
        Service.Call<AddGiftToInboxResponse>(GameActions.AddGiftToInbox, new AddGiftToInboxRequest(), _ => onSuccess?.Invoke(), onFailure);

    /// <param name="breedingContractBinId">The inventory entry of the breeding right.</param>
    public static void SellBreedingRights(string breedingContractBinId, uint amount, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<SellBreedingRightsResponse>(GameActions.SellBreedingRights,
            new SellBreedingRightsRequest { BreedingContractId = breedingContractBinId, Amount = amount }, Publish.AtOnce, onSuccess, onFailure);

    /// <param name="studId">The stud's own id, since no entry of the inventory is left.</param>
    public static void RenewBreedingRight(string studId, Action? onSuccess = null, Action? onFailure = null) =>
        Ask<RenewBreedingRightResponse>(GameActions.RenewBreedingRight,
            new RenewBreedingRightRequest { BreedingContractId = studId }, Publish.AtOnce, onSuccess, onFailure);

    /// <summary>The breeding rights among some awards: first those that were promised, then those that were drawn by chance.</summary>
    private static List<BreedingContractAward> CardsAmong(IEnumerable<AwardEnvelope> awards, IEnumerable<RollResult>? rolls) =>
        [.. awards.Concat(rolls?.Select(roll => roll.GachaEnvelope) ?? []).Select(envelope => envelope?.Award).OfType<BreedingContractAward>()];
}
