namespace Klavern.Engine;

/// <summary>Keeps the game's clock on the server's. Differences that a request's own travel explains are ignored.</summary>
public sealed class ClientClockSynchronizer : BkSingleton<ClientClockSynchronizer>, IClockSynchronizer
{
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(2);

    public TimeSpan Offset { get; set; }

    /// <summary>Measured from the device's own clock, so that a second call doesn't undo the first.</summary>
    public void SyncTo(BkDateTime targetTime)
    {
        var offset = targetTime - BkDateTime.DeviceNow;
        Offset = offset.Duration() < Tolerance ? TimeSpan.Zero : offset;
    }
}
