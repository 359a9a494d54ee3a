using Klavern.Configuration;

namespace Klavern.Server;

/// <summary>A gift from each running collection for the first session of a day.</summary>
internal static class DailyBonus
{
    private const int RememberedDays = 31;

    /// <summary>Gives the day's bonus, once, however the clock is set. Where it was ahead and is right again, the next midnight brings the next gift.</summary>
    public static void Grant(Turn turn)
    {
        PlayerNotes notes = turn.Player.Notes;
        DateTime due = turn.Player.Game.NextLoginBonusDate, midnight = TimeKeeper.EndOfDay(turn.Now);
        turn.Player.Game.NextLoginBonusDate = midnight;
        if (notes.GetsNoDailyBonus || (DateTime)turn.Now < due || notes.BonusDays.Contains(midnight)) return;
        notes.BonusDays = [.. notes.BonusDays.TakeLast(RememberedDays - 1), midnight];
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
