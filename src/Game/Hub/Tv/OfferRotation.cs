using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// Rotates the featured offers that were available when a screen opened, for as long as that screen lives. One that has ended meanwhile is passed
/// over.
/// </summary>
public sealed class OfferRotation(Component screen, List<InterstitialOffer> offers, Action<InterstitialOffer> show, Action onNoneLeft)
{
    private const double SecondsPerOffer = 7;

    private int _featuredOfferIdx;

    public void Rotate()
    {
        if (!TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.DerbyComing)) return;
        for (int visited = 0; visited < offers.Count; visited++)
        {
            var offer = offers[_featuredOfferIdx];
            if (offer.DisplayCards is { Count: > 0 } && OfferManager.ConfirmOfferAvailability(offer)) show(offer);
            if (offers.Count < 2) return;
            _featuredOfferIdx = (_featuredOfferIdx + 1) % offers.Count;
            if (!OfferManager.ConfirmOfferAvailability(offers[_featuredOfferIdx])) continue;
            screen.CallAfterUnscaled(SecondsPerOffer, Rotate);
            return;
        }
        onNoneLeft();
    }
}
