using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>
/// A prepared player with two experts, "2" and "3"; a middling season in the log; no profile and no ticket; one win short of this season's second
/// award.
/// </summary>
internal class OnlinePlayer : PreparedPlayer
{
    protected override string Name => "online";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        (player.Game.CompletedMonths, player.Game.CashBalance, player.Game.VersusPointsBalance) = (20, 20_000, 2000);
        Stalls.Lease(player.Stable, count: 1, duration: 12, month: 20);
        foreach (var (age, grade) in ((int, int)[])[(34, 3600), (40, 4400)])
            Stalls.Enter(player.Stable, Add(player, random, age, grade, Model.HorseTiers.Expert));
        player.OnlineActivity.SeasonProgress.Winnings = 540;
        player.Notes.Online = player.Notes.Online with { AwardsGiven = 1 };
    }

    protected override void RankAmong(Companions companions, Player player)
    {
        const uint winnings = 124;
        uint last = player.OnlineActivity.SeasonProgress.SeasonNumber - 1;
        player.Logbook.LoggedSeasons[last] = new SeasonLog
        {
            SeasonNumber = last, LevelDuringSeason = player.OnlineActivity.OwnerLevel, ProgressionResult = SeasonProgressionResult.MAINTAINED,
            Winnings = winnings, Rank = Standings.Final(companions, last, [], winnings).OwnRank, Wins = 1, Races = 5, SubscribedLobbies = [],
        };
    }
}
