using Klavern.Engine;

namespace Klavern;

/// <summary>The bell beside an online race: a toast and a notification shortly before the off, both known by the lobby's id.</summary>
public static class RaceReminder
{
    private const int SecondsAhead = 320;

    /// <summary>Asks whether to set the reminder, or to take it back. <paramref name="onChanged"/> hears whether it is set then.</summary>
    /// <param name="showsSubscribed">What the bell shows, where it may be set without a notification: they can be switched off.</param>
    public static void Ask(Lobby? lobby, Action<bool> onChanged, bool showsSubscribed = false)
    {
        Logger.Info("Trying to be notified from a match.");
        if (lobby == null) return;
        bool isSubscribed = showsSubscribed || NotificationManager.HasNotifsPending(lobby.ID);
        PopupLoader.LoadImagePop("CONFIRMATION", isSubscribed ? "requestNotifUnsubscribeForOnlineRace" : "requestNotificationForOnlineRace",
            IconManager.SpriteForTutorialLady(), new PopupButtonData("YES", () =>
            {
                Cancel(lobby);
                if (!isSubscribed) Schedule(lobby);
                onChanged(!isSubscribed);
            }));
    }

    /// <summary>Schedules the toast and the notification. For a race that is about to start there is only the toast, at once.</summary>
    private static void Schedule(Lobby lobby)
    {
        double delay = lobby.TimeUntilRace.TotalSeconds - SecondsAhead;
        var text = BkLoc.T("onlineraceremindernotiftext", new BkLocHash("race", lobby.Race.Name));
        UIManager.Instance.Toaster.ScheduleToasterMessage(new ToasterMessage(lobby, text), Math.Max(0, delay));
        if ((int)delay > 0) NotificationManager.ScheduleLocalNotification(text, (int)delay, lobby.ID);
    }

    private static void Cancel(Lobby lobby)
    {
        NotificationManager.CancelByType(lobby.ID);
        UIManager.Instance.Toaster.CancelScheduledMessage(lobby.ID);
    }
}
