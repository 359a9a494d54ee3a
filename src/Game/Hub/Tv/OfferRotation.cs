using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// Rotates the featured offers that were available when a screen opened, for as long as that screen lives. One that has ended meanwhile is passed
/// over.
/// </summary>
/// <param name="panel">Shows the offers. While the player may be aiming at one, it stays.</param>
public sealed class OfferRotation(Component screen, Node panel, List<InterstitialOffer> offers, Action<InterstitialOffer> show, Action onNoneLeft)
{
    private const double SecondsPerOffer = 7, SecondsUntilNextLook = 1;

    private int _featuredOfferIdx;
    private InterstitialOffer? _shown;
    private bool _isOver;

    public void Stop() => _isOver = true;

    public void Rotate()
    {
        if (_isOver || !TutorialManager.IsComplete(TutorialVersion.V2, TutorialSteps.V2.DerbyComing)) return;
        if (_shown != null && TouchRouter.IsAimedAt(panel))
        {
            screen.CallAfterUnscaled(SecondsUntilNextLook, Rotate);
            return;
        }
        for (int visited = 0; visited < offers.Count; visited++)
        {
            var offer = offers[_featuredOfferIdx];
            _featuredOfferIdx = (_featuredOfferIdx + 1) % offers.Count;
            if (offer.DisplayCards is not { Count: > 0 } || !OfferManager.ConfirmOfferAvailability(offer)) continue;
            if (offer != _shown) show(_shown = offer);
            screen.CallAfterUnscaled(SecondsPerOffer, Rotate);
            return;
        }
        onNoneLeft();
    }
}
