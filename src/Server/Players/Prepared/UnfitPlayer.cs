namespace Klavern.Server;

/// <summary>A prepared player with a single horse that is out of form, tired and far too heavy.</summary>
internal sealed class UnfitPlayer : PreparedPlayer
{
    protected override string Name => "unfit";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 7;
        var horse = player.Stable.Horses[0];
        horse.SetCondition(form: 30, energy: 20, weight: (int)horse.IdealWeight + 60);
    }
}
