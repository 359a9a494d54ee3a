/*
 * Starts the SDK and turns its events into lines of an on-screen log. OnCreate sets the player
 * properties, subscribes through ListenToSdk and only then initializes; OnFirstFrame enables the
 * device buttons and prints version and device details. The button methods in the other parts of
 * this class reach the SDK through Sdk and write through LogToUI. LoadScene swaps the sample scene
 * for the second one and back.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The SDK's sample scene: a button for each operation, and a log of all that the SDK reports. Its values mean nothing.</summary>
public sealed partial class SampleRunner : Component
{
    /// <summary>
    /// These names complete the prefab path in LoadScene: "SceneTwo" loads
    /// "Prefabs/Publisher/Sample/SceneTwo". Renaming a prefab means changing them too.
    /// </summary>
    public const string SampleScene = "Sample", SecondScene = "SceneTwo";

    public Text LogText = null!;
    public ScrollView LogScroll = null!;

    /// <summary>Buttons for what only some devices can do.</summary>
    public Button[] DeviceButtons = [];

    /// <summary>
    /// The instance is looked up at each use, so no reference is held across scene changes.
    /// </summary>
    private static VantorelSDK Sdk => VantorelSDK.Instance;

    public static void LoadScene(string name)
    {
        // The old scene goes first; in the other order the new one would be destroyed along with
        // it.
        World.DestroyScene();
        Layouts.Instantiate("Prefabs/Publisher/Sample/" + name);
    }

    public void LogToUI(string message)
    {
        // SDK events are static and can fire after this scene is destroyed, so a late message is
        // dropped here before it touches the text or starts a routine.
        if (!IsAlive) return;
        LogText.Value += "\n" + message;
        // The scroll waits for the end of the frame, when the line just added is in place.
        StartRoutine(ScrollToEnd());
    }

    public void OnClearLogBtn() => LogText.Value = "";

    protected override void OnCreate()
    {
        VantorelSDK.SetPlayerCustomProperties(new Dictionary<string, string?> { ["favorite_sport"] = "racing", ["place_of_work"] = "the yard" });
        // Subscribing must come before Initialize, or events raised while the SDK starts would be
        // missing from the log.
        ListenToSdk();
        VantorelSDK.SetCustomRemotePushNotificationIcon("vt_notif_icon", "vt_notif_icon", 0);
        Sdk.Initialize();
    }

    protected override void OnFirstFrame()
    {
        foreach (var button in DeviceButtons) button.Usable = true;
        LogToUI("[VantorelSDK] SDK version: " + VtSDKVersion.Version);
        LogToUI("[VtDeviceInfo] Build number: " + VtDeviceInfo.GameBuildNumber);
        LogToUI("[VtDeviceInfo] Version: " + VtDeviceInfo.GameVersion);
        LogToUI("[VtDeviceInfo] Bundle ID: " + VtDeviceInfo.BundleId);
        LogToUI("[VtDeviceInfo] GAID: : " + VtDeviceInfo.Gaid);
        LogToUI("[VtDeviceInfo] Android ID: : " + VtDeviceInfo.AndroidId);
    }

    private IEnumerator<Wait?> ScrollToEnd()
    {
        yield return Wait.EndOfFrame;
        LogScroll.ScrollToEnd();
    }

    /// <summary>The handlers end with this component.</summary>
    private void ListenToSdk()
    {
        VantorelSDK.OnCsNotificationCountReceived += count => LogToUI($"[Customer Support] You have {count} new notifications from Customer Support");
        VantorelSDK.OnCsSessionBegan += message => LogToUI("[Customer Support] Customer support session started with mesage: " + message);
        VantorelSDK.OnCsSessionEnded += message => LogToUI("[Customer Support] Customer support session ended with mesage: " + message);
        VantorelSDK.OnAndroidGcmRegistrationIdRetrieved += id => LogToUI("[CRM] Received GCM registration id: " + id);
        // Lines starts each entry on a new line, so the heading needs no line break of its own.
        VantorelSDK.OnPushNotificationReceived += data => LogTwice("[CRM] Received push notification:" + Lines(data));
        VantorelSDK.OnPushNotificationOpened += data => LogTwice("[CRM] Opened push notification:" + Lines(data));
        VantorelSDK.OnAndroidPermissionCallback += OnPermissionResults;
        VantorelSDK.OnDeviceRegistrationComplete += OnRegistered;
        VantorelSDK.OnDeeplinkData += link => LogTwice("[CRM] Deeplink content: " + link);
        VantorelSDK.OnDeferredDeeplinkData += link => LogTwice("[CRM] Deferred Deeplink content: " + link);
        // The event gives data before action, but the log prints the action first.
        VantorelSDK.OnInAppMessageAction += (data, action) =>
            LogTwice($"[CRM] Received action from in-game message:\n{action}\n[CRM] In-game action has data:{Lines(data)}");
        VantorelSDK.OnAppStateChange += (action, reason) => LogTwice($"[CRM] App state change triggered. preferredAction: {action}, reason: {reason}");
        VantorelSDK.OnResourcesChanged += () => LogToUI("[CRM] Resources changed");
        VantorelSDK.OnVantorelSDKFullyStarted += () => LogToUI("[Vt-SDK] Vantorel SDK and associated service completely started and ready - all systems go!");
        VantorelSDK.OnAttributionChanged += OnAttributionChanged;
        ListenToAds();
    }

    private void OnRegistered(RegistrationResponse? reply)
    {
        // A null reply skips the details and the error, and only the completion line is logged. A
        // reply with an error logs all three, so "complete" does not mean success.
        if (reply != null)
            LogToUI($"[VantorelSDK] VtDID: {reply.Vtdid}\n[VantorelSDK] Test device: {reply.TestDevice}\n[VantorelSDK] Registration message: {reply.Message}");
        if (!string.IsNullOrEmpty(reply?.Error)) LogToUI("[VantorelSDK] Registration error: " + reply.Error);
        LogToUI("[VantorelSDK] Registration complete");
    }

    private void OnPermissionResults(IReadOnlyList<AndroidPermissionRequestResult> results)
    {
        LogToUI("[Android Permissions] Results for premission request:");
        // The cast prints the number behind the status name as well.
        foreach (var (permission, status, neverAskAgain) in results)
            LogToUI($"  Permission: {permission}\n    Result: {status} ({(int)status})\n    CanNotAskAgain: {neverAskAgain}");
    }

    private void OnAttributionChanged(Attribution? source)
    {
        // Without a source there is nothing to list, so a null attribution leaves no trace in the
        // log.
        if (source == null) return;
        LogToUI($"""
            [Vt-SDK] Attribution changed
            - adgroup: {source.AdGroup}
            - campaign: {source.Campaign}
            - clickLabel: {source.ClickLabel}
            - creative: {source.Creative}
            - network: {source.Network}
            - trackerName: {source.TrackerName}
            - trackerToken: {source.TrackerToken}
            """);
    }

    /// <summary>
    /// The second copy goes to the SDK's logger, and is written even when LogToUI drops the message
    /// because this component is gone.
    /// </summary>
    private void LogTwice(string message)
    {
        LogToUI(message);
        VtLogger.Log(message);
    }

    /// <summary>
    /// An entry "a" with value 1 becomes a line " - a:1"; empty data gives an empty string.
    /// </summary>
    private static string Lines<T>(IEnumerable<KeyValuePair<string, T>> data) => string.Concat(data.Select(entry => $"\n - {entry.Key}:{entry.Value}"));
}
