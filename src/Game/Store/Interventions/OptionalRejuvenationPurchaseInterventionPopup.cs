namespace Klavern;

/// <summary>The popup for a horse that is tired but could still work: the rests that cost something, and a way past them.</summary>
public sealed class OptionalRejuvenationPurchaseInterventionPopup : RejuvenationPurchaseInterventionPopup
{
    /// <param name="onClose">Runs however the popup closes, also after a rest.</param>
    public static void Open(Action? onClose = null) => PopupLoader.LoadPopup(Popups.PopupOptionalRejuvenationPurchaseIntervention,
        new ScreenParams { [ScreenParamHelper.CLOSE_CALLBACK] = onClose == null ? null : new BkAction(onClose) });

    protected override void SetData() => HorseId = User.CurrentHorse!.ID;
    protected override List<DisplayOffer> GetOffers() => base.GetOffers().FindAll(offer => !offer.IsFree);
}
