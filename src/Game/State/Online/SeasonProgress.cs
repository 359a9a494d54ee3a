namespace Klavern;

/// <summary>What the player has won in a season; without a record, nothing yet in the current one.</summary>
public sealed class SeasonProgress
{
    public SeasonProgress() => SeasonNumber = TimeKeeper.GetPeriodNumber();

    public SeasonProgress(Model.Online.SeasonProgress record) => (SeasonNumber, Winnings) = (record.SeasonNumber, record.Winnings);

    public uint SeasonNumber { get; }
    public VersusPoints Winnings { get; } = new();
}
