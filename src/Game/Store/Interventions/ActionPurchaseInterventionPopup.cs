using Klavern.Engine;
using Klavern.Inventory;
using Klavern.Offers;

namespace Klavern;

/// <summary>The popup for a player who is short of action points: a full recharge is used at once, an owned one or a bought one.</summary>
public sealed class ActionPurchaseInterventionPopup : PurchaseInterventionPopup
{
    private const string Recharge = "action_full_recharge_1";

    public Text SuggestionText = null!;

    public static void Open() => PopupLoader.LoadPopup(Popups.PopupActionPurchaseIntervention);

    protected override void SetData() => SuggestionText.Value = BkLoc.T(User.Inventory.GetActionPacks().Count == 0 ? "OUTOFACTIONSBUY" : "OUTOFACTIONSUSE");
    protected override List<DisplayOffer> GetOffers() => OfferManager.GetStoreOffer(Recharge) is { } offer ? [offer] : [];
    protected override int CheckAmountOwned(DisplayOffer offer) => (int)User.Inventory.AmountOwned(PackOf(offer));
    protected override void OnPurchaseComplete(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems) => Use(newItems.Keys.First());
    protected override void UseFromInventory(DisplayOffer offer) => Use(User.Inventory.FindBin(PackOf(offer))!.Id);

    private void Use(string binId) => Game.UseActionRefill(binId, ClosePopup, OnUseFailed);

    private static ActionPack PackOf(DisplayOffer offer) => ItemTypeFactory.BuildFromAward(offer.FilterAwards<ActionPackAward>().First());
}
