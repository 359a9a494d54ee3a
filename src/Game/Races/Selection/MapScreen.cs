using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The map screen: where the selected horse's class races in each month of the year. No way of the game leads here.</summary>
public sealed class MapScreen : UIScreenBase
{
    public RaceCardDetails Card = null!;
    public Node NodeMount = null!;
    public Template NodeTemplate = null!;

    public static void Open() => UIManager.Instance.LoadScreen(Screens.Screen_Map);

    protected override void ScreenStart()
    {
        MapNode.OnNodeSelected += ShowRace;
        var tier = User.CurrentHorse!.GetModule<RacingModule>().HorseTier;
        foreach (var month in Enum.GetValues<Months>())
        {
            if (ScheduleHelper.GetRaces(month, tier) is not [var race, ..]) continue;
            NodeTemplate.Instantiate<MapNode>(NodeMount).SetData(race, (uint)month);
            if ((int)month == User.Game.Month) ShowRace(race, (uint)month, race.Location);
        }
    }

    private void ShowRace(RaceEvent race, uint month, Locations location) => Card.SetData(race, location, isCurrentMonth: month == User.Game.Month);
}
