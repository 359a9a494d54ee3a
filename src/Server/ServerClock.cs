namespace Klavern.Server;

/// <summary>The game's time: the machine's, moved by a shift that only tests set.</summary>
public sealed class ServerClock
{
    private long _shift;

    public DateTime UtcNow => DateTime.UtcNow.AddTicks(Interlocked.Read(ref _shift));

    /// <summary>Lets the game's clock start at this time and run on from there.</summary>
    public void StartAt(DateTime? utc)
    {
        long shift = utc is { } time ? time.ToUniversalTime().Ticks - DateTime.UtcNow.Ticks : 0;
        Interlocked.Exchange(ref _shift, shift);
    }
}
