using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// The popup for a horse that needs a stall when none is free, and for leases that end while horses stand in them: a lease of as many stalls as are missing.
/// </summary>
public sealed class StableSlotPurchaseInterventionPopup : PurchaseInterventionPopup
{
    private const string HorseKey = "horse";

    public Text Title = null!;
    public Text SuggestionText = null!;
    public Node OptionalSuggestionText = null!;

    private List<DisplayOffer>? _offers;

    private bool IsForEndingLeases => !HasScreenParam(HorseKey);

    /// <summary>The one that wants to move in, which it does as soon as the stall is leased.</summary>
    private Horse? NewTenant => User.Stable.HorsesByID.GetValueOrDefault(GetScreenParam(HorseKey, "")!);

    /// <param name="horse">The one that wants to move in; none when a lease ends.</param>
    public static void Open(Horse? horse = null) =>
        PopupLoader.LoadPopup(Popups.PopupStableSlotPurchaseIntervention, horse == null ? null : new ScreenParams { [HorseKey] = horse.ID });

    protected override void SetData()
    {
        bool hasOffers = GetOffers().Count > 0;
        SuggestionText.Value = BkLoc.T(hasOffers ? "BUYMORESLOTSSUGGESTION" : "RETIREHORSESSUGGESTION");
        OptionalSuggestionText.SetActive(!hasOffers || IsForEndingLeases);
        if (IsForEndingLeases) TellOfLeases();
    }

    private void TellOfLeases()
    {
        Title.Value = BkLoc.T("leaseEndsTitle");
        SuggestionText.Value = BkLoc.T("leaseEndsBody", new BkLocHash(
            "horses", UIUtils.Listed(User.Stable.GetHorsesLosingStall(months: 1).Select(horse => horse.Name)),
            "count", User.Stable.CountMissingStalls().ToDigits()));
    }

    protected override List<DisplayOffer> GetOffers()
    {
        if (_offers != null) return _offers;
        List<DisplayOffer> fitting = [.. LeasesThatFit()];
        int missing = IsForEndingLeases ? User.Stable.CountMissingStalls() : 1;
        return _offers = fitting.Exists(offer => offer.Count == missing) ? fitting.FindAll(offer => offer.Count == missing) : fitting;
    }

    protected override int CheckAmountOwned(DisplayOffer offer) => 0;
    protected override void UseFromInventory(DisplayOffer offer) => throw new InvalidOperationException("Stable leases can't be held in the inventory.");

    protected override VirtualCurrencyBundle PriceOf(DisplayOffer offer) =>
        NewTenant == null || RaceHorseScreen.MovePrice is not { } move ? offer.VcPrice : offer.VcPrice + move;

    protected override void AskBeforeBuying(DisplayOffer offer, Action buy)
    {
        if (NewTenant is not { } horse) base.AskBeforeBuying(offer, buy);
        else PopupLoader.LoadGenericPop(
            "PROMOTEHORSETITLE",
            new LocalizationKey("leaseAndMoveIn", new BkLocHash("horse", horse.Name, "cost", UIUtils.VirtualCurrencyString(PriceOf(offer)))),
            new PopupButtonData("YES", buy));
    }

    protected override void OnPurchaseComplete(NamedOffer? offer, IReadOnlyDictionary<string, uint> newItems)
    {
        var horse = NewTenant;
        ClosePopup();
        if (horse == null) UIUtils.ReturnToMainMenu();
        else Game.MoveHorseToStable(horse.ID, () => UIUtils.ReturnToMainMenu());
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
