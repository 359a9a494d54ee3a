using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern.Server;

/// <summary>An expert without a ticket, one season old.</summary>
internal sealed class OnlinePlayer : PreparedPlayer
{
    protected override string Name => "online";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 20;
        player.Game.VersusPointsBalance = 2000;
        Stalls.Enter(player.Stable, Add(player, random, 34, 3600, Model.HorseTiers.Expert));
        uint last = Seasons.Calendar.GetPeriodNumber(now) - 1;
        player.Logbook.LoggedSeasons[last] = new SeasonLog
        {
            SeasonNumber = last, LevelDuringSeason = 1, ProgressionResult = SeasonProgressionResult.MAINTAINED,
            Winnings = 1200, Rank = 240, Wins = 1, Races = 9, SubscribedLobbies = [],
        };
    }
}
