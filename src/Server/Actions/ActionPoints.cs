using Klavern.Model;

namespace Klavern.Server;

/// <summary>Points that drip in with time and pay for training, months and breeding.</summary>
internal static class ActionPoints
{
    /// <summary>
    /// Credits the points that have become due. At the cap the clock stands still; it starts anew with the next charge,
    /// else hours of points would follow the first spending.
    /// </summary>
    public static void Drip(GameState game, Configuration.RuntimeConfiguration runtime, BkDateTime now)
    {
        if (game.LastDripTime > (DateTime)now) game.LastDripTime = now;
        if (game.ActionsBalance >= runtime.ActionsCap) return;
        var (points, last) = ActionDrip.Collect(game.LastDripTime, runtime.SecondsBetweenDrips, now);
        if (points == 0) return;
        game.ActionsBalance = (uint)Math.Min(runtime.ActionsCap, (ulong)game.ActionsBalance + points);
        game.LastDripTime = last;
    }

    public static void Charge(Turn turn, string actionType)
    {
        GameState game = turn.Player.Game;
        if (game.ActionsBalance >= turn.Rules.Runtime.ActionsCap) game.LastDripTime = turn.Now;
        Wallet.Charge(game, new Actions(ActionDrip.GetCost(turn.Rules.Runtime, actionType)));
    }
}
