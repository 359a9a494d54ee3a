namespace Klavern;

/// <summary>Schedules reminders on the device, at most one of each type.</summary>
public static class LocalNotifications
{
    private static readonly ScheduledLocalNotificationLedger Ledger = new("notifications.scheduledNotifs");

    /// <summary>Replaces the one of its type that waits.</summary>
    public static int Schedule(int delayInSeconds, string? type)
    {
        if (!string.IsNullOrEmpty(type)) CancelAll(type);
        int id = BkNativeUtils.ScheduleLocalNotification();
        Ledger.Add(id, BkDateTime.Now.AddSeconds(delayInSeconds), type);
        return id;
    }

    public static void Cancel(int notifId) => Ledger.Remove(notifId);

    public static void CancelAll(string notifType)
    {
        foreach (int id in Ledger.GetNotifIds(notifType)) Cancel(id);
    }

    public static void CancelAll() => Ledger.RemoveAll();
    public static bool HasNotifPending(string type) => Ledger.GetNotifIds(type).Count > 0;

    /// <summary>-1 when none waits.</summary>
    public static int GetFirstIdFromType(string type) => Ledger.GetNotifIds(type) is [int first, ..] ? first : -1;
}
