namespace Klavern;

internal sealed class RaceSelectionGallery : GalleryPage
{
    public override string Title => "Choosing a race";

    public override Dictionary<string, Action> Views => new()
    {
        ["race-select"] = () => RaceSelect.Open(),
        ["race-schedule"] = ShowTrophyRaces,
        ["race-map"] = MapScreen.Open,
        ["race-list"] = RaceListScreen.Open,
    };

    private static void ShowTrophyRaces()
    {
        var races = ScheduleHelper.GetTrophyRaces((Scheduling.Months)User.Game.Month);
        PopupRaceSchedule.Open([.. races], (uint)User.Game.Month, races[0].Location, races[1]);
    }
}
