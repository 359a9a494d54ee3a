namespace Klavern.Server;

/// <summary>A prepared player in the third month of the older tutorial, which is about to ask for a foal.</summary>
internal sealed class FirstFoalV2Player : PreparedPlayer
{
    protected override string Name => "first foal V2";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        (player.Game.CompletedMonths, player.Game.TutorialVersion) = (2, "V2");
        Tutorial.Merge(player.Game, [TutorialSteps.V2.IntroToTv, .. TutorialSteps.V2.All.TakeWhile(step => step != TutorialSteps.V2.BreedingIsHere)]);
    }
}
