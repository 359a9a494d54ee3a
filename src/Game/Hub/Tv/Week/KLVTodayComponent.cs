using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>One day of the week's schedule: its graded races that are still to be run, and the versus points in them.</summary>
public sealed class KLVTodayComponent : UIComponentBase
{
    public Template TemplateRaceRow = null!;
    public Node ScrollViewParent = null!;
    public Text DayName = null!;
    public Text SeriesName = null!;
    public Text TimeRemaining = null!;
    public Text VsAmount = null!;
    public Node NoRaces = null!;

    public DayOfWeek MyDayOfWeek { get; private set; }
    public uint PointsAvailable { get; private set; }

    private bool IsToday => MyDayOfWeek == BkDateTime.Now.DayOfWeek;

    /// <summary>Never on a Sunday: the Monday of this week is the season's first day.</summary>
    private bool IsTomorrow => NumberOf(MyDayOfWeek) == NumberOf(BkDateTime.Now.DayOfWeek) + 1;

    /// <summary>Monday is 1, Sunday 7.</summary>
    public static int NumberOf(DayOfWeek day) => day == DayOfWeek.Sunday ? 7 : (int)day;

    public void SetData(DayOfWeek day, IEnumerable<Lobby> lobbies)
    {
        MyDayOfWeek = day;
        DayName.Value = BkLoc.T("weekday" + NumberOf(day).ToDigits());
        SeriesName.Value = BkLoc.T("seasonLabel", new BkLocHash("number", (OnlineState.CurrentSeason?.SeasonNumber ?? TimeKeeper.GetPeriodNumber()).ToDigits()))
            + " | " + BkLoc.T("daynum", new BkLocHash("number", NumberOf(day).ToDigits()));
        PointsAvailable = 0;
        var listed = lobbies.Where(IsListed).ToList();
        foreach (var lobby in listed)
        {
            TemplateRaceRow.Instantiate<SimpleKlvRaceRow>(ScrollViewParent).SetData(lobby);
            PointsAvailable += OnlineTerms.Of(lobby).Purse.VersusPoints.Value;
        }
        NoRaces.SetActive(listed.Count == 0);
        VsAmount.Value = UIUtils.ToKMB(PointsAvailable);
        TimeRemaining.Value = "-";
        HasOneSecondTickTimer = IsToday || IsTomorrow;
        ScrollViewParent.SetActive(false);
    }

    protected override void OnCreate() => KLVTodayPopup.OnTodayScrolled += OnTodayScrolled;

    /// <summary>A screen that stays open over midnight has a page that is yesterday's.</summary>
    protected override void OnOneSecondTick()
    {
        TimeRemaining.Value = !IsToday && !IsTomorrow ? "-"
            : Countdown.Long(IsToday ? "endsInTime" : "startsInTime", BkDateTime.TimeUntil(BkDateTime.MidnightTonight).TotalSeconds);
        foreach (var row in ScrollViewParent.GetComponentsInChildren<SimpleKlvRaceRow>()) row.ShowTimes();
    }

    private void OnTodayScrolled(KLVTodayComponent page) => ScrollViewParent.SetActive(page == this);

    private bool IsListed(Lobby lobby) =>
        lobby.Race.Tier is RaceTiers.GI or RaceTiers.GII or RaceTiers.GIII && !(IsToday && lobby.RaceTime < BkDateTime.Now);
}
