namespace Klavern;

/// <summary>
/// The game's calendar, asked about the game's clock unless told another time. An object of this
/// class keeps the answers for one instant, whatever is set later.
/// </summary>
public sealed class TimeKeeper(BkDateTime capturedTime)
{
    private static readonly PeriodCalendar Calendar = new();

    public BkDateTime Now { get; } = capturedTime;
    public uint PeriodNumber { get; } = GetPeriodNumber(capturedTime);
    public BkDateTime PeriodStart { get; } = GetPeriodStart(capturedTime);
    public BkDateTime PeriodEnd { get; } = GetPeriodEnd(capturedTime);

    public static BkDateTime EpochStart => PeriodCalendar.EpochStart;

    public static TimeSpan PeriodDuration
    {
        get => Calendar.PeriodDuration;
        set => Calendar.PeriodDuration = value;
    }

    public static TimeSpan PeriodRefreshOffset { get; set; } = TimeSpan.FromDays(3);

    public static uint GetPeriodNumber() => GetPeriodNumber(BkDateTime.Now);
    public static uint GetPeriodNumber(BkDateTime dateTime) => Calendar.GetPeriodNumber(dateTime);

    public static BkDateTime GetPeriodStart() => GetPeriodStart(BkDateTime.Now);
    public static BkDateTime GetPeriodStart(BkDateTime dateTime) => Calendar.GetPeriodStart(dateTime);
    public static BkDateTime GetPeriodStart(uint periodNumber) => Calendar.GetPeriodStart(periodNumber);

    public static BkDateTime GetPeriodEnd() => GetPeriodEnd(BkDateTime.Now);
    public static BkDateTime GetPeriodEnd(BkDateTime dateTime) => Calendar.GetPeriodEnd(dateTime);
    public static BkDateTime GetPeriodEnd(uint periodNumber) => Calendar.GetPeriodEnd(periodNumber);

    // Unlike a period's end, these give the first instant after the day, week or month.
    public static BkDateTime EndOfDay() => EndOfDay(BkDateTime.Now);
    public static BkDateTime EndOfDay(BkDateTime time) => time.Date.AddDays(1);

    public static BkDateTime EndOfWeek() => EndOfWeek(BkDateTime.Now);
    public static BkDateTime EndOfWeek(BkDateTime time) => time.Date.AddDays(7 - (int)time.DayOfWeek);

    public static BkDateTime EndOfMonth() => EndOfMonth(BkDateTime.Now);
    public static BkDateTime EndOfMonth(BkDateTime time) => new BkDateTime(time.Year, time.Month, 1).AddMonths(1);
}
