using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Lets scripts enter a race without choosing it from the cards, and look at the replay's clock.</summary>
public sealed class RaceDayAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Settings => new() { ["enter-race"] = Enter, ["trial-race"] = RunTrial };

    public override Dictionary<string, Func<string, string?>> Checks => new()
    {
        ["race-speed"] = wanted => Speed == wanted ? null : $"the speed is {Speed}",
        ["followed-marker"] = _ => MarkedHorse != null && MarkedHorse == RacetrackManager.Instance.Director?.FollowedHorse
            ? null : "the camera follows another runner than the marked one",
    };

    private static string? Speed => ((int?)RacetrackManager.Instance.Simulator?.PlaybackSpeed)?.ToDigits();
    private static Horse? MarkedHorse => World.FindAll<RaceHudHorseComponent>().FirstOrDefault(marker => marker.CameraMarkerMount.Children.Count > 0)?.MyHorse;

    /// <param name="idEnd">"recommended", or how the id of one of this month's races ends.</param>
    private static string? Enter(string idEnd)
    {
        var horse = User.CurrentHorse!;
        MonthlyRaceEvent? race = idEnd == "recommended"
            ? ScheduleHelper.GetRecommendedRace(horse)
            : ScheduleHelper.GetQualifiedRaces(horse).Find(each => each.ID.EndsWith(idEnd, StringComparison.Ordinal));
        if (race == null) return $"{horse.Name} has no such race";
        RaceLoader.TryRaceLoad(race, horse, onSuccess: null, onFail: null, loadedFromLiveEvent: false);
        return null;
    }

    /// <param name="conditions">"9-dirt-rainy-night". The server hears nothing of it, so any number can be run in a month.</param>
    private static string? RunTrial(string conditions)
    {
        if (conditions.ToUpperInvariant().Split('-') is not [var furlongs, var surface, var weather, var time]) return "wanted: furlongs-surface-weather-time";
        RaceLoader.OnRaceAllowed(TrialRace.Run(new RaceConditions
        {
            Distance = BkUtils.SafeParseInt(furlongs), Direction = TrackDirections.TURN_LEFT,
            Surface = Enum.Parse<TrackSurfaces>(surface), Weather = Enum.Parse<WeatherConditions>(weather), Time = Enum.Parse<TimeOfDay>(time),
        }));
        return null;
    }
}
