using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The featured offers take turns on one panel.</summary>
public sealed partial class TvHomeScreen
{
    public Node FeaturedList = null!;
    public OfferList ListOfOffers = null!;

    /// <summary>The banner's place; it stays hidden on this screen.</summary>
    public Node FeaturedArea = null!;

    private FeaturedEventBanner FeaturedBanner => FeaturedArea.GetComponent<FeaturedEventBanner>()!;

    private void HideOffers()
    {
        FeaturedArea.SetActive(false);
        FeaturedList.SetActive(false);
    }

    private void RotateFeaturedBanner() => new OfferRotation(this, FeaturedList, OfferManager.GetInterstitialOffers(), ShowOffer, HideOffers).Rotate();

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedList.SetActive(true);
        ListOfOffers.SetData(offer);
        FeaturedBanner.SetData(offer);
    }
}
