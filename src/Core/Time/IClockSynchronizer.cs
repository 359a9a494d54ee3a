namespace Klavern;

/// <summary>Holds the clock offset: what must be added to the device's clock to get the server's.</summary>
public interface IClockSynchronizer
{
    TimeSpan Offset { get; }

    void SyncTo(BkDateTime targetTime);
}
