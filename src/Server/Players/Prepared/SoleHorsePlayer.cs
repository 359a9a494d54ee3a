namespace Klavern.Server;

/// <summary>A prepared player with one young horse, every training ground and money for years: nothing interrupts the round of the months.</summary>
internal sealed class SoleHorsePlayer : PreparedPlayer
{
    protected override string Name => "sole horse";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        UnlockAllSurfaces(player);
        player.Game.CompletedMonths = 3;
        player.Game.CashBalance = 100_000;
    }
}
