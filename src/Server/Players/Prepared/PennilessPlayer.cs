namespace Klavern.Server;

/// <summary>A prepared player with cash for one light training, and none left for treats.</summary>
internal sealed class PennilessPlayer : PreparedPlayer
{
    protected override string Name => "penniless";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 7;
        player.Game.CashBalance = 60;
    }
}
