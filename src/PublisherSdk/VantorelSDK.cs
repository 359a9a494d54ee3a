using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// The publisher's services for this game. Started once; the start waits for the network only while the publisher
/// doesn't know the device yet.
/// </summary>
public sealed partial class VantorelSDK : Component
{
    /// <summary>In the data folder: the analytics queue and the receipt cache.</summary>
    internal const string FolderName = "Vantorel";

    private static VantorelSDK? _instance;

    private string _vtdid = "";
    private bool _testDevice;
    private bool _pendingRegistration = true;
    private bool _playerIdSetAsSwrveUserId;

    /// <summary>Made when it is first asked for, together with the SDK's other parts.</summary>
    public static VantorelSDK Instance
    {
        get
        {
            if (_instance is { IsAlive: true }) return _instance;
            NativeUtils.SdkObjectReady();
            if (World.Find<VantorelSDK>() is { } found) return _instance = found;
            var node = new Node("VantorelSDK");
            node.KeepAcrossScenes();
            _instance = node.AddComponent<VantorelSDK>();
            node.AddComponent<VtBackgroundWorker>();
            node.AddComponent<VtEventService>();
            node.AddComponent<VtTimeKeeper>();
            return _instance;
        }
    }

    public static bool Initialized { get; private set; }

    public VantorelSDKConfig? AppConfig { get; set; }
    public string PlayerID { get; private set; } = "";

    /// <summary>The publisher's id of this device; empty until a first registration succeeded.</summary>
    public string Vtdid => _vtdid.Length > 0 ? _vtdid : VtLocalData.Vtdid;
    public bool IsTestDevice => VtLocalData.HasPersistedTestDeviceFlag || _testDevice;

    /// <summary>Also before a configuration is known, so that nothing of the start goes unlogged.</summary>
    public bool SandboxMode => AppConfig?.SandboxMode ?? true;
    internal static bool IsSandbox => _instance?.SandboxMode ?? true;

    public void Initialize()
    {
        if (Initialized) return;
        AppConfig = VantorelSDKConfig.LoadFromResources();
        if (AppConfig == null)
        {
            VtLogger.LogError("SDK not configured - exiting Vantorel SDK init");
            EndRegistration(null);
            return;
        }
        VtDeviceInfo.SetDeviceInfo();
        RegisterDevice();
        StartRoutine(InternalInitializeRoutine(AppConfig));
    }

    /// <summary>The game's own id of the player, once it knows him.</summary>
    public void SetPlayerID(string playerId, bool setAsSwrveUserId = false)
    {
        (PlayerID, _playerIdSetAsSwrveUserId) = (playerId, setAsSwrveUserId);
        if (playerId.Length == 0) return;
        _csManager?.SetPlayerID(playerId);
        StartAnalyticsTracking(playerId, setAsSwrveUserId);
        InitAds(playerId);
    }

    public static void ShowNativeAlert(string title, string message, string label, Action? handler = null) =>
        NativeUtils.ShowNativeAlert(new DialogConfig(title, message, label, handler));

    public static void ShowNativeAlert(string title, string message, string labelA, string labelB, Action? handlerA, Action? handlerB) =>
        NativeUtils.ShowNativeAlert(new DialogConfig(title, message, labelA, handlerA, labelB, handlerB));

    /// <summary>Forgets everything, as a new process would. For tests.</summary>
    internal static void Reset()
    {
        _instance = null;
        Initialized = false;
        PlayerProperties = null;
        OnDeviceRegistrationComplete = new();
        OnAndroidPermissionCallback = new();
        VtTimeKeeper.Forget();
        (OnVantorelSDKFullyStarted, OnAttributionChanged, AdjustTracker.TrackCustomEvents) = (new(), new(), false);
        ResetEngagement();
        ResetSupport();
        ResetAdEvents();
        ResetLinks();
        ResetPurchasing();
        NativeUtils.Reset();
    }

    private IEnumerator<Wait?> InternalInitializeRoutine(VantorelSDKConfig config)
    {
        if (!config.IsValid)
        {
            VtLogger.LogError("Vantorel SDK config invalid. Please configure before use!");
            yield break;
        }
        SetupPlayerProperties();
        InitCSManager();
        InitializeCRM(config);
        FlushReceiptCache();
        if (config.SandboxMode) NativeUtils.ShowNativeAlert(new DialogConfig("Sandbox Mode", "Vantorel SDK is currently set to sandbox mode", "Ok"));
        if (Vtdid.Length == 0)
        {
            VtLogger.LogWarning("About to wait for registration");
            yield return Wait.Until(() => !_pendingRegistration);
            VtLogger.LogWarning("Restration wait over, continue with InternalInitialize");
        }
        StartAttribution();
        if (PlayerID.Length > 0) StartAnalyticsTracking(PlayerID, _playerIdSetAsSwrveUserId);
        VtLogger.Log("Vantorel SDK Configured with values:\n" + config);
        Initialized = true;
        NativeUtils.RuntimeIsReady();
        Preferences.SetInt(VtSystemNames.PlayerPrefs_PreviouslyLaunched, 1);
    }
}
