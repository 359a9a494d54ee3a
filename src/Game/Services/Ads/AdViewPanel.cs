using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>
/// The panel of the rewarded ad after a race: what the sponsor's film pays and the button to it; afterwards, how it went. Hidden until
/// <see cref="Init"/>.
/// </summary>
public sealed class AdViewPanel : Component
{
    private const float FlairReach = 160;

    public Image RewardIcon = null!;
    public Text RewardText = null!;
    public Node ResultContainer = null!;
    public Text ResultLabel = null!;
    public Node AdWatchButton = null!;
    public WatchToEarnButton WatchToEarnBtn = null!;
    public Graphic ButtonFlair = null!;

    private AdsPlacement _placement = null!;
    private Tween? _flairTween;

    public void Init(bool isOnline)
    {
        ResultContainer.SetActive(false);
        Node.SetActive(true);
        UIManager.Instance.SetHudVisibility(true);
        UIManager.Instance.LockHudButtons(true);

        var ads = BkAdManager.Instance;
        var location = BkAdManager.LocationAfterRace(isOnline);
        WatchToEarnBtn.ChangeAdLocation(location);
        _placement = ads.GetPlacementInfo(ads.GetPlacementIdForLocation(location));
        ShowReward(_placement);
        BkAdManager.OnRewardedVideoDone += OnRewardedVideoDone;
        DoFlashyTween();
    }

    protected override void OnDestroyed()
    {
        _flairTween?.Kill();
        if (UIManager.Exists) UIManager.Instance.LockHudButtons(false);
        BkAdManager.OnRewardedVideoDone -= OnRewardedVideoDone;
    }

    private void ShowReward(AdsPlacement placement)
    {
        if (BkAdManager.IsCurrencyReward(placement.RewardName))
        {
            RewardText.Value = placement.RewardAmount.ToGrouped();
            return;
        }
        Logger.Info("[BkAdManager] AdViewPanel looking for offerId to display: " + placement.RewardName);
        if (OfferManager.GetStoreOffer(placement.RewardName) is { } offer) ShowOffer(offer);
        else Logger.Error("Failed to get offer for ads: " + placement.RewardName);
    }

    private void ShowOffer(DisplayOffer offer)
    {
        RewardText.Value = offer.FilterAwards<VirtualCurrencyBundleAward>().FirstOrDefault() is { } money
            ? UIUtils.VirtualCurrencyAmount(new VirtualCurrencyBundle(money.Horseshoes, money.Cash, money.Actions, 0))
            : offer.Count?.ToGrouped() ?? "";
        if (!string.IsNullOrEmpty(offer.ImageUrlPath)) TextureDownloader.Instance.QueueDownload(offer.ImageUrlPath, OnImageDownloadComplete, static () => { });
        else if (offer.Sprite.Length > 0 && IconManager.SpriteForStoreItem(offer.Sprite) is { } sprite) RewardIcon.Sprite = sprite;
    }

    private void OnImageDownloadComplete(Texture texture)
    {
        if (texture.Width == Texture.PlaceholderSide) Logger.Error("Failed to download texture for AdViewPanel!");
        else if (IsAlive) RewardIcon.Sprite = new Sprite("ad reward", texture);
    }

    private void DoFlashyTween() => _flairTween = ButtonFlair.Gleam(-FlairReach, FlairReach, delay: 0.5).OnEnd(DoFlashyTween);

    private void OnRewardedVideoDone(bool success, LocalizationKey error)
    {
        if (BkAdManager.StaysOnOffer(error)) return;
        AdWatchButton.SetActive(false);
        ResultContainer.SetActive(true);
        ResultLabel.Value = BkLoc.T(success ? BkAdManager.SuccessOf(_placement) : error);
    }
}
