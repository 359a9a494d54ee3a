using Klavern.Engine;

namespace Klavern;

/// <summary>Starts, wins and winnings, of one horse or of a whole stable.</summary>
public sealed class CareerFigures : Component
{
    public Text Starts = null!, Wins = null!, Places = null!;
    public Text BiggestPrize = null!, TotalEarned = null!, BiggestVsPrize = null!, TotalVsEarned = null!;
    public Text AverageFurlongTime = null!;
    public Node Pace = null!;

    public void Show(HistoryModule history)
    {
        (Starts.Value, Wins.Value, Places.Value) = (Grouped(history.Starts), Grouped(history.Wins), Grouped(history.Places));
        (BiggestPrize.Value, TotalEarned.Value) = (Grouped(history.BiggestCashPrize.Value), Grouped(history.CashWinnings.Value));
        (BiggestVsPrize.Value, TotalVsEarned.Value) = (Grouped(history.BiggestVsPrize.Value), Grouped(history.VsWinnings.Value));
        AverageFurlongTime.Value = UIUtils.GetRaceTimeString((float)history.AverageFurlongTime);
    }

    /// <summary>The sums are shortened, and a stable has no pace.</summary>
    public void ShowSum(IEnumerable<Horse> horses)
    {
        var all = new HistoryModule { RaceHistory = [.. horses.SelectMany(horse => horse.GetModule<HistoryModule>().RaceHistory)] };
        Show(all);
        (TotalEarned.Value, TotalVsEarned.Value) = (UIUtils.ToKMB(all.CashWinnings.Value), UIUtils.ToKMB(all.VsWinnings.Value));
        Pace.SetActive(false);
    }

    private static string Grouped(long number) => number.ToString("N0", BkLoc.Culture);
}
