using System.Text.Json;

namespace Klavern.Tests;

public class BkDateTimeTests : IDisposable
{
    private static readonly BkDateTime Noon = new(2020, 1, 31, 12, 0, 0);

    public void Dispose() => BkDateTime.ClockSynchronizer = new DefaultClockSynchronizer();

    [Theory]
    [InlineData(0.0004, 0)]
    [InlineData(0.0005, 1)]
    [InlineData(-0.0005, -1)]
    [InlineData(86400, 86_400_000)]
    public void Amounts_are_rounded_to_whole_milliseconds(double seconds, int milliseconds) =>
        Assert.Equal(TimeSpan.FromMilliseconds(milliseconds), Noon.AddSeconds(seconds) - Noon);

    [Fact]
    public void Calendar_arithmetic_stays_in_the_month_and_in_the_valid_years()
    {
        Assert.Equal(new BkDateTime(2020, 2, 29, 12, 0, 0), Noon.AddMonths(1));
        Assert.Throws<ArgumentOutOfRangeException>(() => Noon.AddYears(9000));
        Assert.Throws<ArgumentOutOfRangeException>(() => Noon.AddDays(1e15));
        Assert.Throws<ArgumentOutOfRangeException>(() => Noon.SubtractDays(double.MaxValue));
    }

    [Fact]
    public void The_clock_follows_the_synchronizer_however_often_it_is_set()
    {
        var clock = new DefaultClockSynchronizer();
        BkDateTime.ClockSynchronizer = clock;
        var target = BkDateTime.DeviceNow.AddHours(5);
        clock.SyncTo(target);
        clock.SyncTo(target);

        Assert.True(BkDateTime.Now.IsNearlyEqualTo(target, 1));
        Assert.Equal(BkDateTime.Today.AddDays(1).SubtractSeconds(1), BkDateTime.MidnightTonight);
    }

    [Fact]
    public void Instants_rise_also_within_one_tick()
    {
        long[] instants = [.. Enumerable.Range(0, 1000).Select(_ => BkDateTime.Instant)];
        Assert.Equal(instants.Distinct().Order(), instants);
    }

    [Theory]
    [InlineData("\"2018-08-27 10:00:00Z\"")]
    [InlineData("\"2018-08-27T10:00:00Z\"")]
    [InlineData("\"2018-08-27T12:00:00+02:00\"")]
    public void Reads_the_same_instant_in_every_form(string json) =>
        Assert.Equal(new BkDateTime(2018, 8, 27, 10, 0, 0), KlavernJson.Read<BkDateTime>(json));

    [Fact]
    public void A_text_without_zone_is_the_devices_local_time()
    {
        var local = new DateTime(2018, 8, 27, 10, 0, 0, DateTimeKind.Local);
        Assert.Equal(new BkDateTime(local), BkDateTime.Parse("2018-08-27 10:00:00"));
    }

    [Fact]
    public void Writes_whole_seconds_and_reads_no_value_from_null_or_nonsense()
    {
        Assert.Equal("\"2020-01-31 12:00:00Z\"", KlavernJson.Write(Noon.AddMilliseconds(999)));
        Assert.Null(KlavernJson.Read<BkDateTime>("null"));
        Assert.Null(KlavernJson.Read<BkDateTime>("\"tomorrow\""));
        Assert.Throws<JsonException>(() => KlavernJson.Read<BkDateTime>("5"));
        Assert.Throws<FormatException>(() => BkDateTime.Parse("tomorrow"));
    }

    [Fact]
    public void Only_equality_accepts_an_absent_value()
    {
        BkDateTime? absent = null, other = null;
        Assert.True(absent == other);
        Assert.False(absent == Noon);
        Assert.True(Noon != absent);
        Assert.True(Noon == new BkDateTime(2020, 1, 31, 12, 0, 0));
    }
}
