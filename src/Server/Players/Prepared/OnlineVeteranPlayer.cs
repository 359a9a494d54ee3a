namespace Klavern.Server;

/// <summary>The online player with a profile and a level that opens diamond races, one win short of the ticket and of a season quest.</summary>
internal sealed class OnlineVeteranPlayer : OnlinePlayer
{
    protected override string Name => "online veteran";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        base.Prepare(player, rules, now, random);
        (player.OnlineActivity.OwnerLevel, player.OnlineActivity.SeasonProgress.Winnings) = (3, 1440);
        player.Notes.Online = player.Notes.Online with { AwardsGiven = 2 };
        (player.OnlineProfile.UserName, player.OnlineProfile.FlagCode, player.OnlineProfile.PictureURL) =
            ("Morning Gallops", "IE", player.Stable.Colors.Pattern);
        Quests.Renew(player, rules, now);
        Quests.Progress(player, rules, [(Deeds.OnlineRaceWin, "")]);
    }
}
