using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;

namespace Klavern;

/// <summary>The statistics screen: a strip of categories, a strip of each category's boards, and the board itself.</summary>
public sealed class StatsScreenScript : UIScreenBase
{
    public Node WaitingScrim = null!;
    public Carousel HeaderSnapper = null!;
    public Template HeaderButtonTemplate = null!;
    public Carousel FilterSnapper = null!;
    public Template FilterButtonTemplate = null!;
    public ScrollView StatsScrollView = null!;
    public Node ScrollViewParent = null!;
    public Template StatsRowTemplate = null!;

    public static void Open() => UIManager.Instance.LoadScreen(Screens.Screen_Stats, Screens.Screen_ZAVORHome);

    protected override void ScreenStart()
    {
        WaitingScrim.SetActive(true);
        Game.GetSeasonStats(Initialize);
    }

    public void OnHeaderSnap(int index)
    {
        Logger.Debug("Snapper to " + index);
        Press(HeaderSnapper, index);
    }

    public void OnFilterSnap(int index)
    {
        Logger.Debug("Filter Snapper to " + index);
        Press(FilterSnapper, index);
    }

    private void Initialize(List<CategoryLeaderboards> categories)
    {
        if (!IsAlive) return;
        UIManager.Instance.SetHudVisibility(true);
        PopulateButtons(HeaderSnapper, HeaderButtonTemplate, categories, category => category.CategoryNameLocKey, PopulateFilterButtons);
        WaitingScrim.SetActive(false);
    }

    private void PopulateFilterButtons(CategoryLeaderboards category) =>
        PopulateButtons(FilterSnapper, FilterButtonTemplate, category.Leaderboard, board => board.StatNameLocKey, PopulateStatRows);

    private void PopulateStatRows(StatLeaderboard board)
    {
        BkUtils.DeleteChildren(ScrollViewParent);
        StatsScrollView.ScrollToTop();
        foreach (var (i, entry) in board.LeaderboardRows.Index())
        {
            var row = StatsRowTemplate.Instantiate<StatsRow>(ScrollViewParent);
            row.SetData(i + 1, entry, board.DecimalPlaces ?? 0);
            Entrance.OfRow(row.Node, i);
        }
    }

    /// <summary>Fills a strip with a button for each choice, and presses the first.</summary>
    private static void PopulateButtons<T>(Carousel strip, Template template, IEnumerable<T> choices, Func<T, string> nameKey, Action<T> show)
    {
        strip.RemovePages();
        foreach (var (i, choice) in choices.Index())
            template.Instantiate<StatFilterButton>(strip.Content!).SetData(BkLoc.T(nameKey(choice)), () =>
            {
                strip.GoToPage(i);
                show(choice);
            });
        Press(strip, 0);
    }

    /// <summary>Presses a button of the strip, unless it is lit: the strip also comes to rest on a button that was just pressed.</summary>
    private static void Press(Carousel strip, int index)
    {
        if (strip.Pages.ElementAtOrDefault(index)?.GetComponent<StatFilterButton>() is { IsLit: false } button) button.OnButtonTapped();
    }
}
