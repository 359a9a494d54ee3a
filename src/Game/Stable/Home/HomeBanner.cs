using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The stable home's banner for featured events. A button stands in its place until the player asks for it.</summary>
public sealed class HomeBanner : Component
{
    public Node FeaturedArea = null!;
    public Node EventsButton = null!;
    public SlideButton BreedingSlide = null!;

    private FeaturedEventBanner FeaturedBanner => FeaturedArea.GetComponent<FeaturedEventBanner>()!;

    public void RotateFeaturedBanner()
    {
        EventsButton.SetActive(false);
        new OfferRotation(this, FeaturedArea, OfferManager.GetInterstitialOffers(), ShowOffer, () => FeaturedArea.SetActive(false)).Rotate();
    }

    protected override void OnFirstFrame()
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
