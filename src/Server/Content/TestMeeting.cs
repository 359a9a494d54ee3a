/*
 * Builds a schedule module with one race for each combination of month, tier, surface, direction,
 * weather and time. DevelopmentFiles adds it after the calendar has run, and RuleBook reads it
 * like the other schedule modules.
 */
using System.Text.Json;
using Klavern.Configuration;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>
/// A race for every surface, direction, weather and time of day in every month, open to every horse: whoever works on
/// the track finds each kind of race at once.
/// </summary>
internal static class TestMeeting
{
    private static readonly RaceTiers[] Tiers = [RaceTiers.INTRODUCTORY, RaceTiers.ROOKIE, RaceTiers.AMATEUR, RaceTiers.PROFESSIONAL, RaceTiers.EXPERT];

    public static ConfigurationFile File()
    {
        // Distance and place follow from the enum numbers. Weather 2 and time 1 give 4 + 6 + 1 =
        // 11; month 11 and surface 3 give 47 % 47 = 0, as the remainder keeps the place below 47.
        var races =
            from month in Enum.GetValues<Months>()
            from tier in Tiers
            from surface in Enum.GetValues<TrackSurfaces>()
            from direction in Enum.GetValues<TrackDirections>()
            from weather in Enum.GetValues<WeatherConditions>()
            from time in Enum.GetValues<TimeOfDay>()
            select new MonthlyRaceEvent
            {
                // Holds all six loop variables, because RuleBook.Races fails on a repeated id.
                ID = $"test_{month}_{tier}_{surface}_{direction}_{weather}_{time}".ToLowerInvariant(),
                Name = $"{surface} {weather} {time}",
                Tier = tier,
                Month = month,
                Requirements = new RaceRequirements { MaxEntrants = 8, RequireRaceTier = false },
                Conditions = new RaceConditions
                {
                    Surface = surface, Direction = direction, Weather = weather, Time = time, Distance = 4 + (int)weather * 3 + (int)time,
                },
                Location = (Locations)(((int)month + (int)surface * 12) % 47),
                EntryFee = new VirtualCurrencyBundle(),
                Purse = new Cash(1000),
                Opponents = new RaceOpponents(),
            };
        // The query runs only here, while it is serialized. "rcs" is the key under which schedule
        // modules keep their races.
        byte[] bytes = JsonSerializer.SerializeToUtf8Bytes(new { name = "test meeting", rcs = races }, KlavernJson.Options);
        return ConfigurationFile.Of(ConfigurationTypes.ScheduleModule, ".json", bytes);
    }
}
