namespace Klavern.Server;

/// <summary>A prepared player in the third month, with the tutorial done up to its breeding steps, and without a breeding right.</summary>
internal sealed class FirstFoalPlayer : PreparedPlayer
{
    protected override string Name => "first foal";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        player.Game.CompletedMonths = 2;
        Tutorial.Merge(player.Game, [.. TutorialSteps.V3.All.TakeWhile(step => step != TutorialSteps.V3.DoFirstBreed)]);
    }
}
