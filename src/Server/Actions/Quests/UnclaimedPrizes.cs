using Klavern.Model;

namespace Klavern.Server;

/// <summary>The prizes of finished quests that nobody claimed while their list ran: they wait in the inbox.</summary>
internal static class UnclaimedPrizes
{
    private const string GiftPrefix = "quest-";

    /// <summary>
    /// Puts the prize of a finished quest into the inbox as its list ends. The rules of an event go with it, so its quests have a copy in their
    /// progress.
    /// </summary>
    public static void Send(Player player, RuleBook rules, QuestProgress ended)
    {
        Quest? quest = ended.Quest ?? rules.Quests.GetValueOrDefault(ended.QuestId).Quest;
        if (ended.Status != QuestStatus.Complete || quest is null) return;
        ended.MarkClaimed();
        var prize = new Gift
        {
            GlobalGiftID = GiftPrefix + quest.ID, Title = quest.InfoShort, Description = "questPrizeSubtext", AwardEnvelopes = quest.Awards,
        };
        GiftBox.Add(player, prize, new GiftSource(GiftSourceTypes.Quest));
    }

    /// <summary>Takes the prize out of the inbox for a claim that comes after the end: the player may still have the list on his screen.</summary>
    public static Gift? Take(Player player, string questId)
    {
        Gift? prize = player.Inbox.UnclaimedGifts.Find(gift => gift.GlobalGiftID == GiftPrefix + questId);
        if (prize is not null) GiftBox.Take(player, prize);
        return prize;
    }
}
