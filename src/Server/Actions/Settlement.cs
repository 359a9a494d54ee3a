namespace Klavern.Server;

/// <summary>What time has done to the player since the last request.</summary>
internal static class Settlement
{
    public static void Settle(Turn turn)
    {
        ActionPoints.Drip(turn.Player.Game, turn.Rules.Runtime, turn.Now);
        Quests.Renew(turn);
    }
}
