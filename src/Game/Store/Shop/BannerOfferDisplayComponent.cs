using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// The banner above the store's rows: the tab's banners in turn, or the versus balance. One that leads somewhere stays while the mouse is on it. The
/// pictures are wordless. A banner for one offer has the offer's name for a headline, another the text "banner_" plus its picture's name; the line above it
/// has "_over" added.
/// </summary>
public sealed class BannerOfferDisplayComponent : UIComponentBase
{
    private const double ShownSeconds = 7, SkipSeconds = 0.1, PointedSeconds = 1, FadeOutSeconds = 0.75, FadeInSeconds = 0.45;
    private const string OfferLink = "vantorel://com.brackwell.klavernturf/goto?offer=";

    /// <summary>The picture with its words.</summary>
    public CanvasGroup BannerArt = null!;
    public RawImage BannerImage = null!;
    public Text Headline = null!;
    public Text Overline = null!;
    public Node PlaceholderBanner = null!;
    public CanvasGroup ButtonObjCanvasGroup = null!;
    public Text ButtonLabel = null!;
    public Node ExpiringContainer = null!;
    public Text ExpiringLabel = null!;
    public Node VersusPointsDisplay = null!;
    public Text VersusPointsBalance = null!;

    /// <summary>The banners whose picture did not come: they are left out for this visit.</summary>
    private readonly HashSet<string> _failedBanners = [];
    private List<BannerOffer> _rotatingBannerOffers = [];
    private int _currentBannerIndex;
    private BannerOffer? _curShownBannerOffer;
    private string? _link;
    private BkDateTime? _bannerExpiration;
    private string _curStoreTab = StoreTabs.breeding;

    public void UpdateBannerOffer(OfferTag tag, string storeTab)
    {
        HideDynamicBannerOffer();
        HasOneSecondTickTimer = true;
        _curStoreTab = storeTab;
        _rotatingBannerOffers = OfferManager.GetBannerOffers(tag).FindAll(banner =>
            !_failedBanners.Contains(banner.ID) && (string.IsNullOrEmpty(banner.LinkedOfferId) || LinkedOffer(banner) != null));
        _currentBannerIndex = 0;
        FlipToNextBanner();
    }

    public void HideDynamicBannerOffer()
    {
        StopRoutines();
        BannerArt.Node.KillTweens();
        ButtonObjCanvasGroup.Node.KillTweens();
        (_rotatingBannerOffers, _curShownBannerOffer, _link) = ([], null, null);
        (BannerArt.Alpha, ButtonObjCanvasGroup.Alpha) = (0, 0);
        PlaceholderBanner.SetActive(true);
        ExpiringContainer.SetActive(false);
        VersusPointsDisplay.SetActive(false);
    }

    public void ShowVersusPointsDisplay()
    {
        HideDynamicBannerOffer();
        PlaceholderBanner.SetActive(false);
        VersusPointsDisplay.SetActive(true);
        VersusPointsBalance.Value = BkLoc.T("point_amount", new BkLocHash("amount", User.Wallet.VersusPoints.ToGrouped()));
    }

    public void SetBuyButtonVisibility(bool isVisible) => ButtonObjCanvasGroup.AlphaTo(isVisible ? 1 : 0, isVisible ? 0.5 : 0.2);

    public void OnBannerOfferTapped()
    {
        if (_curShownBannerOffer != null) Logger.Debug("User clicked " + _curShownBannerOffer.ID);
        if (_link != null) BkUtils.OpenUrl(_link);
    }

    protected override void OnOneSecondTick()
    {
        if (_bannerExpiration is { } end && end > BkDateTime.Now) ExpiringLabel.Value = Countdown.EndsIn(end);
        else ExpiringContainer.SetActive(false);
    }

    private void FlipToNextBanner()
    {
        if (_rotatingBannerOffers.Count == 0)
        {
            HideDynamicBannerOffer();
            return;
        }
        if (_link != null && TouchRouter.IsAimedAt(Node))
        {
            CallAfter(PointedSeconds, FlipToNextBanner);
            return;
        }
        if (_currentBannerIndex >= _rotatingBannerOffers.Count) _currentBannerIndex = 0;
        Logger.Debug("Flipping to banner " + _currentBannerIndex);
        var rotation = _rotatingBannerOffers;
        var banner = _curShownBannerOffer = rotation[_currentBannerIndex++];
        string address = $"{banner.ImageUrlPath?.TrimEnd('/')}/{BkLoc.CurLanguage.ToString().ToLowerInvariant()}.png";
        TextureDownloader.Instance.QueueDownload(address, Arrive, () => Arrive(null));

        void Arrive(Texture? picture)
        {
            if (!IsAlive || rotation != _rotatingBannerOffers) return;
            if (picture is { Width: not Texture.PlaceholderSide })
            {
                ShowBannerOffer(picture, banner);
                CallAfter(ShownSeconds, FlipToNextBanner);
                return;
            }
            Logger.Error("Failed to download " + address);
            _failedBanners.Add(banner.ID);
            rotation.RemoveAt(--_currentBannerIndex);
            CallAfter(SkipSeconds, FlipToNextBanner);
        }
    }

    private void ShowBannerOffer(Texture picture, BannerOffer banner)
    {
        _link = null;
        ExpiringContainer.SetActive(false);
        PlaceholderBanner.SetActive(false);
        SetBuyButtonVisibility(false);
        BannerArt.Node.KillTweens();
        BannerArt.AlphaTo(0, FadeOutSeconds * BannerArt.Alpha).OnEnd(() =>
        {
            BannerImage.Texture = picture;
            string key = "banner_" + Path.GetFileName(banner.ImageUrlPath?.TrimEnd('/'));
            (Headline.Value, Overline.Value) = (LinkedOffer(banner)?.Title ?? TextOrNone(key), TextOrNone(key + "_over"));
            BannerArt.AlphaTo(1, FadeInSeconds).OnEnd(() => OfferButton(banner));
        });
    }

    private void OfferButton(BannerOffer banner)
    {
        if (string.IsNullOrEmpty(banner.LinkedOfferId))
        {
            if (string.IsNullOrEmpty(banner.DeepLink)) return;
            ShowButton(BkLoc.T(string.IsNullOrEmpty(banner.DeepLinkButtonText) ? "GO THERE" : banner.DeepLinkButtonText), banner.DeepLink);
        }
        else if (LinkedOffer(banner) is { IapProductId: { Length: > 0 } product } offer)
        {
            ShowButton(IAP.GetLocalizedPriceString(product), $"{OfferLink}{Uri.EscapeDataString(offer.ID)}&tab={_curStoreTab}");
            if (offer.ExpirationDate is { } end) ShowExpiry(end);
        }
    }

    private void ShowButton(string label, string link)
    {
        (ButtonLabel.Value, _link) = (label, link);
        SetBuyButtonVisibility(true);
    }

    private void ShowExpiry(BkDateTime end)
    {
        _bannerExpiration = end;
        ExpiringContainer.SetActive(true);
        ExpiringContainer.LocalScale = new(1, 0, 1);
        ExpiringContainer.ScaleTo(1, 0.2);
        OnOneSecondTick();
    }

    private static DisplayOffer? LinkedOffer(BannerOffer banner) =>
        string.IsNullOrEmpty(banner.LinkedOfferId) ? null : OfferManager.GetStoreOffer(banner.LinkedOfferId);

    private static string TextOrNone(string key) => BkLoc.Contains(key) ? BkLoc.T(key).Text : "";
}
