using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The featured offers take turns on one panel.</summary>
public sealed partial class TvHomeScreen
{
    private const double SecondsPerOffer = 7;

    public Node FeaturedList = null!;

    /// <summary>The banner's place; it stays hidden on this screen.</summary>
    public Node FeaturedArea = null!;

    private List<InterstitialOffer> _currentOffers = [];
    private int _featuredOfferIdx;

    /// <summary>The last one that was given the panel.</summary>
    public InterstitialOffer? FeaturedOffer { get; private set; }

    private void HideOffers()
    {
        FeaturedArea.SetActive(false);
        FeaturedList.SetActive(false);
    }

    private void StartOffers()
    {
        _currentOffers = OfferManager.GetInterstitialOffers();
        RotateFeaturedBanner();
    }

    /// <summary>Offers can end while the hub is open: they are passed over, and the panel goes with the last of them.</summary>
    private void RotateFeaturedBanner()
    {
        if (!TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.DerbyComing)) return;
        for (int visited = 0; visited < _currentOffers.Count; visited++)
        {
            var offer = _currentOffers[_featuredOfferIdx];
            if (offer.DisplayCards is { Count: > 0 } && OfferManager.ConfirmOfferAvailability(offer)) ShowOffer(offer);
            if (_currentOffers.Count < 2) return;
            _featuredOfferIdx = (_featuredOfferIdx + 1) % _currentOffers.Count;
            if (!OfferManager.ConfirmOfferAvailability(_currentOffers[_featuredOfferIdx])) continue;
            CallAfterUnscaled(SecondsPerOffer, RotateFeaturedBanner);
            return;
        }
        FeaturedList.SetActive(false);
    }

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedOffer = offer;
        FeaturedList.SetActive(true);
    }
}
