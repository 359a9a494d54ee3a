using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.ContentGenerator;

/// <summary>
/// The race that the game ships with: the television shows it until a player has run one. It is made by the server's own
/// race code and chosen for its finish: two or three horses fight for it in the last furlong.
/// </summary>
internal static class FeaturedRace
{
    private const string ChampionName = "Rozodora Revu";
    private const double WinningTime = 85, Tolerance = 0.5;
    private const int Furlongs = 7;

    private static readonly OfflineRaceEvent Race = new()
    {
        ID = "featured_race",
        Name = "Louisville Crown",
        Tier = RaceTiers.EXPERT,
        Requirements = new RaceRequirements { MaxEntrants = 8 },
        Conditions = new RaceConditions
        {
            Weather = WeatherConditions.CLEAR, Time = TimeOfDay.DAY, Surface = TrackSurfaces.DIRT, Direction = TrackDirections.TURN_LEFT, Distance = Furlongs,
        },
        Location = Locations.LOUISVILLE_DOWNS,
        EntryFee = new VirtualCurrencyBundle(),
        Purse = new Cash(25000),
        Opponents = new RaceOpponents { TargetGrade = 4700 },
    };

    public static void Write(string folder, RuleBook rules)
    {
        Turn turn = TurnOfOwner(rules);
        List<Runner> field = Field.Assemble(turn, Champion(turn.Random), Race);
        for (int seed = 0; ; seed++)
        {
            var random = new Random(seed);
            Runner[] order = FinishOrder.Draw(field, random);
            FinishOrder.MovePlayer(order, 1);
            double[][] times = FurlongTimes.Run(order, Race, rules.RaceValues, random);
            if (!IsThrilling(times)) continue;
            Save(folder, field, RaceDay.Results(order, Race, times), turn.PublicToken);
            return;
        }
    }

    private static Horse Champion(Random random)
    {
        Horse horse = HorseMaker.Create("1", ChampionName, random);
        foreach (string attribute in HorseRating.GradedAttributes) horse.SetAttribute(attribute, 4750, 4200, 5300);
        horse.SetCondition(form: 95, energy: 100, weight: 1000);
        horse.RacingStatus = RacingStatus.Racing;
        horse.RaceTier = Model.HorseTiers.Expert;
        horse.RunStyle = RunningStyle.Closer;
        return horse;
    }

    /// <summary>The champion is third or fourth with a furlong to go, and three horses finish within half a second.</summary>
    private static bool IsThrilling(double[][] times)
    {
        if (Math.Abs(times[0].Sum() - WinningTime) > Tolerance || times[2].Sum() - times[0].Sum() > 0.5) return false;
        double[] before = [.. times.Select(run => run.Take(Furlongs - 1).Sum())];
        int ahead = before.Count(time => time < before[0]);
        return ahead is 2 or 3 && before[0] - before.Min() < 0.6;
    }

    private static void Save(string folder, List<Runner> field, OrderedDictionary<string, HorseResult> results, string champion)
    {
        var reply = new RaceResponse
        {
            Entrants = new(field.Select(runner => KeyValuePair.Create(runner.Key, runner.Entry))),
            Results = results,
            UserSignature = champion,
            LearnedSkills = [],
            UnlockedTrainingSurfaces = [],
            StrongestEffect = "",
        };
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "event.json"), KlavernJson.Write(Race));
        File.WriteAllText(Path.Combine(folder, "reply.json"), KlavernJson.Write(reply));
        File.WriteAllText(Path.Combine(folder, "effect.txt"), "lovedTerrain|DIRT");
    }

    private static Turn TurnOfOwner(RuleBook rules)
    {
        var now = PeriodCalendar.EpochStart;
        PlayerDocument owner = NewPlayer.Create("featured", rules, now, new Random(1));
        return new Turn(new Player(owner), rules, now, new Random(85))
        {
            PublicToken = "00000000feedface", Development = new(), Companions = new Companions(2018), ContentRoot = "",
        };
    }
}
