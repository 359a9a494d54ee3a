using static Klavern.TrainingType;

namespace Klavern;

/// <summary>The way from the stable home to the store.</summary>
public sealed partial class RaceHorseScreen
{
    public SlideButton StoreSlide = null!;

    /// <summary>Not even the lightest training can be paid for.</summary>
    private static bool IsOutOfCash => User.CurrentHorse is { } horse
        && !User.Wallet.HasSufficientFunds(TrainingChoice.CalculateTrainingCost(horse, TrainingChoice.Compose(SURFACE_DIRT, COMP_SOLO, EXERTION_LIGHT)));

    public void OnStoreButtonPressed()
    {
        PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
        StoreSlide.CloseSlideButton();
    }
}
