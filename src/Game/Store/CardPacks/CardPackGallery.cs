/*
 * Gives the gallery four views around card packs: the breeding tab of the purchases popup, a
 * reveal of sample cards, and two prototypes instantiated from prefabs by name.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The packs, won cards that the server knows nothing of, and two prototypes.</summary>
internal sealed class CardPackGallery : GalleryPage
{
    public override string Title => "Card packs";

    public override Dictionary<string, Action> Views => new()
    {
        ["packs"] = () => PopupLoader.LoadInAppPurchasesPopup(StoreTabs.breeding),
        ["card-reveal"] = RevealOneOfEachGrade,
        ["card-stack"] = () => ShowPrototype("CardStack"),
        ["prize-wheel"] = () => ShowPrototype("PrizeWheel"),
    };

    private static void RevealOneOfEachGrade()
    {
        // Cards still queued from before would otherwise be revealed together with these.
        CardRevealHandler.Clear();
        // Takes the last entry of each bucket, so a bucket must not be empty. One whose last award
        // is no breeding contract adds no card.
        CardRevealHandler.AddCards(OfferManager.GetGachaOffer("gacha_diamond_five"),
            ConfigurationManager.GachaConfiguration.GachaBuckets.Select(bucket => bucket.Contents[^1].Award).OfType<BreedingContractAward>());
        CardRevealHandler.Reveal(returnToIAP: false);
    }

    private static void ShowPrototype(string name) => Gallery.Replace(Layouts.Instantiate("Prefabs/Components/CardPacks/" + name, Manager.LayerOverlay));
}
