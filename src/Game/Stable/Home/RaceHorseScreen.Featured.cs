using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>What the stable home shows of the channel: the way to its live races, and a banner for the featured offers.</summary>
public sealed partial class RaceHorseScreen
{
    public Node FeaturedArea = null!;

    /// <summary>Stands in the banner's place until the player asks for it.</summary>
    public Node EventsButton = null!;

    private FeaturedEventBanner FeaturedBanner => FeaturedArea.GetComponent<FeaturedEventBanner>()!;

    public void OnOnlineHomeSelected() => OnlineHomeScreen.Open();

    public void RotateFeaturedBanner()
    {
        EventsButton.SetActive(false);
        new OfferRotation(this, OfferManager.GetInterstitialOffers(), ShowOffer, () => FeaturedArea.SetActive(false)).Rotate();
    }

    private void InitializeFeaturedBanner()
    {
        FeaturedBanner.Initialize();
        EventsButton.SetActive(TutorialManager.IsMyTutorialDone() && OfferManager.GetInterstitialOffers().Exists(offer => offer.DisplayCards is [_, ..]));
    }

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedArea.SetActive(true);
        FeaturedBanner.SetData(offer);
        if (!User.Game.IsBreedingButtonExtended) BreedingSlide.CloseSlideButton();
    }
}
