using Klavern.Model;

namespace Klavern.Server;

/// <summary>Puts gifts into the player's inbox, and pays those that are claimed.</summary>
internal static class GiftBox
{
    public static void Add(Player player, Gift gift, GiftSource source)
    {
        Gift own = gift with { PlayerGiftID = $"gift{++player.Notes.LastEntryId}", Source = source };
        player.Inbox.UnclaimedGifts.Add(own);
        player.Inbox.NewGifts.Add(own);
    }

    /// <summary>Ids that are unknown or claimed already are passed over: a claim that comes twice pays once.</summary>
    public static ClaimGiftsResponse Claim(Turn turn, ClaimGiftsRequest request)
    {
        var reply = new ClaimGiftsResponse { GachaResults = [] };
        foreach (string id in (request.GiftIDs ?? []).OfType<string>())
        {
            if (turn.Player.Inbox.UnclaimedGifts.Find(gift => gift.PlayerGiftID == id) is not { } claimed) continue;
            Take(turn.Player, claimed);
            reply.ClaimedGiftIDs.Add(id);
            reply.GachaResults.AddRange(Delivery.Of(turn, claimed.AwardEnvelopes ?? []).Rolls);
        }
        return reply;
    }

    public static void Take(Player player, Gift gift)
    {
        player.Inbox.UnclaimedGifts.RemoveAll(other => other.PlayerGiftID == gift.PlayerGiftID);
        player.Inbox.NewGifts.RemoveAll(other => other.PlayerGiftID == gift.PlayerGiftID);
    }

    /// <summary>
    /// Clears the list of new gifts at a session start: what the game was told of before must not be announced again. During a session it knows what
    /// it has shown.
    /// </summary>
    public static void ForgetOldNews(Player player)
    {
        if (player.WasDelivered(DataHunkIDs.Inbox)) player.Inbox.NewGifts.Clear();
    }
}
