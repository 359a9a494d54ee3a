using Klavern.Model;

namespace Klavern.Server;

/// <summary>A prepared player in the first year, with two horses, no foal, and two rights to one stud.</summary>
internal sealed class YoungBreederPlayer : PreparedPlayer
{
    protected override string Name => "young breeder";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        player.Game.CompletedMonths = 4;
        Stalls.Enter(player.Stable, Add(player, random, age: 30, grade: 2800, Model.HorseTiers.Rookie));
        string stud = rules.Studs.BreedersByID.Keys.Last();
        ItemBox.Add(player, InventoryTypes.BreedingContract, new Model.Items.BreedingContract { HorseId = stud }, count: 2);
        player.Inventory.AcquiredBreedingRights.Add(stud);
    }
}
