/*
 * Checks the schedule that merges race modules and finds races by id or by month and tier. Each
 * query is given the time, so expiry is tested against a fixed Now and not the clock. Module
 * builds the test data, in which every race is an amateur race in April.
 */
using Klavern.Scheduling;

namespace Klavern.Tests;

public class MasterScheduleTests
{
    private static readonly BkDateTime Now = new(2030, 6, 1);

    [Fact]
    public void RacesAreFoundByIdAndByMonthAndTier()
    {
        var schedule = new MasterSchedule([Module("a", "one", "two"), Module("b", "three")]);

        Assert.Equal("two", schedule.Fetch("two", Now)!.ID);
        Assert.Null(schedule.Fetch("four", Now));
        // Races come back in the order of the modules and, within a module, in the order of its
        // list.
        Assert.Equal(["one", "two", "three"], schedule.FindMonthlyRaces(Months.April, RaceTiers.AMATEUR, Now).Select(race => race.ID));
        Assert.Empty(schedule.FindMonthlyRaces(Months.May, RaceTiers.AMATEUR, Now));
    }

    [Fact]
    public void AnExpiredModuleTakesItsRacesAlong()
    {
        var expired = new ScheduleModule("old") { ExpirationDate = Now.SubtractDays(1), Races = Module("x", "one").Races };
        var schedule = new MasterSchedule([expired, Module("b", "two")]);

        Assert.Null(schedule.Fetch("one", Now));
        // Neither the constructor nor this property is given a time, so it is read after a Fetch
        // with Now.
        Assert.Equal(["b"], schedule.ModulesUsed);
        Assert.Equal(["two"], schedule.FindMonthlyRaces(Months.April, RaceTiers.AMATEUR, Now).Select(race => race.ID));
    }

    /// <summary>
    /// The clash is found while the schedule is built, even though the two races come from
    /// different modules.
    /// </summary>
    [Fact]
    public void ARaceIdMayOccurOnceOnly() =>
        Assert.Throws<ArgumentException>(() => new MasterSchedule([Module("a", "one"), Module("b", "one")]));

    private static ScheduleModule Module(string name, params string[] ids) => new(name)
    {
        Races = [.. ids.Select(id => new MonthlyRaceEvent { ID = id, Month = Months.April, Tier = RaceTiers.AMATEUR })],
    };
}
