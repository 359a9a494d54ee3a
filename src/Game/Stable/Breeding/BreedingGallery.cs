/*
 * Opens breeding pop-ups and the partner screen by name; the views about a right show a sample
 * contract, not one looked up among the player's.
 */
using Klavern.Inventory;

namespace Klavern;

internal sealed class BreedingGallery : GalleryPage
{
    public override string Title => "Breeding";

    public override Dictionary<string, Action> Views => new()
    {
        ["breeding-right"] = () => PopupWithImage.Open("CONFIRMATION", new LocalizationKey("ConfirmPurchase", new BkLocHash("item", Right.Horse!.Name)),
            IconManager.SpriteForTutorialLady(), [new PopupButtonData("Confirm")], breedingContract: (Right.HorseID, 3)),
        ["sell-rights"] = () => PopupSellBreedingRights.Open(null, Right, amount: 4),
        ["renew-right"] = () => PopupRenewBreedingRights.Open(null, Right),
        ["breeding-reminder"] = () => PopupLoader.ShowBreedingInfoPopup("breeding-reminder-yearly", "OKAY", null),
        ["breeding-partner"] = () => ChooseBreedingPartnerScreen.Open(),
    };

    /// <summary>
    /// Made anew at each read, and only once a view opens: without breeders in the rules, Last()
    /// throws then, not when Views is listed.
    /// </summary>
    private static BreedingContract Right => new(ConfigurationManager.BreedingConfiguration.BreedersByID.Keys.Last());
}
