using Klavern.ContentGenerator;
using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.Tests;

public class ContentTests
{
    [Fact]
    public void EveryIdTextPictureAndRangeOfTheRuleFilesResolves()
    {
        var problems = Checker.Run(ServerFixture.ContentFolder).ToList();
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void TheRuleFilesAreWhatTheGeneratorWrites()
    {
        HorseGenes.Register();
        string fresh = Directory.CreateTempSubdirectory("klavern-content-").FullName;
        Generator.Write(fresh, Path.Combine(ServerFixture.ContentFolder, "texts"));
        string[] stale = [.. Files(fresh).Union(Files(ServerFixture.ContentFolder))
            .Where(file => Read(fresh, file) != Read(ServerFixture.ContentFolder, file))];
        Directory.Delete(fresh, recursive: true);
        Assert.True(stale.Length == 0, $"Run tools/ContentGenerator: it writes something else into {string.Join(", ", stale)}.");

        static IEnumerable<string> Files(string content) => Directory.GetFiles(Path.Combine(content, "config")).Select(path => Path.GetFileName(path));
        static string? Read(string content, string file) =>
            Path.Combine(content, "config", file) is var path && File.Exists(path) ? File.ReadAllText(path) : null;
    }

    [Theory]
    [InlineData("offermodule.json", "\"id\": \"boost_speed\"", "\"id\": \"boost_wings\"", "does not resolve")]
    [InlineData("offermodule.json", "\"sprite\": \"food_hay\"", "\"sprite\": \"food_cake\"", "no picture \"food_cake\"")]
    [InlineData("gacha.json", "\"stud_d\": 0.7", "\"stud_d\": 0.6", "do not add up to 1")]
    [InlineData("schedulemodule.json", "\"dis\": 6", "\"dis\": 60", "conditions")]
    [InlineData("achievements.json", "\"action\": \"train\"", "\"action\": \"sleep\"", "nothing counts \"sleep\"")]
    [InlineData("localization.csv", "\nquest_first_race_short,", "\nquest_first_race_shirt,", "no text \"quest_first_race_short\"")]
    [InlineData("breeding.csv", ",bloodline_1_01,", ",bloodline_9_99,", "no ancestor \"bloodline_9_99\"")]
    public void TheCheckerNamesWhatIsWrong(string file, string sound, string broken, string expected)
    {
        string folder = ServerFixture.ContentWith(file, sound, broken);
        Assert.Contains(Checker.Run(folder), finding => finding.Contains(expected));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>The game promises larger purses with every promotion: even the easy race that it then recommends must keep that.</summary>
    [Fact]
    public void APromotionLeadsToLargerPurses()
    {
        string file = Path.Combine(ServerFixture.ContentFolder, "config", "schedulemodule.json");
        var races = KlavernJson.Read<ScheduleModule>(File.ReadAllText(file))!.Races.Cast<MonthlyRaceEvent>();
        foreach (var month in races.GroupBy(race => race.Month))
            for (var tier = RaceTiers.ROOKIE; tier <= RaceTiers.EXPERT; tier++)
            {
                var before = month.Where(race => race.Tier == tier - 1 && race.EntryFee.Cash.Value == 0).Max(race => race.Purse.Cash.Value);
                var after = month.Where(race => race.Tier == tier).Min(race => race.Purse.Cash.Value);
                Assert.True(after > before, $"{month.Key}, {tier}: {after} after {before}");
            }
    }

    [Fact]
    public void TheRaceThatShipsWithTheGameIsSoundAndWonLateByTheChampion()
    {
        HorseGenes.Register();
        string folder = Path.Combine(ServerFixture.ContentFolder, "featured-race");
        var race = KlavernJson.Read<RaceEvent>(File.ReadAllText(Path.Combine(folder, "event.json")))!;
        var reply = KlavernJson.Read<RaceResponse>(File.ReadAllText(Path.Combine(folder, "reply.json")))!;
        Assert.Empty(Validator.Check(reply, race));
        var (key, winner) = reply.Results.Single(result => result.Value.FinishPosition == 1);
        Assert.Equal("Rozodora Revu", reply.Entrants[key].Horse.Name);
        Assert.InRange(winner.FurlongTimes.Sum(), 84, 86);
        double AtLastPole(HorseResult result) => result.FurlongTimes.SkipLast(1).Sum();
        Assert.True(reply.Results.Values.Min(AtLastPole) < AtLastPole(winner));
    }
}
