namespace Klavern.Server;

/// <summary>Applies what time has done to the player since the last request.</summary>
internal static class Settlement
{
    public static void Settle(Turn turn, GameAction action)
    {
        ActionPoints.Drip(turn.Player.Game, turn.Rules.Runtime, turn.Now);
        Quests.Renew(turn.Player, turn.Rules, turn.Now);
        if (action.HasNoSnapshot) return;
        AdGifts.Deliver(turn.Player);
        SeasonEnd.TakeBackSignal(turn.Player);
        // What the game asks in the background must not give away the race that is on the screen.
        if (action.IsQuietAboutSeasons) return;
        if (SeasonEnd.IsDue(turn)) SeasonEnd.Settle(turn);
        Winnings.PayWhatMayShow(turn, action.Name);
    }
}
