/*
 * Wraps one DateTime that the constructors bring to UTC, so arithmetic and comparison never mix
 * zones. Now adds the synchroniser's offset to the device's clock on each call, and Today,
 * Yesterday, TimeUntil and Instant build on it, so replacing either static property affects them
 * at once. Arithmetic returns new objects: spans, ticks, months and years go straight to DateTime,
 * while fractional days down to milliseconds pass through AddRounded. Precision depends on the
 * route: comparison uses ticks, conversion to DateTime cuts to milliseconds and ToString to
 * seconds.
 */
using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>
/// An immutable instant in UTC. <see cref="Now"/> is the game's clock: the device's clock corrected
/// to the server's. A plain date-time that carries no zone is taken as the device's local time.
/// </summary>
[JsonConverter(typeof(BkDateTimeConverter))]
public sealed class BkDateTime : IComparable<BkDateTime>, IEquatable<BkDateTime>
{
    /// <summary>
    /// Largest count of milliseconds whose ticks still fit a long; AddRounded checks against it
    /// before it multiplies.
    /// </summary>
    private const double MaxMilliseconds = long.MaxValue / TimeSpan.TicksPerMillisecond;

    /// <summary>
    /// The last number Instant gave out. If the clock stands still or is set back, Instant counts
    /// on from here: after 100, a clock at 100 gives 101.
    /// </summary>
    private static long _lastInstant;

    private readonly DateTime _dt;

    public BkDateTime() : this(default(DateTime)) { }

    /// <summary>
    /// A value already marked UTC passes unchanged. DateTime arithmetic and Date keep that mark, so
    /// results built from _dt are not shifted a second time.
    /// </summary>
    public BkDateTime(DateTime dateTime) => _dt = dateTime.ToUniversalTime();

    public BkDateTime(int year, int month, int day) : this(year, month, day, 0, 0, 0) { }

    /// <summary>
    /// Takes the parts as UTC, whereas an unmarked DateTime would be read as local time.
    /// </summary>
    public BkDateTime(int years, int months, int days, int hours, int minutes, int seconds) =>
        _dt = new DateTime(years, months, days, hours, minutes, seconds, DateTimeKind.Utc);

    public static IClockSynchronizer ClockSynchronizer { get; set; } = new DefaultClockSynchronizer();

    public static BkDateTime Now => DeviceNow.Add(ClockSynchronizer.Offset);

    /// <summary>Reads the device's own clock, in UTC; tests replace it.</summary>
    public static Func<DateTime> DeviceClock { get; set; } = () => DateTime.UtcNow;

    /// <summary>The device's own clock, uncorrected: what clock synchronisers measure from.</summary>
    public static BkDateTime DeviceNow => new(DeviceClock());

    /// <summary>
    /// Midnight in UTC by the corrected clock, which may fall on another day than the device's
    /// local date.
    /// </summary>
    public static BkDateTime Today => new(Now.Date);
    /// <summary>
    /// The last whole second of today, 23:59:59, not the next midnight.
    /// </summary>
    public static BkDateTime MidnightTonight => Today.AddDays(1).SubtractSeconds(1);
    /// <summary>
    /// The same time of day 24 hours ago, not a midnight; the cast drops what is below the
    /// millisecond.
    /// </summary>
    public static BkDateTime Yesterday => new((DateTime)Now.SubtractDays(1));
    public static BkDateTime MinValue => new(DateTime.MinValue);
    public static BkDateTime MaxValue => new(DateTime.MaxValue);

    /// <summary>A number from the clock that rises with every call, also within one clock tick.</summary>
    public static long Instant => _lastInstant = Math.Max(Now.Ticks, _lastInstant + 1);

    public int Year => _dt.Year;
    public int Month => _dt.Month;
    public int Day => _dt.Day;
    public int Hour => _dt.Hour;
    public int Minute => _dt.Minute;
    public int Second => _dt.Second;
    public int Millisecond => _dt.Millisecond;
    public DayOfWeek DayOfWeek => _dt.DayOfWeek;
    public long Ticks => _dt.Ticks;
    public DateTime Date => _dt.Date;
    /// <summary>
    /// Division cuts towards zero, so half a second before 1970 gives 0, not -1.
    /// </summary>
    public long UnixTime => (_dt - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerSecond;
    public long UnixTimeMillis => (_dt - DateTime.UnixEpoch).Ticks / TimeSpan.TicksPerMillisecond;

    public static TimeSpan TimeUntil(BkDateTime dateTime) => dateTime - Now;

    public static BkDateTime FromUnixTime(long secondsSinceEpoch) =>
        new(DateTimeOffset.FromUnixTimeSeconds(secondsSinceEpoch).UtcDateTime);

    /// <summary>
    /// A text with a zone is converted to UTC. One without stays unmarked, and the constructor
    /// reads it as local: at UTC+2, 2018-08-27 00:00 becomes 22:00 on the 26th. Bad text throws.
    /// </summary>
    public static BkDateTime Parse(string text) =>
        new(DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal));

    public static bool TryParse(string? text, [NotNullWhen(true)] out BkDateTime? value)
    {
        bool isRead = DateTime.TryParse(text, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal, out var dateTime);
        value = isRead ? new BkDateTime(dateTime) : null;
        return isRead;
    }

