namespace Klavern.Server;

/// <summary>The game's time: the machine's, moved by a shift that only tests set.</summary>
public sealed class ServerClock(Func<DateTime> machineClock)
{
    /// <summary>Seasons are counted from here on; a machine that lost its time must not keep the game from starting.</summary>
    private static readonly DateTime Earliest = PeriodCalendar.EpochStart.AddDays(7);

    private long _shift;

    public DateTime UtcNow => machineClock().AddTicks(Interlocked.Read(ref _shift));

    /// <summary>Lets the game's clock start at this time, or the machine's, and run on from there.</summary>
    public void StartAt(DateTime? utc)
    {
        DateTime now = machineClock(), start = utc?.ToUniversalTime() ?? now;
        if (start < Earliest) start = Earliest;
        Interlocked.Exchange(ref _shift, start.Ticks - now.Ticks);
    }
}
