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

    /// <summary>The rules that came with the start know of four weeks of events at most, and a game can stay open for longer.</summary>
    private void FetchEventsIfAllHaveEnded()
    {
        var known = OfferManager.OfferList.InterstitialOffers;
        if (!known.Any() || !known.All(offer => offer.ExpirationDate is { } end && end < BkDateTime.Now)) return;
        Game.RenewSession(() =>
        {
            if (IsAlive && OfferManager.GetInterstitialOffers().Count > 0) ReloadScreen();
        });
    }

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedList.SetActive(true);
        ListOfOffers.SetData(offer);
        FeaturedBanner.SetData(offer);
    }
}
