using Klavern.Configuration;

namespace Klavern;

/// <summary>The regeneration of action points: they come back with time, one per interval.</summary>
public static class ActionDrip
{
    /// <summary>
    /// The points that have become due since the last one, and the instant of the newest of them. A point is due strictly
    /// after its instant. The cap is for the caller to apply.
    /// </summary>
    public static (uint Points, BkDateTime LastDripTime) Collect(BkDateTime lastDripTime, double secondsBetweenDrips, BkDateTime now)
    {
        long interval = (long)(secondsBetweenDrips * TimeSpan.TicksPerSecond);
        if (interval <= 0)
        {
            Logger.Error(FormattableString.Invariant($"Action points cannot come back every {secondsBetweenDrips} seconds."));
            return (0, lastDripTime);
        }

        long due = Math.Max(0, (now.Ticks - lastDripTime.Ticks - 1) / interval);
        return ((uint)Math.Min(due, uint.MaxValue), lastDripTime.AddTicks(due * interval));
    }

    /// <summary>
    /// When to tell the player that the points are full, in whole seconds from now: one interval later than they are.
    /// Null with more than one point above the cap, when there is nothing to wait for.
    /// </summary>
    public static long? GetRechargeDelay(uint actions, uint cap, double secondsUntilDrip, double secondsBetweenDrips)
    {
        long missing = cap + 1L - actions;
        return missing < 0 ? null : (long)(secondsUntilDrip + missing * secondsBetweenDrips);
    }

    /// <summary>In action points, by the names of <see cref="ActionTypes"/>.</summary>
    public static uint GetCost(RuntimeConfiguration configuration, string actionType)
    {
        if (configuration.ActionCosts.TryGetValue(actionType, out uint cost)) return cost;

        Logger.Warning($"No cost found for action of type {actionType}.  Are you using the ActionType class?");
        return 0;
    }
}
