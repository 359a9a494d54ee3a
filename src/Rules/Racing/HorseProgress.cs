using Klavern.Scheduling;

namespace Klavern;

public static class HorseProgress
{
    /// <summary>The tier that a win leads to. A newcomer that wins at once is never a maiden.</summary>
    public static HorseTiers GetNextRaceTier(HorseTiers tier) => tier switch
    {
        HorseTiers.NEWCOMER => HorseTiers.ROOKIE,
        HorseTiers.EXPERT => HorseTiers.EXPERT,
        _ => tier + 1,
    };
}
