namespace Klavern;

/// <summary>The odds that a card pack shows its buyer beforehand.</summary>
public static class GachaOdds
{
    /// <summary>Each bucket's chance on average over the rolls, the rarest first.</summary>
    public static List<(string BucketId, double Chance)> Of(IReadOnlyList<GachaRoll> rolls) =>
    [
        .. rolls.SelectMany(roll => roll.BucketChances)
            .GroupBy(entry => entry.Key, entry => entry.Value)
            .Select(bucket => (BucketId: bucket.Key, Chance: bucket.Sum() / rolls.Count))
            .OrderBy(bucket => bucket.Chance),
    ];
}
