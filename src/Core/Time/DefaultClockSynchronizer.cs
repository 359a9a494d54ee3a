namespace Klavern;

public sealed class DefaultClockSynchronizer : IClockSynchronizer
{
    public TimeSpan Offset { get; set; }

    /// <summary>Measured from the device's own clock: the game's clock already holds the old offset.</summary>
    public void SyncTo(BkDateTime targetTime) => Offset = targetTime - BkDateTime.DeviceNow;
}
