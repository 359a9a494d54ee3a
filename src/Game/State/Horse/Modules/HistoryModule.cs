using Klavern.Model;

namespace Klavern;

/// <summary>The races a horse has run, the latest last. Online races pay versus points, all others cash.</summary>
public sealed class HistoryModule : Module
{
    private const uint WorstPlace = 4;

    public List<HistoricRace> RaceHistory { get; set; } = [];

    public int Starts => RaceHistory.Count;
    public int Wins => RaceHistory.Count(race => race.FinishPosition == 1);
    public int Places => RaceHistory.Count(race => race.FinishPosition <= WorstPlace);

    public Cash CashWinnings => Sum(online: false);
    public Cash BiggestCashPrize => Biggest(online: false);
    public VersusPoints VsWinnings => Sum(online: true);
    public VersusPoints BiggestVsPrize => Biggest(online: true);

    /// <summary>The horse's average time for a furlong, in seconds.</summary>
    public double AverageFurlongTime =>
        RaceHistory.Count == 0 ? 0 : RaceHistory.Sum(race => (double)race.Time) / RaceHistory.Sum(race => race.Furlongs);

    public HistoricRace? LastRace => RaceHistory.LastOrDefault();

    private uint Sum(bool online) =>
        (uint)Math.Min(uint.MaxValue, RaceHistory.Where(race => race.WasOnline == online).Sum(race => (long)race.Winnings));

    private uint Biggest(bool online) =>
        RaceHistory.Where(race => race.WasOnline == online).Select(race => race.Winnings).DefaultIfEmpty().Max();
}
