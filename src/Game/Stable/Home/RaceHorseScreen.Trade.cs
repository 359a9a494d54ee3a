namespace Klavern;

/// <summary>Selling, retiring and housing a horse: a question, the request, and a new home for the changed stable.</summary>
public sealed partial class RaceHorseScreen
{
    /// <summary>The longest that the yard may be without a horse to run, in months.</summary>
    private const uint LongestQuiet = 12;

    internal static VirtualCurrencyBundle? MovePrice => OfferManager.GetStaticOffer("move_horse_to_stable")?.VcPrice;

    public void OnHorseSellSelected(HorseStableListItemComponent strip)
    {
        if (CanSell(strip.MyHorse) && HasSuccessor(strip.MyHorse)) PromptForHorseSale(strip.MyHorse, ReturnHome);
        else WarnOfLastHorse();
    }

    public void OnHorseRetireSelected(HorseStableListItemComponent strip)
    {
        if (HasSuccessor(strip.MyHorse)) PromptForHorseRetirement(strip.MyHorse, ReturnHome);
        else WarnOfLastHorse();
    }

    public void OnHorseMoveToStableSelected(HorseStableListItemComponent strip) => PromptForHorseMoveToStable(strip.MyHorse, ReturnHome);

    public static void PromptForHorseSale(Horse horse, Action completion)
    {
        var deal = new BkLocHash(
            "horse", horse.Name, "value", UIUtils.ToKmbOrNot(horse.Value, useKmb: false), "months", MonthsUntilNextRacer(horse).ToDigits());
        AskBeforeParting("SELLHORSETITLE", new LocalizationKey(IsLastRacer(horse) ? "SELLLASTHORSEBODY" : "SELLHORSEBODY", deal),
            () => Game.SellHorse(horse.ID, () => TellSuccess(new LocalizationKey("SELLHORSESUCCESS", deal), completion)));
    }

    public static void PromptForHorseRetirement(Horse horse, Action completion)
    {
        var name = new BkLocHash("horse", horse.Name, "months", MonthsUntilNextRacer(horse).ToDigits());
        AskBeforeParting("RETIREHORSETITLE", new LocalizationKey(IsLastRacer(horse) ? "RETIRELASTHORSEBODY" : "RETIREHORSEBODY", name),
            () => Game.RetireHorse(horse.ID, () => TellSuccess(new LocalizationKey("RETIREHORSESUCCESS", name), completion)));
    }

    public static void PromptForHorseMoveToStable(Horse horse, Action completion)
    {
        if (MovePrice is not { } price) Logger.Error("No Move To Store Offer Found");
        else if (!User.Stable.HasOpenStableSlot) StableSlotPurchaseInterventionPopup.Open(horse);
        else if (!User.Wallet.HasSufficientFunds(price)) PopupLoader.LoadInsufficientFundsPopup(price);
        else PopupLoader.LoadGenericPop(
            "PROMOTEHORSETITLE",
            new LocalizationKey("PROMOTEHORSEBODY", new BkLocHash("horse", horse.Name, "cost", UIUtils.VirtualCurrencyString(price))),
            new PopupButtonData("YES", () => Game.MoveHorseToStable(horse.ID, completion)));
    }

    /// <summary>Whether the horse may be sold: the last grown one only when there is a foal, and the money to give it a stall one day.</summary>
    private static bool CanSell(Horse horse) =>
        User.Stable.AdultHorses.Count > 1
        || User.Stable.LivingHorses.Count != 1
        && (!horse.GetModule<AgingModule>().IsAdult || MovePrice is { } price && User.Wallet.HasSufficientFunds(price));

    private static bool IsLastRacer(Horse horse) => CanRun(horse) && !User.Stable.LivingHorses.Exists(other => other.ID != horse.ID && CanRun(other));

    /// <summary>Until the oldest foal is grown, or one that is born today.</summary>
    private static uint MonthsUntilNextRacer(Horse leaving) => User.Stable.Foals.Select(foal => foal.GetModule<AgingModule>())
        .Select(foal => foal.AdultAge - foal.CurrentAge).DefaultIfEmpty(leaving.GetModule<AgingModule>().AdultAge).Min();

    private static bool HasSuccessor(Horse leaving) => !IsLastRacer(leaving) || MonthsUntilNextRacer(leaving) <= LongestQuiet;
    private static void WarnOfLastHorse() => PopupLoader.LoadGenericPop("WARNING", "LASTHORSEWARNING", new PopupButtonData("OKAY"));

    private static bool CanRun(Horse horse) => horse.GetModule<RacingModule>().RaceStatus is RacingStatus.RACING or RacingStatus.NOT_IN_STABLE;

    private static void AskBeforeParting(LocalizationKey title, LocalizationKey body, Action onYes) =>
        PopupLoader.LoadGenericPop(title, body, [new PopupButtonData("YES", onYes) { IsFinal = true }, new PopupButtonData("NO")]);

    private static void TellSuccess(LocalizationKey body, Action completion) =>
        PopupLoader.LoadGenericPop("SUCCESS!", body, new PopupButtonData("OKAY", completion), hideCloseButton: true);

    private static void ReturnHome() => UIUtils.ReturnToMainMenu();
}
