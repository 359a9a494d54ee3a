/*
 * Pins down how BkDateTime rounds, does calendar arithmetic, follows its clock, compares, and is
 * read from and written to text. The clock's synchronizer is static and outlives a test, so
 * Dispose, which xUnit calls after each one, puts a fresh default back.
 */
using System.Text.Json;

namespace Klavern.Tests;

public sealed class BkDateTimeTests : IDisposable
{
    private static readonly BkDateTime Noon = new(2020, 1, 31, 12, 0, 0);

    public void Dispose() => BkDateTime.ClockSynchronizer = new DefaultClockSynchronizer();

    /// <summary>
    /// Half a millisecond rounds away from zero on both sides: 0.0005 s gives 1 and -0.0005 s gives
    /// -1.
    /// </summary>
    [Theory]
    [InlineData(0.0004, 0)]
    [InlineData(0.0005, 1)]
    [InlineData(-0.0005, -1)]
    [InlineData(86400, 86_400_000)]
    public void AmountsAreRoundedToWholeMilliseconds(double seconds, int milliseconds) =>
        Assert.Equal(TimeSpan.FromMilliseconds(milliseconds), Noon.AddSeconds(seconds) - Noon);

    [Fact]
    public void CalendarArithmeticStaysInTheMonthAndInTheValidYears()
    {
        // February 2020 has no 31st, so the day falls back to the 29th, the last of that leap
        // year.
        Assert.Equal(new BkDateTime(2020, 2, 29, 12, 0, 0), Noon.AddMonths(1));
        Assert.Throws<ArgumentOutOfRangeException>(() => Noon.AddYears(9000));
        Assert.Throws<ArgumentOutOfRangeException>(() => Noon.AddDays(1e15));
        Assert.Throws<ArgumentOutOfRangeException>(() => Noon.SubtractDays(double.MaxValue));
        Assert.Throws<ArgumentOutOfRangeException>(() => BkDateTime.FromUnixTime(long.MaxValue));
    }

    [Fact]
    public void TheClockFollowsTheSynchronizerHoweverOftenItIsSet()
    {
        var clock = new DefaultClockSynchronizer();
        BkDateTime.ClockSynchronizer = clock;
        // Taken once, so that the second SyncTo has the same goal; an offset that piled up would
        // end ten hours ahead instead of five.
        var target = BkDateTime.DeviceNow.AddHours(5);
        clock.SyncTo(target);
        clock.SyncTo(target);

        Assert.True(BkDateTime.Now.IsNearlyEqualTo(target, 1));
        // MidnightTonight is the last second of today, not the first of tomorrow.
        Assert.Equal(BkDateTime.Today.AddDays(1).SubtractSeconds(1), BkDateTime.MidnightTonight);
    }

    [Fact]
    public void InstantsRiseAlsoWithinOneTick()
    {
        // Distinct exposes a repeated instant and Order a falling one, so only a strictly rising
        // row passes.
        long[] instants = [.. Enumerable.Range(0, 1000).Select(_ => BkDateTime.Instant)];
        Assert.Equal(instants.Distinct().Order(), instants);
    }

    [Theory]
    [InlineData("\"2018-08-27 10:00:00Z\"")]
    [InlineData("\"2018-08-27T10:00:00Z\"")]
    [InlineData("\"2018-08-27T12:00:00+02:00\"")]
    public void ReadsTheSameInstantInEveryForm(string json) =>
        Assert.Equal(new BkDateTime(2018, 8, 27, 10, 0, 0), KlavernJson.Read<BkDateTime>(json));

    [Fact]
    public void ATextWithoutZoneIsTheDevicesLocalTime()
    {
        var local = new DateTime(2018, 8, 27, 10, 0, 0, DateTimeKind.Local);
        Assert.Equal(new BkDateTime(local), BkDateTime.Parse("2018-08-27 10:00:00"));
    }

    [Fact]
    public void WritesWholeSecondsAndReadsNoValueFromNullOrNonsense()
    {
        // The 999 milliseconds are cut off, not rounded up to 12:00:01.
        Assert.Equal("\"2020-01-31 12:00:00Z\"", KlavernJson.Write(Noon.AddMilliseconds(999)));
        // Null and unreadable text give null from JSON, but a token of the wrong kind throws, and
        // so does Parse on the same text.
        Assert.Null(KlavernJson.Read<BkDateTime>("null"));
        Assert.Null(KlavernJson.Read<BkDateTime>("\"tomorrow\""));
        Assert.Throws<JsonException>(() => KlavernJson.Read<BkDateTime>("5"));
        Assert.Throws<FormatException>(() => BkDateTime.Parse("tomorrow"));
    }

    [Fact]
    public void OnlyEqualityAcceptsAnAbsentValue()
    {
        BkDateTime? absent = null, other = null;
        Assert.True(absent == other);
        Assert.False(absent == Noon);
        Assert.True(Noon != absent);
        Assert.True(Noon == new BkDateTime(2020, 1, 31, 12, 0, 0));
    }
}
