using Klavern.Engine;

namespace Klavern;

/// <summary>The channel's screens, and the parts of it that no screen shows.</summary>
internal sealed class TvGallery : GalleryPage
{
    private const string Parts = "Prefabs/Components/Tv/";

    public override string Title => "TV";

    public override Dictionary<string, Action> Views => new()
    {
        ["hub"] = TvHomeScreen.Open,
        ["hub-dots"] = () => World.Find<TvHomeScreen>()?.SetUpPageDots(),
        ["week"] = KLVTodayPopup.Open,
        ["news"] = PopupNews.Open,
        ["week-bars"] = ShowWeekBars,
        ["tv-studio"] = () => Gallery.Replace(Layouts.Instantiate(Parts + "Studio", Manager.LayerPopup)),
        ["video-player"] = () => Gallery.Replace(Layouts.Instantiate(Parts + "VideoCamera")),
    };

    private static void ShowWeekBars()
    {
        var sheet = Gallery.Replace(Layouts.Instantiate(Parts + "WeekBars", Manager.LayerPopup))!;
        (int Races, uint Points)[] figures = [(4, 8000), (4, 3200), (0, 0)];
        foreach (var (bar, (races, points)) in sheet.GetComponentsInChildren<KLVTodayBarRaceTypeContainer>().Zip(figures))
            bar.SetData(races, points, maxVsPoints: 8000);
    }
}
