namespace Klavern;

/// <summary>How one entrant did. Times are in seconds.</summary>
public sealed class HorseResult(Model.HorseResult record)
{
    /// <summary>1 for the winner.</summary>
    public uint FinishPosition { get; } = record.FinishPosition;
    public double[] FurlongTimes { get; } = record.FurlongTimes;
    public double FinishTime { get; } = BkUtils.Sum(record.FurlongTimes);
    public VirtualCurrencyBundle Winnings { get; } = record.Winnings;
    public bool WonRace => FinishPosition == 1;
}
