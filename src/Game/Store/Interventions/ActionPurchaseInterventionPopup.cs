using Klavern.Engine;
using Klavern.Inventory;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// The popup for a player who is short of action points: the packs that he has, of whatever size, and the full recharge, which is used at once
/// when it is bought.
/// </summary>
public sealed class ActionPurchaseInterventionPopup : PurchaseInterventionPopup
{
    private const string Recharge = "action_full_recharge_1";

    public Text SuggestionText = null!;

    public static void Open() => PopupLoader.LoadPopup(Popups.PopupActionPurchaseIntervention);

    protected override void SetData() => SuggestionText.Value = BkLoc.T(User.Inventory.GetActionPacks().Count == 0 ? "OUTOFACTIONSBUY" : "OUTOFACTIONSUSE");

    protected override List<DisplayOffer> GetOffers()
    {
        List<DisplayOffer> recharge = OfferManager.GetStoreOffer(Recharge) is { } offer ? [offer] : [];
        var others = User.Inventory.GetActionPacks().Where(bin => bin.Count > 0 && !recharge.Exists(sold => PackOf(sold).Equals(bin.Type)));
        return [.. others.OrderBy(bin => bin.Type.AmountGained).Select(bin => OwnedPack(bin.Type.AmountGained)), .. recharge];
    }

    protected override int CheckAmountOwned(DisplayOffer offer) => (int)User.Inventory.AmountOwned(PackOf(offer));
    protected override void OnPurchaseComplete(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems) => Use(newItems.Keys.First());
    protected override void UseFromInventory(DisplayOffer offer) => Use(User.Inventory.FindBin(PackOf(offer))!.Id);

    protected override bool IsOfUse(AwardEnvelope award) => award.Type == AwardTypes.ActionPack;

    private void Use(string binId) => Game.UseActionRefill(binId, ClosePopup, OnUseFailed);

    /// <summary>An offer for a pack that the player has but the store does not sell by itself, such as a gift or a part of a bundle.</summary>
    private static DisplayOffer OwnedPack(int points)
    {
        var award = new AwardEnvelope(new ActionPackAward { AmountGained = points, Count = 1 });
        var pack = new NamedOffer { ID = $"owned_pack_{points}", AwardEnvelopes = [award] };
        return new DisplayOffer(pack, points, "ownedActionPack", "action_full_recharge");
    }

    private static ActionPack PackOf(DisplayOffer offer) => ItemTypeFactory.BuildFromAward(offer.FilterAwards<ActionPackAward>().First());
}
