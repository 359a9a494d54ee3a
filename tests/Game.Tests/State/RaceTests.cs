using Klavern.Scheduling;

namespace Klavern.Tests;

public class RaceTests : PlayerTest
{
    [Theory]
    [InlineData(0.01f, "nose")]
    [InlineData(0.05f, "neck")]
    [InlineData(0.15f, "3/4")]
    [InlineData(0.5f, "2")]
    [InlineData(1.5f, "8")]
    public void GapsAreToldInLengths(float seconds, string lengths) =>
        Assert.Equal(lengths, FurlongDetails.LengthsStringFromTimeDiff(seconds));

    [Fact]
    public void AResultListsTheFieldByTime()
    {
        var field = new OrderedDictionary<RegistrationData, HorseResult?>();
        foreach (var (name, place, time) in new[] { ("late", 3u, 62.0), ("user", 2u, 61.0), ("twin", 4u, 62.0), ("first", 1u, 60.0) })
            field.Add(
                new(Documents.Read<Model.RegistrationData>("RegistrationData") with { Signature = name }, isUser: name == "user"),
                new(new Model.HorseResult { FinishPosition = place, FurlongTimes = [time - 20, 20], Winnings = new() }));

        var race = new OfflineRaceEvent { ID = "derby" };
        var result = new RaceResult(race, field, "weather");
        Assert.Equal(["first", "user", "late", "twin"], result.Results.Select(entry => entry.Entrant.Signature));
        Assert.Equal((60.0, 2u), (result.WinningTime, result.ResultsByHorse[result.UserHorse!].FinishPosition));

        field[field.Keys.First()] = null;
        Assert.Throws<ArgumentException>(() => new RaceResult(race, field));
    }

    [Fact]
    public void AHorseIsOfferedTheRacesThatSuitIt()
    {
        Receive(Model.DataHunkIDs.GameState, Documents.Read<Model.GameState>("GameState") with { CompletedMonths = 27, LastDripTime = DateTime.UtcNow });
        var record = Documents.Read<Model.Horse>("Horse") with { LastRacedMonth = 1 };
        var horse = new Horse(record);
        var races = ScheduleHelper.GetQualifiedRaces(horse);
        Assert.NotEmpty(races);
        Assert.All(races, race => Assert.Equal(((Months)3, RaceTiers.ROOKIE), (race.Month, race.Tier)));
        var best = ScheduleHelper.GetRecommendedRace(horse)!;
        var tuning = ConfigurationManager.RaceTuningConfiguration;
        Assert.Equal(races.Max(race => RaceOdds.GetPercentChanceToWin(record, race, tuning)), RaceOdds.GetPercentChanceToWin(record, best, tuning), 0.0001f);

        horse.RacedToday = true;
        Assert.Null(ScheduleHelper.GetRecommendedRace(horse));
    }

    [Fact]
    public void NoRaceIsRecommendedThatThePlayerCannotPay()
    {
        Assert.Contains(FeesOfAYear(cash: 5000), fee => fee > 0);
        Assert.All(FeesOfAYear(cash: 0), fee => Assert.Equal(0u, fee));

        uint[] FeesOfAYear(uint cash) => [.. Enumerable.Range(24, 12).Select(month =>
        {
            Receive(Model.DataHunkIDs.GameState,
                Documents.Read<Model.GameState>("GameState") with { CompletedMonths = (uint)month, CashBalance = cash, LastDripTime = DateTime.UtcNow });
            var stayer = Documents.Read<Model.Horse>("Horse") with { LastRacedMonth = 1, Distance = new Range(10, 12) }; // races with a fee are long
            return ScheduleHelper.GetRecommendedRace(new Horse(stayer))!.EntryFee.Cash.Value;
        })];
    }
}
