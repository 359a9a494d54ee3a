using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern;

/// <summary>The featured race's field under any conditions, decided by the server's own rules: for tools, tests and the gallery.</summary>
public static class TrialRace
{
    /// <summary>Runs the race. The same seed gives the same result.</summary>
    /// <param name="twins">So many runners start twice, for a larger field.</param>
    public static RaceResult Run(RaceConditions conditions, int seed = 1, Locations location = Locations.LOUISVILLE_DOWNS, int twins = 0)
    {
        var texts = GameData.GetFakeTvRace();
        var race = KlavernJson.Read<OfflineRaceEvent>(texts.FakeOfflineRaceEvent)!;
        var reply = KlavernJson.Read<Model.RaceResponse>(texts.FakeRaceResponse)!;
        (race.Conditions, race.Location) = (conditions, location);
        foreach (var (key, entrant) in reply.Entrants.Take(twins).ToList())
        {
            string twin = key + "-twin";
            int post = reply.Entrants.Count + 1;
            reply.Entrants[twin] = entrant with { Signature = twin, PostPosition = post, Horse = entrant.Horse with { ID = twin } };
            reply.Results[twin] = reply.Results[key] with { FinishPosition = (uint)post };
        }

        var random = new Random(seed);
        Runner[] order = FinishOrder.Draw(
            [.. reply.Entrants.Select(entry => new Runner(entry.Key, entry.Value, reply.Results[entry.Key].Odds!, entry.Key == reply.UserSignature))], random);
        double[][] times = FurlongTimes.Run(order, race, new RaceValues(ConfigurationManager.RaceTuningConfiguration), random);
        var byPlace = reply.Results.Values.OrderBy(result => result.FinishPosition).ToList();
        for (int i = 0; i < order.Length; i++) reply.Results[order[i].Key] = byPlace[i] with { FurlongTimes = times[i], Odds = order[i].Odds };
        return RaceResult.Of(race, reply, texts.FakeStrongestEffect);
    }
}
