/*
 * Keeps links and pushes as queued actions and runs them in order of arrival on
 * VantorelSDK.Instance. Send enqueues and tries Deliver at once; SdkObjectReady and RuntimeIsReady
 * each set a flag and post Deliver, so whichever comes second releases the backlog.
 * RegisterWithGcm goes past the queue and hands its answer straight to the SDK's object, with a
 * null id when none could be read.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>What comes from outside, links and pushes. It waits until the SDK's object exists and its start has ended.</summary>
public static partial class NativeUtils
{
    private sealed record PushRegistration(string? Id);

    private static readonly Queue<Action<VantorelSDK>> Waiting = [];
    private static bool _isObjectReady, _isRuntimeReady;

    public static void SdkObjectReady()
    {
        _isObjectReady = true;
        MainThread.Post(Deliver);
    }

    public static void RuntimeIsReady()
    {
        _isRuntimeReady = true;
        MainThread.Post(Deliver);
    }

    public static void RegisterWithGcm(string senderId) =>
        PartnerCall.Post("/partners/push/register", new { senderId, install = VtDeviceInfo.InstallKey },
            response => VantorelSDK.Instance.GCMRegistrationCallback(PartnerCall.Read<PushRegistration>(response)?.Id));

    public static void ReceiveLink(string link) => Send(sdk => sdk.OpenURL(link));

    /// <summary>Shows as a notification; tapping it counts as opening the game from it.</summary>
    public static void ReceivePush(string message) => Send(sdk =>
    {
        // One dictionary serves the received call, the launch JSON and the opened call, so a
        // change made by OnReceived shows in the later two.
        var data = new Dictionary<string, object?> { ["text"] = message };
        VantorelSDK.EngagementService?.PushListener?.OnReceived?.Invoke(data);
        NotificationCenter.Instance.Show(sdk.AppConfig?.VtGameName ?? "", message, () =>
        {
            sdk.LaunchFromPushNotification(VtJson.Write(data));
            VantorelSDK.EngagementService?.PushListener?.OnOpened?.Invoke(data);
        });
    });

    /// <summary>
    /// Drops messages not yet delivered; both ready methods must be called again before new ones
    /// get through.
    /// </summary>
    internal static void Reset()
    {
        Waiting.Clear();
        _isObjectReady = _isRuntimeReady = false;
    }

    private static void Send(Action<VantorelSDK> message)
    {
        Waiting.Enqueue(message);
        Deliver();
    }

    /// <summary>
    /// The flags are tested before TryDequeue, so nothing leaves the queue too early, and again
    /// before each message, so a Reset from within one ends the loop. A message is removed before
    /// it runs and is not repeated if it throws.
    /// </summary>
    private static void Deliver()
    {
        while (_isObjectReady && _isRuntimeReady && Waiting.TryDequeue(out var message)) message(VantorelSDK.Instance);
    }
}
