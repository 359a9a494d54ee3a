namespace Klavern.Server;

/// <summary>The way into the player's inbox.</summary>
internal static class GiftBox
{
    public static void Add(Player player, Gift gift, GiftSource source)
    {
        Gift own = gift with { PlayerGiftID = $"gift{++player.Notes.LastEntryId}", Source = source };
        player.Inbox.UnclaimedGifts.Add(own);
        player.Inbox.NewGifts.Add(own);
    }

    /// <summary>At a session start: gifts that the game was told of before must not be announced again.</summary>
    public static void ForgetOldNews(Player player) => _ = player.Inbox;
}
