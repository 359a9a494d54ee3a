namespace Klavern.PublisherSdk;

/// <summary>Reminders that the game sets for itself. The SDK keeps no record of them; <see cref="NotificationCenter"/> does.</summary>
public sealed partial class VantorelSDK
{
    /// <summary>The id by which it is cancelled. With a delay of 0 or less nothing shows.</summary>
    public static int ScheduleLocalNotification(string title, string message, int delaySeconds) =>
        NotificationCenter.Instance.Schedule(title, message, delaySeconds);

    public static void CancelLocalNotification(int id) => NotificationCenter.Instance.Cancel(id);
    public static void CancelAllLocalNotifications() => NotificationCenter.Instance.CancelAll();

    /// <summary>Takes away those that show; those that wait stay.</summary>
    public static void ClearAllLocalNotifications() => NotificationCenter.ClearShown();

    public static void SetCustomLocalNotificationIcon(string resourceName) => NotificationCenter.Instance.Icon = resourceName;
    public static void SetCustomLocalNotificationSound(string resourceName) => NotificationCenter.Instance.Sound = resourceName;
}
