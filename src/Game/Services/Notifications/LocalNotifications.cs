using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>Schedules local notifications on the device, at most one of each type.</summary>
public static class LocalNotifications
{
    private static readonly EngineLogger Log = new("LocalNotifications");
    private static readonly ScheduledLocalNotificationLedger Ledger = new("notifications.scheduledNotifs");

    public static void Initialize()
    {
        VantorelSDK.Instance.RequestNotificationPermissions();
        VantorelSDK.SetCustomLocalNotificationIcon("notify_icon_small");
    }

    /// <summary>Schedules a notification, which replaces the waiting one of its type.</summary>
    public static int Schedule(string title, string message, int delayInSeconds, string? type = null)
    {
        if (!string.IsNullOrEmpty(type)) CancelAll(type);
        int id = VantorelSDK.ScheduleLocalNotification(title, message, delayInSeconds);
        Ledger.Add(id, BkDateTime.Now.AddSeconds(delayInSeconds), type);
        Log.Debug($"Scheduled notif {id}");
        return id;
    }

    public static void Cancel(int notifId)
    {
        VantorelSDK.CancelLocalNotification(notifId);
        Ledger.Remove(notifId);
        Log.Debug($"Canceled notif {notifId}");
    }

    public static void CancelAll(string notifType)
    {
        foreach (int id in Ledger.GetNotifIds(notifType)) Cancel(id);
    }

    /// <summary>Cancels all notifications, also those that the ledger has lost: they would show although the player switched them off.</summary>
    public static void CancelAll()
    {
        VantorelSDK.CancelAllLocalNotifications();
        Ledger.RemoveAll();
    }

    public static bool HasNotifPending(string type) => Ledger.GetNotifIds(type).Count > 0;

    /// <summary>The id of the notification of a type that waits, or -1.</summary>
    public static int GetFirstIdFromType(string type) => Ledger.GetNotifIds(type) is [int first, ..] ? first : -1;
}
