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

    /// <summary>A session brings the gift of its day and the rules for four weeks of events at most, and a game can stay open for longer.</summary>
    private static void RenewSessionAfterItsDay()
    {
        if (Game.SessionEnd is { } end && BkDateTime.Now >= end) Game.RenewSession(static () =>
        {
            // What the player has opened meanwhile stays; the gift then comes with the next way home.
            if (UIManager.Instance.CurrentScreen == Screens.Screen_ZAVORHome && !PopupLoader.AnyPopupsShown) UIUtils.ReturnToZAVOR();
        });
    }

    private void ShowOffer(InterstitialOffer offer)
    {
        FeaturedList.SetActive(true);
        ListOfOffers.SetData(offer);
        FeaturedBanner.SetData(offer);
    }
}
