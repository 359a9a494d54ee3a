using Klavern.Configuration;
using Klavern.Model;

namespace Klavern;

/// <summary>
/// Action points come back with time. The server knows how many there are; between its answers they are counted on
/// here, so that the meter moves.
/// </summary>
public static class ActionHelper
{
    private static RuntimeConfiguration Configuration => ConfigurationManager.RuntimeConfiguration;

    /// <summary>When the last action point came back.</summary>
    public static BkDateTime LastDripTime { get; private set; } = BkDateTime.MinValue;
    public static BkDateTime NextDripTime { get; private set; } = BkDateTime.MinValue;

    public static double SecondsBetweenDrips => Configuration.SecondsBetweenDrips;
    public static uint ActionCap => Configuration.ActionsCap;

    /// <summary>The seconds until the next action point; negative once it is due.</summary>
    public static double SecondsUntilDrip => BkDateTime.TimeUntil(NextDripTime).TotalSeconds;

    /// <summary>Starts to listen to the server. Call it after the wallet's own, so that points are credited to the balance that has just arrived.</summary>
    public static void Init() => ServerCache.OnGameStateUpdate += UpdateDripStamp;

    /// <summary>Credits the points that have come back by now.</summary>
    public static void UpdateDripTime()
    {
        (uint points, LastDripTime) = ActionDrip.Collect(LastDripTime, SecondsBetweenDrips, BkDateTime.Now);
        NextDripTime = LastDripTime.AddSeconds(SecondsBetweenDrips);
        if (points > 0) User.Wallet.AddCurrency(new Actions(points));
    }

    /// <summary>
    /// Runs one of the callbacks, as the player can pay for an action of <see cref="ActionTypes"/> or not. The server takes the points, not this.
    /// </summary>
    public static void ConsumeActions(string actionType, Action onSuccess, Action? onFail = null)
    {
        if (!User.Wallet.HasSufficientFunds(new Actions(ActionDrip.GetCost(Configuration, actionType))))
        {
            onFail?.Invoke();
            return;
        }
        onSuccess();
        ScheduleActionNotif();
    }

    /// <summary>Schedules a notification for the moment when all points are back.</summary>
    public static void ScheduleActionNotif()
    {
        UpdateDripTime();
        if (ActionDrip.GetRechargeDelay(User.Wallet.Actions, User.Wallet.ActionsCap, SecondsUntilDrip, SecondsBetweenDrips) is { } delay)
            NotificationManager.ScheduleLocalNotification(BkLoc.T("actionsRechargeNotif"), (int)delay, NotificationTypes.ENERGY_RECHARGE);
    }

    private static void UpdateDripStamp(GameState? record)
    {
        if (record == null) return;
        LastDripTime = record.LastDripTime;
        UpdateDripTime();
    }
}
