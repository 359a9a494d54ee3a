namespace Klavern.Server;

/// <summary>A prepared player in the middle of the tutorial: the first race is run, the month is turned, and the first training comes next.</summary>
internal sealed class ApprenticePlayer : PreparedPlayer
{
    protected override string Name => "apprentice";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        Tutorial.Merge(player.Game, [.. TutorialSteps.V3.All.TakeWhile(step => step != TutorialSteps.V3.GoToTrainingScreen)]);
        player.Game.CompletedMonths = 1;
    }
}
