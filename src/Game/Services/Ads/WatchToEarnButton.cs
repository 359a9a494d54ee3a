/*
 * Offers a rewarded film at one location and guards the game while it runs. A tap stops time,
 * input and sound, subscribes to BkAdManager.OnRewardedVideoDone and asks for the film; the event
 * then undoes all this and opens a popup with the reward or the error. _canClick is false from the
 * tap until that event, and both the second-tap guard and the clean-up on destruction rely on it.
 * The reward shown here is a message: the inbox is refreshed separately, a little later.
 */
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>
/// The button of a rewarded ad: starts the sponsor's film, holds game and sound still meanwhile, and tells how it went. It shows only while a film is
/// ready.
/// </summary>
public sealed class WatchToEarnButton : Component
{
    private const string ForceShowPreference = "ForceShowWatchToEarn";
    /// <summary>
    /// Counts from the end of an attempt, whether it succeeded or not, to the refresh of the inbox.
    /// </summary>
    private const double SecondsUntilGiftArrives = 3;

    public LocalAdLocation Location;

    private Button _button = null!;
    private string _placementId = "";
    private bool _canClick = true;

    private static PopupButtonData Okay => new("OKAY");
    private static Sprite? Gold => IconManager.SpriteForStoreItem("gold01");

    public void ChangeAdLocation(LocalAdLocation location)
    {
        Location = location;
        CheckButtonVisibility();
    }

    public void CheckButtonVisibility()
    {
        var ads = BkAdManager.Instance;
        _placementId = ads.GetPlacementIdForLocation(Location);
        ads.GetPlacementInfo(_placementId);
        // With the preference at 1 the button shows without asking AdsAvailable, whose "no" would
        // otherwise stick in the manager until the SDK announces a film.
        Node.SetActive(Preferences.GetInt(ForceShowPreference) == 1 || ads.AdsAvailable(_placementId));
    }

    public void OnButtonTapped()
    {
        OnAdWatchAttempted();
        CheckButtonVisibility();
    }

    protected override void OnCreate()
    {
        _button = Node.GetComponent<Button>()!;
        CheckButtonVisibility();
    }

    /// <summary>Its view can close behind the film, and nobody else would let the game go on.</summary>
    protected override void OnDestroyed()
    {
        // At rest _canClick is true, so destroying an idle button leaves time scale and input lock
        // alone.
        if (!_canClick) LetGameGoOn();
    }

    private void OnAdWatchAttempted()
    {
        if (!_canClick) return;
        _button.Usable = _canClick = false;
        UIManager.Instance.SetNetworkInputLock(true, "watching ad", showImmediate: true);
        // Must come before the film is requested: a refusal raises the event inside
        // ShowRewardedVideoAd, and a later subscription would miss it and leave the game stopped.
        BkAdManager.OnRewardedVideoDone += OnAdViewAttemptCompleted;
        BkUtils.SetTimeScale(0);
        AudioManager.Instance?.StopZavOrMusic();
        AudioManager.Instance?.StopBackgroundMusic();
        AudioManager.Instance?.StopAllSoundEffects();
        BkAdManager.Instance.ShowRewardedVideoAd(_placementId, Location.ToString());
    }

    private void OnAdViewAttemptCompleted(bool success, LocalizationKey error)
    {
        LetGameGoOn();
        // The event is static and shared by all these buttons, so staying subscribed would make
        // this one react to another's film.
        BkAdManager.OnRewardedVideoDone -= OnAdViewAttemptCompleted;
        _button.Usable = _canClick = true;
        CheckButtonVisibility();
        BkUtils.CallbackWithDelay(static () => Game.UpdateInbox(), SecondsUntilGiftArrives);
        if (success) ShowReward(BkAdManager.Instance.GetPlacementInfo(_placementId));
        else PopupLoader.LoadGenericPop("ERROR", error, Okay, hideCloseButton: true);
        AudioManager.Instance?.PlayBackgroundMusic();
    }

    private static void LetGameGoOn()
    {
        BkUtils.SetTimeScale(1);
        if (UIManager.Exists) UIManager.Instance.SetNetworkInputLock(false);
    }

    private static void ShowReward(AdsPlacement placement)
    {
        string rewardName = placement.RewardName;
        var message = BkAdManager.SuccessOf(placement);
        var offer = OfferManager.GetStoreOffer(rewardName);
        // An offer with a picture waits for the download, and falls back to the gold sprite if
        // that fails. An offer without one, or a money reward, shows gold at once: "horseshoes"
        // needs no store offer. A name that is neither ends in the error popup.
        if (offer?.ImageUrlPath is { Length: > 0 } address)
            TextureDownloader.Instance.QueueDownload(address, picture => OnImageDownloadComplete(picture, message), () => ShowSuccess(Gold, message));
        else if (offer != null || BkAdManager.IsCurrencyReward(rewardName)) ShowSuccess(Gold, message);
        else
        {
            Logger.Error("Failed to find offer id " + rewardName);
            PopupLoader.LoadImagePop("ERROR", "Failed to find item to reward.", Gold, Okay, hideCloseButton: true);
        }
    }

    /// <summary>
    /// A texture is recognised as the placeholder by its width alone, and gold is shown in its
    /// stead.
    /// </summary>
    private static void OnImageDownloadComplete(Texture texture, LocalizationKey message) =>
        ShowSuccess(texture.Width == Texture.PlaceholderSide ? Gold : new Sprite("ad reward", texture), message);

    private static void ShowSuccess(Sprite? picture, LocalizationKey message) =>
        PopupLoader.LoadImagePop("SUCCESS!", message, picture, Okay, hideCloseButton: true);
}
