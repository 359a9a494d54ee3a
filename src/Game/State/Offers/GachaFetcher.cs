using Klavern.Configuration;
using Klavern.Offers;

namespace Klavern;

/// <summary>What card packs can hold. Only the server rolls; the game just shows these tables.</summary>
public static class GachaFetcher
{
    private static readonly Dictionary<string, GachaRoll> Rolls = [];
    private static readonly Dictionary<string, GachaBucket> Buckets = [];

    /// <summary>Takes over the tables of every configuration that is loaded.</summary>
    /// <exception cref="ArgumentException">An id occurs twice.</exception>
    public static void OnConfigurationUpdate(GachaConfiguration configuration)
    {
        Rolls.Clear();
        Buckets.Clear();
        foreach (var roll in configuration.GachaRolls) Rolls.Add(roll.RollID, roll);
        foreach (var bucket in configuration.GachaBuckets) Buckets.Add(bucket.ID, bucket);
    }

    public static GachaRoll? GetRoll(string id) => Rolls.GetValueOrDefault(id);
    public static GachaBucket? GetBucket(string id) => Buckets.GetValueOrDefault(id);

    /// <summary>The table of each card in a pack, without those that the configuration lacks.</summary>
    public static List<GachaRoll> GetRolls(NamedOffer offer) =>
        [.. offer.FilterAwards<GachaAward>().SelectMany(award => award.RollIDs).Select(GetRoll).OfType<GachaRoll>()];

    public static List<GachaBucket> GetBuckets(GachaRoll roll) => [.. roll.BucketChances.Keys.Select(GetBucket).OfType<GachaBucket>()];
}
