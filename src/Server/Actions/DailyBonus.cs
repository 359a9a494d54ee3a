using Klavern.Configuration;

namespace Klavern.Server;

/// <summary>A gift from each running collection for the first session of a day.</summary>
internal static class DailyBonus
{
    /// <summary>Gives the day's bonus, once. The date of the next one only ever moves on, so a clock that is set back gives no second.</summary>
    public static void Grant(Turn turn)
    {
        if ((DateTime)turn.Now < turn.Player.Game.NextLoginBonusDate) return;
        turn.Player.Game.NextLoginBonusDate = TimeKeeper.EndOfDay(turn.Now);
        foreach (var collection in turn.Rules.DailyBonus.DailyBonusCollections.Where(collection => collection.IsActive(turn.Now)))
            GiveNext(turn.Player, collection, turn.Rules.DailyBonus);
    }

    public static void GiveNext(Player player, DailyBonusCollection collection, DailyBonusConfiguration rules)
    {
        var gifts = collection.GiftIDs
            .Select(id => rules.DailyBonusAwards.Find(gift => gift.GlobalGiftID.Equals(id, StringComparison.OrdinalIgnoreCase))).OfType<Gift>().ToList();
        int given = player.Inbox.CollectionProgresses.GetValueOrDefault(collection.ID);
        if (given >= gifts.Count && collection.Loops) given = 0;
        if (given >= gifts.Count) return;
        player.Inbox.CollectionProgresses[collection.ID] = given + 1;
        GiftBox.Add(player, gifts[given] with { GlobalGiftID = $"{collection.ID}:{gifts[given].GlobalGiftID}" }, new GiftSource(GiftSourceTypes.DailyBonus));
    }
}
