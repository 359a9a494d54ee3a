namespace Klavern.Server;

/// <summary>
/// A prepared player who is back for the third day: the daily bonus is due, two gifts lie in the inbox, and the first quests wait to be claimed.
/// </summary>
internal sealed class ReturningPlayer : PreparedPlayer
{
    protected override string Name => "returning";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 2;
        player.Notes.GetsNoDailyBonus = false;
        for (int day = 0; day < 2; day++) DailyBonus.GiveNext(player, rules.DailyBonus.DailyBonusCollections[0], rules.DailyBonus);
        player.Inbox.NewGifts.Clear();

        Quests.Renew(player, rules, now);
        Quests.Progress(player, rules, [.. new[] { Deeds.RaceStart, Deeds.RaceStart, Deeds.RaceWin, Deeds.Train }.Select(deed => (deed, ""))]);
    }
}