    public BkDateTime Add(TimeSpan duration) => new(_dt.Add(duration));
    public BkDateTime AddTicks(long ticks) => new(_dt.AddTicks(ticks));
    public BkDateTime AddYears(int years) => new(_dt.AddYears(years));
    /// <summary>
    /// A day the target month lacks becomes its last: 31 January plus one month is 28 or 29
    /// February, and subtracting a month then gives the 28th or 29th, not the 31st.
    /// </summary>
    public BkDateTime AddMonths(int months) => new(_dt.AddMonths(months));
    public BkDateTime AddDays(double days) => AddRounded(days, TimeSpan.MillisecondsPerDay);
    public BkDateTime AddHours(double hours) => AddRounded(hours, TimeSpan.MillisecondsPerHour);
    public BkDateTime AddMinutes(double minutes) => AddRounded(minutes, TimeSpan.MillisecondsPerMinute);
    public BkDateTime AddSeconds(double seconds) => AddRounded(seconds, TimeSpan.MillisecondsPerSecond);
    public BkDateTime AddMilliseconds(double milliseconds) => AddRounded(milliseconds, 1);

    public BkDateTime Subtract(TimeSpan duration) => new(_dt.Subtract(duration));
    public BkDateTime SubtractTicks(long ticks) => AddTicks(-ticks);
    public BkDateTime SubtractYears(int years) => AddYears(-years);
    public BkDateTime SubtractMonths(int months) => AddMonths(-months);
    public BkDateTime SubtractDays(double days) => AddDays(-days);
    public BkDateTime SubtractHours(double hours) => AddHours(-hours);
    public BkDateTime SubtractMinutes(double minutes) => AddMinutes(-minutes);
    public BkDateTime SubtractSeconds(double seconds) => AddSeconds(-seconds);
    public BkDateTime SubtractMilliseconds(double milliseconds) => AddMilliseconds(-milliseconds);

    /// <summary>The time since <paramref name="other"/>, which loses its part below the millisecond first.</summary>
    public TimeSpan Subtract(BkDateTime other) => _dt - (DateTime)other;

    /// <summary>
    /// Works in both directions, and a difference of exactly the margin still counts as equal.
    /// </summary>
    public bool IsNearlyEqualTo(BkDateTime other, double marginSeconds) =>
        Math.Abs((this - other).TotalSeconds) <= marginSeconds;

    public DateTime ToLocalTime() => _dt.ToLocalTime();

    /// <summary>The stored and sent form, in whole seconds: 2018-08-27 00:00:00Z.</summary>
    public override string ToString() => _dt.ToString("u", CultureInfo.InvariantCulture);

    /// <summary>For display, in the form of that culture, else the device's.</summary>
    public string ToShortDateString(CultureInfo? culture = null) => _dt.ToString("d", culture);

    /// <summary>
    /// Compares to the tick, so an instant read back from its ToString form can differ from the one
    /// written.
    /// </summary>
    public bool Equals(BkDateTime? other) => other is not null && _dt == other._dt;
    public override bool Equals(object? other) => Equals(other as BkDateTime);
    public override int GetHashCode() => _dt.Ticks.GetHashCode();
    /// <summary>
    /// Null sorts before any instant.
    /// </summary>
    public int CompareTo(BkDateTime? other) => other is null ? 1 : _dt.CompareTo(other._dt);

    public static implicit operator BkDateTime(DateTime dateTime) => new(dateTime);

    /// <summary>Drops the part below the millisecond.</summary>
    public static implicit operator DateTime(BkDateTime value) =>
        new(value.Ticks - value.Ticks % TimeSpan.TicksPerMillisecond, DateTimeKind.Utc);

    public static BkDateTime operator +(BkDateTime value, TimeSpan duration) => value.Add(duration);
    /// <summary>
    /// Keeps full ticks on both sides, unlike the Subtract method that takes a BkDateTime.
    /// </summary>
    public static TimeSpan operator -(BkDateTime a, BkDateTime b) => a._dt - b._dt;
    /// <summary>
    /// With a null left side the result is whether the right is null too, so two nulls are equal.
    /// </summary>
    public static bool operator ==(BkDateTime? a, BkDateTime? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(BkDateTime? a, BkDateTime? b) => !(a == b);
    /// <summary>
    /// The ordering operators need both sides non-null, unlike the equality ones.
    /// </summary>
    public static bool operator <(BkDateTime a, BkDateTime b) => a._dt < b._dt;
    public static bool operator >(BkDateTime a, BkDateTime b) => a._dt > b._dt;
    public static bool operator <=(BkDateTime a, BkDateTime b) => a._dt <= b._dt;
    public static bool operator >=(BkDateTime a, BkDateTime b) => a._dt >= b._dt;

    /// <summary>Rounds to whole milliseconds, halves away from zero, as the server does.</summary>
    private BkDateTime AddRounded(double amount, long millisecondsPerUnit)
    {
        // 2.5 milliseconds become 3 and -2.5 become -3, so adding and subtracting the same amount
        // round alike.
        double milliseconds = Math.Round(amount * millisecondsPerUnit, MidpointRounding.AwayFromZero);
        // NaN fails this comparison too and so throws, as infinity does. An amount that passes can
        // still throw in AddTicks when the result leaves DateTime's range.
        return Math.Abs(milliseconds) < MaxMilliseconds
            ? AddTicks((long)milliseconds * TimeSpan.TicksPerMillisecond)
            : throw new ArgumentOutOfRangeException(nameof(amount));
    }
}
