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
        (Starts.Value, Wins.Value, Places.Value) = (history.Starts.ToGrouped(), history.Wins.ToGrouped(), history.Places.ToGrouped());
        (BiggestPrize.Value, TotalEarned.Value) = (history.BiggestCashPrize.Value.ToGrouped(), history.CashWinnings.Value.ToGrouped());
        (BiggestVsPrize.Value, TotalVsEarned.Value) = (history.BiggestVsPrize.Value.ToGrouped(), history.VsWinnings.Value.ToGrouped());
        AverageFurlongTime.Value = history.Starts == 0 ? "–" : UIUtils.GetRaceTimeString((float)history.AverageFurlongTime);
    }

    /// <summary>Shows the sums of some horses. They are shortened, and a stable has no pace.</summary>
    public void ShowSum(IEnumerable<Horse> horses)
    {
        var all = new HistoryModule { RaceHistory = [.. horses.SelectMany(horse => horse.GetModule<HistoryModule>().RaceHistory)] };
        Show(all);
        (TotalEarned.Value, TotalVsEarned.Value) = (UIUtils.ToKMB(all.CashWinnings.Value), UIUtils.ToKMB(all.VsWinnings.Value));
        Pace.SetActive(false);
    }
}
