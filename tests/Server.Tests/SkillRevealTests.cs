/*
 * Calls Aftermath.RevealedSkill directly, without a server, to check when a race makes a hidden
 * skill known. The constructor builds a turn around a new player with a fixed date and seed. Each
 * test then sets which skills of the first horse are known and what its race history holds, and
 * looks at what the calls return. The horse keeps its changes from call to call, so the order of
 * the calls matters.
 */
using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.Tests;

public sealed class SkillRevealTests
{
    private static readonly MonthlyRaceEvent LeftHandedDirt = new()
    {
        Conditions = new() { Surface = TrackSurfaces.DIRT, Direction = TrackDirections.TURN_LEFT, Weather = WeatherConditions.CLEAR },
    };

    /// <summary>
    /// xUnit creates the class anew for each test, so each test starts with an untouched horse and
    /// the same random sequence.
    /// </summary>
    private readonly Turn _turn;

    public SkillRevealTests()
    {
        HorseGenes.Register();
        var rules = new RuleBook(new ContentHost(ServerFixture.ContentFolder).Configuration);
        var (now, random) = (new BkDateTime(2030, 3, 13), new Random(7));
        var player = new Player(NewPlayer.Create("owner", rules, now, random));
        _turn = new Turn(player, rules, now, random) { PublicToken = "", ContentRoot = "", Development = new(), Companions = null! };
    }

    private Horse Horse => _turn.Player.Stable.Horses[0];

    /// <summary>No test kit is sold for a horse without hidden skills, so nothing else could open its genes.</summary>
    [Fact]
    public void GenesOpenWhenRacesRevealTheLastSkill()
    {
        // Just two skills stay hidden, and LeftHandedDirt asks for both of them.
        foreach (var skill in Horse.Skills.Values) skill.IsKnown = skill.Name is not (HorseSkillName.Dirt or HorseSkillName.LeftTurn);
        var openAfterEachReveal = new List<bool>();
        // A call may reveal nothing, so there are fifty tries and only the successful ones are
        // recorded.
        for (int i = 0; i < 50; i++)
            if (Aftermath.RevealedSkill(_turn, Horse, LeftHandedDirt) != null) openAfterEachReveal.Add(Horse.IsPhenotypeRevealed);

        // After the first reveal one skill is still hidden and the genes stay closed; the second
        // opens them.
        Assert.Equal([false, true], openAfterEachReveal);
    }

    /// <summary>The third of these races asks for nothing that the first two have not shown.</summary>
    [Fact]
    public void EachOfAHorsesFirstRacesRevealsASkillAndLaterOnesOnlyWhatTheyAskFor()
    {
        var revealed = new List<string?>();
        for (int race = 0; race < 20; race++)
        {
            // The race joins the history before the call, so the first call sees at least one
            // race.
            Horse.RaceHistory!.Add(new HistoricRace());
            revealed.Add(Aftermath.RevealedSkill(_turn, Horse, LeftHandedDirt));
        }
        Assert.Equal([HorseSkillName.Dirt, HorseSkillName.LeftTurn], revealed.Take(2));
        Assert.NotNull(revealed[2]);
        Assert.All(revealed.Skip(3), Assert.Null);
    }

    /// <summary>A horse that has run a dozen times on dirt, and then goes to grass.</summary>
    [Fact]
    public void TheThirdRaceOnAGroundShowsTheLikingForItAtTheLatest()
    {
        int latest = 0;
        for (int career = 0; career < 40; career++)
        {
            // Grass is hidden again for each career, since the one before ended by revealing it.
            foreach (var skill in Horse.Skills.Values) skill.IsKnown = skill.Name != HorseSkillName.Grass;
            Horse.RaceHistory = [.. Enumerable.Repeat(new HistoricRace { Surface = nameof(TrackSurfaces.DIRT) }, 12)];
            int races = 0;
            do
            {
                races++;
                Horse.RaceHistory.Add(new HistoricRace { Surface = nameof(TrackSurfaces.GRASS) });
            }
            while (Aftermath.RevealedSkill(_turn, Horse, new() { Conditions = new() { Surface = TrackSurfaces.GRASS } }) == null);
            latest = Math.Max(latest, races);
        }
        // Equality demands two things of the forty careers: none took longer than three grass
        // races, and at least one needed the third.
        Assert.Equal(3, latest);
    }
}
