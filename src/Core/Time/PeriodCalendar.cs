namespace Klavern;

/// <summary>
/// The season calendar: online play runs in numbered periods of one length, counted from a fixed epoch. Game and server each hold a calendar of their
/// own, since they may run in one process with different settings.
/// </summary>
public sealed class PeriodCalendar
{
    public static readonly BkDateTime EpochStart = new(2018, 8, 27);

    private static readonly TimeSpan OneSecond = TimeSpan.FromSeconds(1);

    /// <summary>Always positive: another value is logged and changes nothing.</summary>
    public TimeSpan PeriodDuration
    {
        get;
        set
        {
            if (value > TimeSpan.Zero) field = value;
            else Logger.Error($"A period cannot last {value}; it stays at {field}.");
        }
    } = TimeSpan.FromDays(7);

    public uint GetPeriodNumber(BkDateTime dateTime)
    {
        if (dateTime < EpochStart)
            throw new ArgumentException("Requested period is before the beginning of the period calendar.");
        return (uint)PeriodsUntil(dateTime);
    }

    /// <summary>The first period answers for any instant before the epoch.</summary>
    public BkDateTime GetPeriodStart(BkDateTime dateTime) => StartOf(PeriodsUntil(dateTime));

    public BkDateTime GetPeriodStart(uint periodNumber) => StartOf(periodNumber);

    /// <summary>The last whole second of the period.</summary>
    public BkDateTime GetPeriodEnd(BkDateTime dateTime) => EndOf(PeriodsUntil(dateTime));

    public BkDateTime GetPeriodEnd(uint periodNumber) => EndOf(periodNumber);

    private long PeriodsUntil(BkDateTime dateTime) => Math.Max(0, (dateTime - EpochStart).Ticks / PeriodDuration.Ticks);

    private BkDateTime StartOf(long period) => EpochStart.AddTicks(checked(period * PeriodDuration.Ticks));

    private BkDateTime EndOf(long period) => StartOf(period + 1).Subtract(OneSecond);
}
