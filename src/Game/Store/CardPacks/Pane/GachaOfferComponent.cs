/*
 * Builds one page of the breeding tab from the offers of a group. Initialize comes first and hides
 * the parts that an offer may lack; AddOffer then runs for each offer, overwrites the shared
 * title, crate and art, and adds a buy button. An expiry date starts a one-second tick that
 * rewrites the countdown. The list and percentage buttons read the first offer, so they need at
 * least one.
 */
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>The page of one group of card packs. Title, crate, art and expiry are those of its last offer; the odds those of its first.</summary>
public sealed class GachaOfferComponent : UIComponentBase
{
    private const double SpriteFadeSeconds = 1;

    private static readonly EngineLogger Log = new(nameof(GachaOfferComponent));

    public Template BuyButtonTemplate = null!;
    public Node BuyButtonContainer = null!;
    public Node ExpirationContainer = null!;
    public Text ExpirationLabel = null!;
    public PictureFromWeb Art = null!;
    /// <summary>The picture for a pack that has none of its own.</summary>
    public Image GachaOfferSprite = null!;
    public Node SpriteStage = null!;
    public GachaDetailsPopup DetailsPop = null!;
    public TierCrate Crate = null!;
    public Text RibbonTitle = null!;
    public LiveEventTag LiveTag = null!;

    /// <summary>
    /// Kept in the order of adding, not of display, so index 0 remains the first offer however the
    /// buttons are sorted.
    /// </summary>
    private readonly List<GachaBuyButtonComponent> _buttons = [];
    private BkDateTime? _expirationDate;

    public void Initialize()
    {
        DetailsPop.Hide();
        ExpirationContainer.SetActive(false);
        SpriteStage.SetActive(false);
        Art.LoadingPanel.SetActive(true);
    }

    public void AddOffer(GachaOffer? offer)
    {
        if (offer == null)
        {
            Log.Warning("Null offer passed to me!  Ignoring.");
            return;
        }
        Crate.SetData(offer.Tier, offer.GradesToDisplay);
        ShowArt(offer);
        // An offer without a date leaves an earlier one's countdown running, so the last date
        // given is the one shown.
        if (offer.ExpirationDate is { } end)
        {
            ExpirationContainer.SetActive(true);
            (_expirationDate, HasOneSecondTickTimer) = (end, true);
        }
        LiveTag.Init();
        if (offer.LinkedInterstitialOfferId is { Length: > 0 } eventId) LiveTag.LinkWithInterstitial(eventId);
        RibbonTitle.Value = new DisplayOffer(offer).Title;
        AddButton(OfferManager.PrepForDisplay(offer)!);
    }

    public void OnListButtonPressed() => DetailsPop.ShowHorseList(_buttons[0].MyOffer);
    public void OnPercentageButtonPressed() => DetailsPop.ShowGachaPercentages(_buttons[0].MyOffer);
    public void OnInfoPopTapped() => DetailsPop.Hide();

    protected override void OnOneSecondTick()
    {
        if (_expirationDate is not { } end) return;
        // At zero or below only the text changes; the buy buttons stay.
        double left = (end - BkDateTime.Now).TotalSeconds;
        ExpirationLabel.Value = left > 0 ? Countdown.Long("expiresInTime", left) : BkLoc.T("expiresNow");
    }

    private void ShowArt(GachaOffer offer)
    {
        // The web picture wins over the sprite, and its file is named after the language:
        // "packs/gold/" with a language written "En" loads "packs/gold/en.png". An offer with
        // neither changes nothing here.
        if (!string.IsNullOrEmpty(offer.ImageUrlPath)) Art.Load($"{offer.ImageUrlPath.TrimEnd('/')}/{BkLoc.CurLanguage.ToString().ToLowerInvariant()}.png");
        else if (!string.IsNullOrEmpty(offer.Sprite))
        {
            // No web picture is loaded on this path, so the panel that Initialize switched on must
            // be switched off here.
            Art.LoadingPanel.SetActive(false);
            GachaOfferSprite.Sprite = IconManager.SpriteForStoreItem(offer.Sprite);
            SpriteStage.SetActive(true);
            // Made transparent first, so that the fade starts from nothing even if an earlier
            // offer has already shown the sprite.
            BkUtils.SetAlpha(GachaOfferSprite, 0);
            GachaOfferSprite.AlphaTo(1, SpriteFadeSeconds);
        }
    }

    private void AddButton(DisplayOffer offer)
    {
        var button = BuyButtonTemplate.Instantiate<GachaBuyButtonComponent>(BuyButtonContainer);
        button.Node.Name = offer.ID;
        button.SetData(offer);
        _buttons.Add(button);
        // Moving each button to the end in rising order of price leaves the cheapest first: of
        // 300, 100 and 200, the 100 moves, then the 200, then the 300. Equal prices keep their
        // order of adding, as OrderBy is stable.
        foreach (var cheapest in _buttons.OrderBy(each => each.MyOffer.VcPrice.GetPrimaryCurrency().Value)) cheapest.Node.SetAsLastSibling();
    }
}
