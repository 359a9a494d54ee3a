using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>One month on the map of the racing year. Months that are over cannot be chosen.</summary>
public sealed class MapNode : Component
{
    public static BkEvent<RaceEvent, uint, Locations> OnNodeSelected = new();

    public Text LocationLabel = null!;
    public Text MonthLabel = null!;
    public Node PastMark = null!;
    public Node TodayMark = null!;

    private RaceEvent _race = null!;
    private uint _month;

    private bool IsPast => _month < User.Game.Month;

    /// <param name="month">From 0, January.</param>
    public void SetData(RaceEvent race, uint month)
    {
        (_race, _month) = (race, month);
        LocationLabel.Value = RaceTexts.NameOf(race.Location);
        MonthLabel.Value = UIUtils.ShortMonthFromNumber(month);
        PastMark.SetActive(IsPast);
        TodayMark.SetActive(month == User.Game.Month);
    }

    /// <summary>Called by the layout.</summary>
    public void OnTapped()
    {
        if (!IsPast) OnNodeSelected.RaiseFrom(this, _race, _month, _race.Location);
    }
}
