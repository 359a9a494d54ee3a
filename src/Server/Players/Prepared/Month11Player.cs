namespace Klavern.Server;

/// <summary>A prepared player with four racing horses, one a month short of retirement; two leases that end next month; no free stall.</summary>
internal sealed class Month11Player : PreparedPlayer
{
    protected override string Name => "month 11";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 11;
        player.Stable.Horses[0].CurrentAgeMonths = 35;
        Stalls.Lease(player.Stable, count: 2, duration: 1, month: 11);
        foreach (int age in (int[])[44, 71, 50]) Stalls.Enter(player.Stable, Add(player, random, age, grade: 2800, Model.HorseTiers.Professional));
    }
}
