using System.Numerics;
using Klavern.Engine;
using Klavern.Offers;

namespace Klavern;

/// <summary>A featured event's picture, title and countdown; a tap tells all about it.</summary>
public sealed class FeaturedEventBanner : UIComponentBase
{
    private const double FadeOutSeconds = 0.2, PauseSeconds = 0.1, FadeInSeconds = 0.3;
    private static readonly Vector2 LargestSize = new(450, 160);

    public RawImage FeatureRawImage = null!;
    public Text TitleText = null!;
    public Node FeatureTextHolder = null!;
    public Node LoadingPanel = null!;
    public Node ExpiringContainer = null!;
    public Text ExpiringText = null!;

    private BkDateTime? _expirationDate;
    private CanvasGroup _canvasGroup = null!;

    /// <summary>The offer that can be seen, and the one that could be when the banner was pressed: it may have been about to turn.</summary>
    private InterstitialOffer? _myOffer, _pressedOffer;

    public void Initialize()
    {
        FeatureRawImage.Node.SetActive(false);
        LoadingPanel.SetActive(false);
        _canvasGroup = Node.GetOrAddComponent<CanvasGroup>();
        _canvasGroup.Alpha = 1;
    }

    public void SetData(InterstitialOffer offer)
    {
        _myOffer ??= offer;
        _pressedOffer = null;
        _canvasGroup.AlphaTo(0, FadeOutSeconds).OnEnd(() => Show(offer));
    }

    public void OnPressed() => _pressedOffer = _myOffer;

    public void OnTapped()
    {
        if ((_pressedOffer ?? _myOffer) is { } offer) PopupLoader.LoadFullScreenInfoPopup(offer);
        _pressedOffer = null;
    }

    protected override void OnOneSecondTick()
    {
        if (_expirationDate is { } end) ExpiringText.Value = Countdown.EndsIn(end);
    }

    private void Show(InterstitialOffer offer)
    {
        TitleText.Value = BkLoc.T(offer.EventTitle);
        FeatureTextHolder.SetActive(TitleText.Value.Length > 0 && !offer.HideTitleInMainMenu);
        FeatureRawImage.Node.SetActive(false);
        if (!string.IsNullOrEmpty(offer.BannerImageUrlPath))
        {
            LoadingPanel.SetActive(true);
            TextureDownloader.Instance.QueueDownload(offer.BannerImageUrlPath, OnImageDownloadComplete, StopWaiting);
        }
        _expirationDate = offer.ExpirationDate;
        HasOneSecondTickTimer = _expirationDate is not null;
        ExpiringContainer.SetActive(HasOneSecondTickTimer);
        OnOneSecondTick();
        _canvasGroup.AlphaTo(1, FadeInSeconds).After(PauseSeconds).OnEnd(() => _myOffer = offer);
    }

    private void StopWaiting()
    {
        if (IsAlive) LoadingPanel.SetActive(false);
    }

    private void OnImageDownloadComplete(Texture texture)
    {
        StopWaiting();
        if (!IsAlive) return;
        if (texture.Width == Texture.PlaceholderSide)
        {
            Logger.Error("Failed to download texture for feature!");
            return;
        }
        FeatureRawImage.Texture = texture;
        FeatureRawImage.Node.SetActive(true);
        Node.Rect!.Size = Vector2.Min(new Vector2(texture.Width, texture.Height), LargestSize);
    }
}
