using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The hub's panel for one featured event: its title, its cards and the time that is left.</summary>
public sealed class OfferList : UIComponentBase
{
    private const double SecondsBetweenPunches = 0.5;

    public Text OfferTitle = null!;
    public Text ExpiringText = null!;
    public Node ExpiringContainer = null!;
    public Node FeatureButtonMount = null!;
    public Template FeatureButtonTemplate = null!;

    private BkDateTime? _expirationDate;

    /// <summary>Replaces the offer cards of the event that was shown before.</summary>
    public void SetData(InterstitialOffer offer)
    {
        OfferTitle.Value = BkLoc.T(offer.EventTitle);
        foreach (var old in FeatureButtonMount.Children.ToArray())
        {
            old.SetActive(false);
            old.Destroy();
        }
        foreach (var (index, card) in (offer.DisplayCards ?? []).Index())
        {
            var button = FeatureButtonTemplate.Instantiate<FeatureButton>(FeatureButtonMount);
            button.CallAfterUnscaled(SecondsBetweenPunches * (index + 1), () => BkUtils.PunchScale(button.Node));
            button.SetData(offer, card);
        }
        _expirationDate = offer.ExpirationDate;
        HasOneSecondTickTimer = _expirationDate is not null;
        ExpiringContainer.SetActive(HasOneSecondTickTimer);
        OnOneSecondTick();
    }

    protected override void OnOneSecondTick()
    {
        if (_expirationDate is { } end) ExpiringText.Value = Countdown.EndsIn(end);
    }
}
