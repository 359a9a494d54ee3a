using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Initialises everything that must stand before the first screen, in the order in which it must. What listens to the player's state comes before its
/// first publication; what reads the state, after it.
/// </summary>
public static class GameStart
{
    public static void Run()
    {
        BkUtils.SetupBatterySaver();
        PlayerSettings.ApplyTextureSize();
        BkLoc.Configure(ConfigurationManager.LocalizationExpansions);
        UpdateWatcher.Instance.Init();
        ActionHelper.Init();
        TransitionManager.Instance.Init();
        BreedingHorses.Init();
        BloodlineHorses.Init();
        PreviewManager.Instance.Init();
        TextureManager.Instance.Init();
        TextureDownloader.Instance.Init();
        OnlineState.Init();
        OfferManager.Init();
        CardRevealHandler.Init();
        QuestUpdateListener.Init();
        WagerManager.Instance.Init();
        BkNativeUtils.Instance.Init();
        BkProfanityFilter.Instance.Init();
        PurchaseManager.Init();

        ServerCache.PublishServerCache(forceNotifyAllHunks: true);

        TutorialManager.Init();
        TutorialStepReporter.Init();
        MonthNotices.Init();
        NewDay.Init();
        UIManager.Instance.Init();
        NotificationManager.Instance.Init();
        BkAdManager.Instance.Init();
        SwrveWrapper.RefreshUserResourcesAndCampaigns();
    }
}
