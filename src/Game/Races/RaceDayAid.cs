using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>Lets scripts enter a race without choosing it from the cards, and look at the replay's clock.</summary>
public sealed class RaceDayAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Settings => new()
    {
        ["enter-race"] = Enter, ["trial-race"] = RunTrial,
    };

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

    /// <param name="conditions">
    /// "9-dirt-rainy-night", and if it matters "right", the player's place or the number of runners: "9-dirt-rainy-night-right-place6-runners12".
    /// The server hears nothing of it, so any number can be run in a month.
    /// </param>
    private static string? RunTrial(string conditions)
    {
        if (conditions.ToUpperInvariant().Split('-') is not [var furlongs, var surface, var weather, var time, .. var more])
            return "wanted: furlongs-surface-weather-time";
        var asked = new RaceConditions
        {
            Distance = BkUtils.SafeParseInt(furlongs),
            Direction = more.Contains("RIGHT") ? TrackDirections.TURN_RIGHT : TrackDirections.TURN_LEFT,
            Surface = Enum.Parse<TrackSurfaces>(surface),
            Weather = Enum.Parse<WeatherConditions>(weather),
            Time = Enum.Parse<TimeOfDay>(time),
        };
        int twins = Math.Max(0, Number("RUNNERS") - TrialRace.Run(asked).Results.Count), place = Number("PLACE");
        RaceLoader.OnRaceAllowed(Enumerable.Range(1, 500).Select(seed => TrialRace.Run(asked, seed, twins: twins))
            .First(race => place == 0 || race.UserResult!.FinishPosition == place));
        return null;

        int Number(string name) =>
            more.FirstOrDefault(each => each.StartsWith(name, StringComparison.Ordinal)) is { } word ? BkUtils.SafeParseInt(word[name.Length..]) : 0;
    }
}
