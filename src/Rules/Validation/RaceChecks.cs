using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The validator's checks of a race and its entrants.</summary>
internal static class RaceChecks
{
    private const int FewestRunners = 3;
    private const double FastestFurlong = 6;

    public static void Check(Place place, OrderedDictionary<string, RegistrationData>? entrants, OrderedDictionary<string, HorseResult>? results,
        RaceEvent race, Place playerKeyPlace, string? playerKey)
    {
        CheckEntrants(place["entrants"], entrants);
        if (entrants is null || !place["results"].RequireValue(results)) return;

        place["entrants"].Require(entrants.Count >= FewestRunners && entrants.Count <= race.Requirements.MaxEntrants,
            $"has {entrants.Count} runners instead of {FewestRunners} to {race.Requirements.MaxEntrants}");
        place["results"].Require(entrants.Keys.ToHashSet().SetEquals(results.Keys), "has other keys than the entrants");
        playerKeyPlace.Require(playerKey is not null && entrants.ContainsKey(playerKey), "is none of the entrants");

        foreach (var (at, _, result) in place["results"].Entries(results))
            if (at["times"].RequireValue(result.FurlongTimes)) CheckTimes(at["times"], result.FurlongTimes, race);
        if (results.Values.All(result => result?.FurlongTimes is not null)) CheckPlaces(place["results"], results);
    }

    public static void CheckEntrants(Place place, OrderedDictionary<string, RegistrationData>? entrants)
    {
        var ids = new HashSet<string>();
        var stalls = new HashSet<int>();
        foreach (var (at, _, entrant) in place.Entries(entrants))
        {
            SilkChecks.Check(at["colors"], entrant.Colors);
            at["postPosition"].Require(entrant.PostPosition >= 1 && entrant.PostPosition <= entrants!.Count && stalls.Add(entrant.PostPosition),
                $"leaves a gap or is taken: {entrant.PostPosition}");
            if (!at["horse"].RequireValue(entrant.Horse)) continue;
            HorseChecks.Check(at["horse"], entrant.Horse);
            at["horse"]["horse_id"].RequireDistinct(ids, entrant.Horse.ID);
        }
    }

    private static void CheckTimes(Place place, double[] times, RaceEvent race)
    {
        place.Require(times.Length == race.Conditions.Distance, $"has {times.Length} furlongs instead of {race.Conditions.Distance}");
        for (int i = 0; i < times.Length; i++)
            place[i].Require(double.IsFinite(times[i]) && times[i] > FastestFurlong, "is no possible time for a furlong");
    }

    /// <summary>Checks the finishing order: the game works it out from the times, and must come to the same one.</summary>
    private static void CheckPlaces(Place place, OrderedDictionary<string, HorseResult> results)
    {
        uint expected = 0;
        double previous = double.NegativeInfinity;
        foreach (var (key, result) in results.OrderBy(pair => pair.Value.FurlongTimes.Sum()))
        {
            double time = result.FurlongTimes.Sum();
            place[key]["times"].Require(time != previous, "has the same sum as another runner's");
            place[key]["finish"].Require(result.FinishPosition == ++expected, $"is {result.FinishPosition}, but the times say {expected}");
            previous = time;
        }
    }
}
