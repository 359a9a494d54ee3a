using System.Globalization;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>Push registration, and the listeners for the engagement service's messages.</summary>
public sealed partial class VantorelSDK
{
    public static BkEvent<string> OnAndroidGcmRegistrationIdRetrieved = new();

    /// <summary>Nothing raises it: resources are not downloaded by themselves.</summary>
    public static BkEvent OnResourcesChanged = new();

    private static CRMMessageListener? _messageListener;
    private static CRMButtonListener? _buttonListener;
    private static PushNotificationListener? _pushListener;

    /// <summary>Only those who subscribe before <see cref="Initialize"/> hear of pushes.</summary>
    public static event Action<CustomData>? OnPushNotificationReceived, OnPushNotificationOpened;

    /// <summary>Holds one handler: a new one replaces it, and removing any removes it.</summary>
    public static event Action<StateChangeActions, StateChangeReasons> OnAppStateChange
    {
        add
        {
            VtLogger.Log("[CRM] Setting Swrve application state change handler");
            InstallListeners(new CRMMessageListener(value), _buttonListener);
        }
        remove => InstallListeners(null, _buttonListener);
    }

    /// <inheritdoc cref="OnAppStateChange"/>
    public static event Action<IReadOnlyDictionary<string, string>, string> OnInAppMessageAction
    {
        add
        {
            VtLogger.Log("[CRM] Setting Swrve in-app button handler");
            InstallListeners(_messageListener, new CRMButtonListener(value));
        }
        remove => InstallListeners(_messageListener, null);
    }

    /// <summary>Null until the engagement tracker has started it; always, in what players get.</summary>
    public static IEngagementService? EngagementService
    {
        get;
        internal set
        {
            field = value;
            InstallListeners(_messageListener, _buttonListener);
        }
    }

    public static bool SwrveInitialized => EngagementService != null;

    public static string? SwrveGCMPushNotificationIconId { get; private set; }
    public static string? SwrveGCMPushNotificationLargeIconId { get; private set; }
    public static int SwrveGCMPushNotificationAccentColor { get; private set; }

    public string? GcmRegistrationId { get; private set; }

    public static void SetCustomRemotePushNotificationIcon(string? icon, string? largeIcon, int accentColor) =>
        (SwrveGCMPushNotificationIconId, SwrveGCMPushNotificationLargeIconId, SwrveGCMPushNotificationAccentColor) = (icon, largeIcon, accentColor);

    public static T GetResourceAttribute<T>(string resourceId, string attributeName, T defaultValue) where T : IParsable<T> =>
        T.TryParse(EngagementService?.ResourceAttribute(resourceId, attributeName), CultureInfo.InvariantCulture, out var value) ? value : defaultValue;

    public void RequestNotificationPermissions() => _swrveTracker?.EnablePush();

    public void GCMRegistrationCallback(string? registrationId)
    {
        if (string.IsNullOrEmpty(registrationId))
        {
            VtLogger.LogWarning("GCM Registration failed");
            return;
        }
        VtLogger.Log("GCM Registered with ID: " + registrationId);
        GcmRegistrationId = registrationId;
        OnAndroidGcmRegistrationIdRetrieved.Raise(registrationId);
    }

    public void LaunchFromPushNotification(string payload)
    {
        VtLogger.Log("Received payload from push interaction: " + payload);
        TrackPushNotifInteraction(payload);
    }

    private static void InitializeCRM(VantorelSDKConfig config)
    {
        NativeUtils.RegisterWithGcm(config.GCMSenderId);
        if (_messageListener == null) EngineLog.Information("No CRM Message Listener available.");
        if (_buttonListener == null) EngineLog.Information("No CRM Message Action Listener available.");
        _pushListener = new PushNotificationListener(OnPushNotificationReceived, OnPushNotificationOpened);
        InstallListeners(_messageListener, _buttonListener);
    }

    private static void InstallListeners(CRMMessageListener? messages, CRMButtonListener? buttons)
    {
        (_messageListener, _buttonListener) = (messages, buttons);
        if (EngagementService is { } service) (service.MessageListener, service.ButtonListener, service.PushListener) = (messages, buttons, _pushListener);
    }

    private static void ResetEngagement()
    {
        (EngagementService, _messageListener, _buttonListener, _pushListener) = (null, null, null, null);
        (OnAndroidGcmRegistrationIdRetrieved, OnResourcesChanged, OnPushNotificationReceived, OnPushNotificationOpened) = (new(), new(), null, null);
        SetCustomRemotePushNotificationIcon(null, null, 0);
    }
}
