using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>What the start tells the publisher's SDK, and what it listens to there.</summary>
public sealed partial class Bootstrap
{
    /// <summary>The screens from which a link must not lead away: the game is not ready yet, or the player has no stable.</summary>
    private static readonly Screens[] ScreensOfTheStart =
    [
        Screens.SCREEN_NONE, Screens.Screen_Splash, Screens.Screen_Login, Screens.Screen_TapToStart, Screens.Screen_AgeSelect,
        Screens.Screen_Loading, Screens.Screen_TeamColors,
    ];

    internal static void IntroduceGameToSdk()
    {
        NativeUtils.AppVersion = CurrentBundleVersion.Version;
        NativeUtils.AppPackage = CurrentBundleVersion.Package;
        NativeUtils.AppBuildNumber = CurrentBundleVersion.BuildNumber.ToDigits();
    }

    private void InitializeVtSDK()
    {
        Logger.Info("In InitializeVtSDK");
        var profiler = new SimpleProfiler("InitializeVtSDK");
        InitializeBroadcaster.Broadcast("registering-device-with-vtsdk");
        DeepLinkManager.HoldUntil(this, static () => !ScreensOfTheStart.Contains(UIManager.Instance.CurrentScreen));
        VantorelSDK.OnAppStateChange += OnAppStateChange;
        VantorelSDK.OnDeviceRegistrationComplete += OnDeviceRegistered;
        VantorelSDK.Instance.Initialize();
        profiler.Mark("done");
    }

    private void OnDeviceRegistered(RegistrationResponse? response) => Open(StartInput.VtsdkDeviceRegisterationComplete);

    private static void OnAppStateChange(StateChangeActions action, StateChangeReasons reason)
    {
        Logger.Debug($"[VtSDK] App state change triggered. preferred action is {action}, reason is {reason}");
        if (reason == StateChangeReasons.InAppMessage) UIManager.Instance.EnableInputLockPopups(action == StateChangeActions.Pause);
    }

    private static void SetRewardedVideoCallbackParams()
    {
        var parameters = new Dictionary<string, string>
        {
            ["isDev"] = RemoteEnvironmentManager.IsProductionServer ? "false" : "true",
            ["baseUrl"] = RemoteEnvironmentManager.ServicesBaseUrl,
        };
        foreach (var (key, value) in parameters) Logger.Info($"[BkAdManager] Setting rewarded video custom parameter '{key}' = '{value}'");
        VantorelSDK.Instance.AdService.RewardedVideoServerParams = parameters;
    }
}
