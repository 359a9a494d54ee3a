using Klavern.Engine;

namespace Klavern;

/// <summary>Which local notifications the game has: for players who stay away, for the season, and what screens ask for.</summary>
public sealed class NotificationManager : BkSingleton<NotificationManager>
{
    private const string Title = "Klavern Turf";

    private static readonly EngineLogger Log = new("NotificationManager");

    private static readonly (string Type, int Days, string Message)[] Retention =
    [
        (NotificationTypes.COME_BACK_D2, 2, "LocalRetentionNotif_DayTwo"),
        (NotificationTypes.COME_BACK_D3, 3, "LocalRetentionNotif_DayThree"),
        (NotificationTypes.COME_BACK_D7, 7, "LocalRetentionNotif_DaySeven"),
        (NotificationTypes.COME_BACK_D14, 14, "LocalRetentionNotif_DayFourteen"),
        (NotificationTypes.COME_BACK_D21, 21, "LocalRetentionNotif_DayTwentyOne"),
        (NotificationTypes.COME_BACK_D30, 29, "LocalRetentionNotif_DayThirty"),
    ];

    public static bool AreNotificationsEnabled => !PlayerSettings.IsOn(PlayerSettings.DisableNotifs);

    /// <summary>Schedules the reminders to come back to the game, counted from this start.</summary>
    public override void Init()
    {
        base.Init();
        LocalNotifications.Initialize();
        CreateRetentionNotifications();
    }

    /// <summary>Schedules the reminders to come back anew: nobody is asked who is there.</summary>
    protected override void OnWindowFocus(bool hasFocus)
    {
        if (hasFocus) CreateRetentionNotifications();
    }

    public static void CreateRetentionNotifications()
    {
        Log.Info("CreateRetentionNotifications");
        foreach (var (type, days, message) in Retention)
            ScheduleLocalNotification(BkLoc.T(message), (int)TimeSpan.FromDays(days).TotalSeconds, type);
    }

    public static void CreateSeasonNotifications(BkDateTime utcSeasonEnd)
    {
        var left = utcSeasonEnd - BkDateTime.DeviceNow;
        Schedule(NotificationTypes.SEASON_HALFWAY, -72, "season_notif_halfway");
        Schedule(NotificationTypes.SEASON_ONE_DAY_LEFT, -24, "season_notif_one_day_left");
        Schedule(NotificationTypes.SEASON_ONE_HOUR_LEFT, -1, "season_notif_one_hour_left");
        Schedule(NotificationTypes.SEASON_STARTING, 1, "season_notif_starting");

        void Schedule(string type, int hours, LocalizationKey message) =>
            ScheduleLocalNotification(BkLoc.T(message), (int)(left + TimeSpan.FromHours(hours)).TotalSeconds, type);
    }

    /// <summary>Schedules a notification, which replaces the one of its type. Does nothing when the player switched reminders off.</summary>
    public static void ScheduleLocalNotification(string message, int timeInSecs, string? type = null)
    {
        if (!AreNotificationsEnabled) return;
        int id = LocalNotifications.Schedule(Title, message, timeInSecs, type);
        Log.Debug($"Scheduled local notif {id}{(string.IsNullOrEmpty(type) ? "" : $" ({type})")} in {timeInSecs} seconds ({message})");
    }

    public static bool HasNotifsPending(string type) => LocalNotifications.HasNotifPending(type);

    public static void CancelByType(string type)
    {
        int id = LocalNotifications.GetFirstIdFromType(type);
        if (id != -1) LocalNotifications.Cancel(id);
    }

    /// <summary>Switches the reminders on or off when the setting is changed from outside; the options do it themselves.</summary>
    public static void HandleOnSettingChanged(string settingName, bool settingValue)
    {
        if (settingName != "setting.notifications") return;
        if (settingValue) CreateRetentionNotifications();
        else CancelAllNotifications();
    }

    public static void CancelAllNotifications() => LocalNotifications.CancelAll();
}
