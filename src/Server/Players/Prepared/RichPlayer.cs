using Klavern.Model;

namespace Klavern.Server;

/// <summary>A prepared player with horses in every state of life, studs of every grade and more money than can be spent.</summary>
internal sealed class RichPlayer : PreparedPlayer
{
    protected override string Name => "rich";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        FinishTutorial(player);
        GameState game = player.Game;
        game.CompletedMonths = 40;
        (game.CashBalance, game.HorseshoesBalance, game.ActionsBalance, game.VersusPointsBalance) = (5_000_000, 50_000, 500, 25_000);
        UnlockAllSurfaces(player);
        player.Stable.Horses[0].CurrentAgeMonths = 60;
        Stalls.Lease(player.Stable, count: 3, duration: 12, month: 40);
        Stalls.Enter(player.Stable, Add(player, random, 30, 5600, Model.HorseTiers.Expert));
        Stalls.Enter(player.Stable, Add(player, random, 36, 4500, Model.HorseTiers.Amateur));
        foreach (int grade in (int[])[1900, 3500, 4200]) Add(player, random, 28, grade, Model.HorseTiers.Rookie);
        Add(player, random, 74, 3100, Model.HorseTiers.Expert).RacingStatus = RacingStatus.Retired;
        Add(player, random, 23, 5200, Model.HorseTiers.Newcomer).RacingStatus = RacingStatus.Foal;

        // Two rights of each grade; for every second grade a stud more whose rights are used up; and the father of a horse here.
        var byGrade = rules.Studs.BreedersByID.Values.GroupBy(stud => stud.LetterGrade).Select(grade => grade.ToArray()).ToArray();
        foreach (var studs in byGrade) ItemBox.Add(player, InventoryTypes.BreedingContract, new Model.Items.BreedingContract { HorseId = studs[0].Id }, 2);
        var usedUp = byGrade.Where((studs, index) => index % 2 == 0 && studs.Length > 1).Select(studs => studs[1].Id);
        player.Inventory.AcquiredBreedingRights = [.. byGrade.Select(studs => studs[0].Id), .. usedUp];
        player.Stable.Horses[1].ParentTwoID = byGrade[0][0].Id;
    }
}
