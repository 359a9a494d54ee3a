namespace Klavern.Server;

/// <summary>
/// A prepared player with three starts; the quest that pays a breeding right for them waits to be claimed. He has not looked for a stud yet.
/// </summary>
internal sealed class CampaignerPlayer : PreparedPlayer
{
    protected override string Name => "campaigner";

    protected override void Prepare(Player player, RuleBook rules, BkDateTime now, Random random)
    {
        Tutorial.Merge(player.Game, [.. TutorialSteps.V3.All.TakeWhile(step => step != TutorialSteps.V3.DoFirstBreed)]);
        player.Game.CompletedMonths = 3;
        Quests.Renew(player, rules, now);
        Quests.Progress(player, rules, [.. Enumerable.Repeat((Deeds.RaceStart, ""), 3)]);
    }
}
