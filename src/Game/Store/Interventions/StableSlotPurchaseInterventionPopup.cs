using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The popup for a horse that needs a stall when none is free: the leases that the barn still has room for.</summary>
public sealed class StableSlotPurchaseInterventionPopup : PurchaseInterventionPopup
{
    private const string HorseKey = "horse";

    public Text SuggestionText = null!;
    public Node OptionalSuggestionText = null!;

    private List<DisplayOffer>? _offers;

    /// <param name="horse">The one that wants to move in; none when a lease ends.</param>
    public static void Open(Horse? horse = null) =>
        PopupLoader.LoadPopup(Popups.PopupStableSlotPurchaseIntervention, horse == null ? null : new ScreenParams { [HorseKey] = horse.ID });

    protected override void SetData()
    {
        bool hasOffers = GetOffers().Count > 0;
        SuggestionText.Value = BkLoc.T(hasOffers ? "BUYMORESLOTSSUGGESTION" : "RETIREHORSESSUGGESTION");
        OptionalSuggestionText.SetActive(!hasOffers);
    }

    protected override List<DisplayOffer> GetOffers() => _offers ??= [.. LeasesThatFit()];
    protected override int CheckAmountOwned(DisplayOffer offer) => 0;
    protected override void UseFromInventory(DisplayOffer offer) => throw new InvalidOperationException("Stable leases can't be held in the inventory.");

    protected override void OnPurchaseComplete(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems)
    {
        ClosePopup();
        UIUtils.ReturnToMainMenu();
    }

    private static IEnumerable<DisplayOffer> LeasesThatFit()
    {
        var stable = User.Stable;
        int remaining = stable.StableSlots.Count + stable.GetExpiringSlots().Count - stable.NumberUnlockedSlots;
        foreach (var offer in OfferManager.GetStaticOffers(OfferTag.lease))
        {
            int stalls = (int)offer.FilterAwards<LeaseAward>().First().NumberSlotsUnlocked;
            if (stalls <= remaining) yield return new DisplayOffer(offer, stalls, "EXPANDLEASETITLE", "StableSlotIcon");
        }
    }
}
