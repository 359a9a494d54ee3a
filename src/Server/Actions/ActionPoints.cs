using Klavern.Model;

namespace Klavern.Server;

/// <summary>Points that drip in with time and pay for training, months and breeding.</summary>
internal static class ActionPoints
{
    /// <summary>Credits the points that have become due. At the cap the clock stands still until a <see cref="Wallet.Charge"/>.</summary>
    public static void Drip(GameState game, Configuration.RuntimeConfiguration runtime, BkDateTime now)
    {
        if (game.LastDripTime > (DateTime)now) game.LastDripTime = now;
        if (game.ActionsBalance >= runtime.ActionsCap) return;
        var (points, last) = ActionDrip.Collect(game.LastDripTime, runtime.SecondsBetweenDrips, now);
        if (points == 0) return;
        game.ActionsBalance = (uint)Math.Min(runtime.ActionsCap, (ulong)game.ActionsBalance + points);
        game.LastDripTime = last;
    }

    public static Actions PriceOf(Turn turn, string actionType) => new(ActionDrip.GetCost(turn.Rules.Runtime, actionType));
}
