/*
 * Checks how PeriodCalendar cuts time into numbered periods of equal length, and where
 * TimeKeeper's days, weeks and months end. Periods are looked up by instant and by number, and
 * both must agree. xUnit creates a new instance for each case, so a changed PeriodDuration does
 * not carry over.
 */
namespace Klavern.Tests;

public class PeriodCalendarTests
{
    private readonly PeriodCalendar _calendar = new();

    /// <summary>
    /// Periods count from 2018-08-27. With three days each, number 2 starts six days later on 09-02
    /// and ends with the last second of 09-04.
    /// </summary>
    [Theory]
    [InlineData(7, "2018-08-27 00:00:00Z", 0, "2018-08-27 00:00:00Z", "2018-09-02 23:59:59Z")]
    [InlineData(7, "2018-09-02 23:59:59Z", 0, "2018-08-27 00:00:00Z", "2018-09-02 23:59:59Z")]
    [InlineData(7, "2018-09-03 00:00:00Z", 1, "2018-09-03 00:00:00Z", "2018-09-09 23:59:59Z")]
    [InlineData(3, "2018-09-03 00:00:00Z", 2, "2018-09-02 00:00:00Z", "2018-09-04 23:59:59Z")]
    public void AnInstantBelongsToOnePeriod(int days, string instant, uint number, string start, string end)
    {
        _calendar.PeriodDuration = TimeSpan.FromDays(days);
        var time = BkDateTime.Parse(instant);

        Assert.Equal(number, _calendar.GetPeriodNumber(time));
        Assert.Equal(start, _calendar.GetPeriodStart(time).ToString());
        Assert.Equal(end, _calendar.GetPeriodEnd(time).ToString());
        Assert.Equal(start, _calendar.GetPeriodStart(number).ToString());
        Assert.Equal(end, _calendar.GetPeriodEnd(number).ToString());
    }

    [Fact]
    public void BeforeTheEpochThereIsNoNumberButTheFirstPeriodAnswers()
    {
        var early = PeriodCalendar.EpochStart.SubtractSeconds(1);
        Assert.Throws<ArgumentException>(() => _calendar.GetPeriodNumber(early));
        // Start and end answer for period 0 here, although GetPeriodNumber throws for the same
        // instant.
        Assert.Equal(PeriodCalendar.EpochStart, _calendar.GetPeriodStart(early));
        Assert.Equal(_calendar.GetPeriodEnd(0), _calendar.GetPeriodEnd(early));
    }

    [Fact]
    public void APeriodWithoutLengthIsRefused()
    {
        using var log = new RecordedLog();
        _calendar.PeriodDuration = TimeSpan.Zero;
        // Zero is dropped with one log line and the seven-day length stays.
        Assert.Equal(TimeSpan.FromDays(7), _calendar.PeriodDuration);
        Assert.Single(log.Lines);
    }

    [Fact]
    public void DaysWeeksAndMonthsEndWhereTheNextOneBegins()
    {
        // Unlike GetPeriodEnd, these ends are the first instant of the next unit. Weeks turn on
        // Sunday, so Sunday 09-02 already leads to 09-09.
        Assert.Equal(new BkDateTime(2019, 1, 1), TimeKeeper.EndOfDay(new BkDateTime(2018, 12, 31, 23, 59, 59)));
        Assert.Equal(new BkDateTime(2018, 9, 2), TimeKeeper.EndOfWeek(new BkDateTime(2018, 9, 1)));
        Assert.Equal(new BkDateTime(2018, 9, 9), TimeKeeper.EndOfWeek(new BkDateTime(2018, 9, 2)));
        Assert.Equal(new BkDateTime(2019, 2, 1), TimeKeeper.EndOfMonth(new BkDateTime(2019, 1, 31)));
        Assert.Equal(new BkDateTime(2019, 1, 1), TimeKeeper.EndOfMonth(new BkDateTime(2018, 12, 15)));
    }
}
