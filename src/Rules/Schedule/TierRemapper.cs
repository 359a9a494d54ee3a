namespace Klavern.Scheduling;

/// <summary>Which horses may run in which races.</summary>
public static class TierRemapper
{
    private static readonly Dictionary<HorseTiers, RaceTiers[]> QualifiedTiers = new()
    {
        [HorseTiers.NEWCOMER] = [RaceTiers.INTRODUCTORY],
        [HorseTiers.MAIDEN] = [RaceTiers.INTRODUCTORY],
        [HorseTiers.ROOKIE] = [RaceTiers.ROOKIE],
        [HorseTiers.AMATEUR] = [RaceTiers.AMATEUR],
        [HorseTiers.PROFESSIONAL] = [RaceTiers.PROFESSIONAL],
        [HorseTiers.EXPERT] = [RaceTiers.EXPERT, RaceTiers.GIII, RaceTiers.GII, RaceTiers.GI],
    };

    public static IReadOnlyList<RaceTiers> ToQualifiedTiers(HorseTiers horseTier) => QualifiedTiers[horseTier];

    /// <summary>The lowest horse tier that may enter.</summary>
    public static HorseTiers ToRequiredTier(RaceTiers raceTier)
    {
        foreach (var (horseTier, raceTiers) in QualifiedTiers)
            if (raceTiers.Contains(raceTier)) return horseTier;
        throw new KeyNotFoundException($"No horse qualifies for race tier {raceTier}.");
    }
}
