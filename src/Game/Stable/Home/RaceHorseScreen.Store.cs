namespace Klavern;

/// <summary>The way from the stable home to the store.</summary>
public sealed partial class RaceHorseScreen
{
    public void OnStoreButtonPressed() => PopupLoader.LoadInAppPurchasesPopup(StoreTabs.currency);
}
