using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The stable home's banner for featured events. A button stands in its place until the player asks for it.</summary>
public sealed class HomeBanner : Component
{
    private const double SecondsUntilNextLook = 1;

    public Node FeaturedArea = null!;
    public Node EventsButton = null!;
    public SlideButton BreedingSlide = null!;

    private OfferRotation? _rotation;

    private FeaturedEventBanner FeaturedBanner => FeaturedArea.GetComponent<FeaturedEventBanner>()!;

    public void RotateFeaturedBanner()
    {
        EventsButton.SetActive(false);
        _rotation = new OfferRotation(this, FeaturedArea, OfferManager.GetInterstitialOffers(), ShowOffer, OnNoneLeft);
        _rotation.Rotate();
    }

    protected override void OnFirstFrame()
    {
        FeaturedBanner.Initialize();
        FeaturedArea.AddComponent<Dismissable>().OnDismiss += Fold;
        ShowButton();
    }

    /// <summary>Shows the button if there are events to see, for whoever has learnt enough to see them.</summary>
    public void ShowButton() =>
        EventsButton.SetActive(TutorialManager.IsMyTutorialDone() && OfferManager.GetInterstitialOffers().Exists(offer => offer.DisplayCards is [_, ..]));

    /// <summary>Gives the place back to the button.</summary>
    private void Fold()
    {
        _rotation?.Stop();
        FeaturedArea.SetActive(false);
        ShowButton();
    }

    /// <summary>The events are over. Those that follow them have the button again, once the game has heard of them.</summary>
    private void OnNoneLeft()
    {
        FeaturedArea.SetActive(false);
        ShowButton();
        if (!EventsButton.Active) CallAfterUnscaled(SecondsUntilNextLook, OnNoneLeft);
    }

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedArea.SetActive(true);
        FeaturedBanner.SetData(offer);
        if (!User.Game.IsBreedingButtonExtended) BreedingSlide.CloseSlideButton();
    }
}
