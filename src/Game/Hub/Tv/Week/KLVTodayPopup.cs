using Klavern.Engine;

namespace Klavern;

/// <summary>The popup with the season's graded races, a page for each day from Monday to Sunday. It opens on today's.</summary>
public sealed class KLVTodayPopup : UIScreenBase
{
    private const int Days = 7, PointsWithoutLeader = 100_000;

    public static BkEvent<KLVTodayComponent> OnTodayScrolled = new();

    public Template TodayComponent = null!;
    public Node TodayParent = null!;
    public Template PageDotTemplate = null!;
    public PageDots Pager = null!;
    public Carousel ScrollParent = null!;
    public AnimatedDialogue Dialoguer = null!;
    public Node Speaker = null!;
    public Node Spinner = null!;

    private int _curPageIdx = -1;

    private static int Today => KLVTodayComponent.NumberOf(BkDateTime.Now.DayOfWeek);

    public static void Open() => UIManager.Instance.LoadScreen(Screens.Screen_KLVToday, Screens.Screen_ZAVORHome);

    protected override void ScreenStart()
    {
        UIManager.Instance.SetHudVisibility(true);
        Spinner.SetActive(true);
        StartRoutine(LazyLoadScreenElements());
    }

    /// <summary>The screen slides in first; then a page a frame, since each holds a day's races.</summary>
    private IEnumerator<Wait?> LazyLoadScreenElements()
    {
        ScrollParent.Node.SetActive(false);
        yield return Wait.Seconds(0.2);
        var lobbies = (OnlineState.CurrentSeason?.Lobbies ?? []).ToLookup(lobby => lobby.OpenTime.DayOfWeek);
        for (int number = 1; number <= Days; number++)
        {
            var day = (DayOfWeek)(number % Days);
            var page = TodayComponent.Instantiate<KLVTodayComponent>(TodayParent);
            page.Node.Name = day.ToString();
            page.SetData(day, lobbies[day]);
            PageDotTemplate.Instantiate(Pager.Node);
            yield return null;
        }
        foreach (var part in (Node[])[ScrollParent.Node, Speaker]) part.SetActive(true);
        Pager.Rebuild();
        ScrollParent.GoToPage(Today - 1, animated: false);
        Spinner.SetActive(false);
    }

    /// <summary>Turns the page; Sunday and Monday are neighbours.</summary>
    public void OnPageButtonPressed(int direction)
    {
        if (!Spinner.Active) ScrollParent.GoToPage((ScrollParent.CurrentPage + direction + Days) % Days);
    }

    public void OnPageChanged(int index)
    {
        if (index == _curPageIdx || ScrollParent.Pages.ElementAtOrDefault(index)?.GetComponent<KLVTodayComponent>() is not { } page) return;
        _curPageIdx = index;
        Dialoguer.ReadOneLine(LineAbout(page));
        OnTodayScrolled.Raise(page);
    }

    private static LocalizedString LineAbout(KLVTodayComponent page)
    {
        int day = KLVTodayComponent.NumberOf(page.MyDayOfWeek);
        var leader = OnlineState.CurrentSeason?.TopLeaderboard.FirstOrDefault();
        return BkLoc.T(day == Today ? "stakesRaceInfoToday" : day < Today ? "stakesRaceInfoHappened" : "stakesRaceInfoLater", new BkLocHash(
            "daynum", day.ToDigits(),
            "points", UIUtils.ToKMB(page.PointsAvailable),
            "leadername", leader?.Name ?? BkLoc.T("week_no_leader"),
            "leaderpoints", (leader?.Score ?? PointsWithoutLeader).ToGrouped()));
    }
}
