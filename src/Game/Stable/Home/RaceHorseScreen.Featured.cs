using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>What the stable home shows of the channel: the way to its live races, and a banner for the featured offers.</summary>
public sealed partial class RaceHorseScreen
{
    public Node FeaturedArea = null!;

    public void OnOnlineHomeSelected() => OnlineHomeScreen.Open();

    public void RotateFeaturedBanner() =>
        new OfferRotation(this, OfferManager.GetInterstitialOffers(), ShowOffer, () => FeaturedArea.SetActive(false)).Rotate();

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedArea.SetActive(true);
        if (!User.Game.IsBreedingButtonExtended) BreedingSlide.CloseSlideButton();
    }
}
