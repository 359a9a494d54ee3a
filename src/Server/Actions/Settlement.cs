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
        if (SeasonEnd.IsDue(turn))
        {
            SeasonEnd.Settle(turn);
            // Races that the player has not seen are paid only now: they count for their own season's quests, and then the next ones begin.
            Quests.Progress(turn.Player, turn.Rules, turn.TakeDeeds());
            Quests.Renew(turn.Player, turn.Rules, turn.Now);
        }
        Winnings.PayWhatMayShow(turn, action.Name);
    }
}
