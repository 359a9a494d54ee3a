using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>What the stable home shows of the channel: the way to its live races, and a banner for the featured offers.</summary>
public sealed partial class RaceHorseScreen
{
    public Node FeaturedArea = null!;

    private FeaturedEventBanner FeaturedBanner => FeaturedArea.GetComponent<FeaturedEventBanner>()!;

    public void OnOnlineHomeSelected() => OnlineHomeScreen.Open();

    public void RotateFeaturedBanner() =>
        new OfferRotation(this, OfferManager.GetInterstitialOffers(), ShowOffer, () => FeaturedArea.SetActive(false)).Rotate();

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedArea.SetActive(true);
        FeaturedBanner.SetData(offer);
        if (!User.Game.IsBreedingButtonExtended) BreedingSlide.CloseSlideButton();
    }
}
