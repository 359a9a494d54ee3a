/*
 * Offers the genetics editor, the main navigation and a sheet of lease cards under names that
 * Gallery.Show looks up.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>Views to which no button leads a player.</summary>
internal sealed class DeveloperGallery : GalleryPage
{
    public override string Title => "For developers";

    public override Dictionary<string, Action> Views => new()
    {
        ["genetics-editor"] = GeneticsEditor.Open,
        ["main-navigation"] = MainNavigationScreen.Open,
        ["lease-cards"] = ShowLeaseCards,
    };

    private static void ShowLeaseCards()
    {
        // Handing the sheet to Replace removes the previous view. Replace returns its argument, so
        // the result is not null here, and the cards are then placed inside it.
        var sheet = Gallery.Replace(Layouts.Instantiate("Prefabs/Components/Store/ExpansionOffers", Manager.LayerPopup))!;
        foreach (var lease in OfferManager.GetStaticOffers(OfferTag.lease))
            Layouts.Instantiate<ExpansionOfferComponent>("Prefabs/Components/Store/ExpansionOffer", sheet).SetData(lease);
    }
}
