using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.Tests;

public sealed class SkillRevealTests
{
    /// <summary>No test kit is sold for a horse without hidden skills, so nothing else could open its genes.</summary>
    [Fact]
    public void GenesOpenWhenRacesRevealTheLastSkill()
    {
        HorseGenes.Register();
        var rules = new RuleBook(new ContentHost(ServerFixture.ContentFolder).Configuration);
        var (now, random) = (new BkDateTime(2030, 3, 13), new Random(7));
        var player = new Player(NewPlayer.Create("owner", rules, now, random));
        var turn = new Turn(player, rules, now, random) { PublicToken = "", ContentRoot = "", Development = new(), Companions = null! };
        var horse = player.Stable.Horses[0];
        foreach (var skill in horse.Skills.Values) skill.IsKnown = skill.Name is not (HorseSkillName.Dirt or HorseSkillName.LeftTurn);
        var race = new MonthlyRaceEvent { Conditions = new() { Surface = TrackSurfaces.DIRT, Direction = TrackDirections.TURN_LEFT } };

        var openAfterEachReveal = new List<bool>();
        for (int i = 0; i < 50; i++)
            if (Aftermath.RevealedSkill(turn, horse, race) != null) openAfterEachReveal.Add(horse.IsPhenotypeRevealed);

        Assert.Equal([false, true], openAfterEachReveal);
    }
}
