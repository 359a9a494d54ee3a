using Klavern.Scheduling;

namespace Klavern;

public static class RaceAdvice
{
    /// <summary>
    /// The race in which the horse has the best chance; of equal chances the one that pays more cash. Null without a race that it can win. One whose
    /// entry the player cannot pay is none for him.
    /// </summary>
    public static MonthlyRaceEvent? Recommend(IEnumerable<MonthlyRaceEvent> races, uint cash, Func<MonthlyRaceEvent, float> chanceIn)
    {
        MonthlyRaceEvent? best = null;
        float bestChance = 0;
        foreach (var race in races.Where(race => race.EntryFee.Cash <= cash))
        {
            float chance = chanceIn(race);
            if (chance > bestChance) (best, bestChance) = (race, chance);
            else if (best is not null && IsAbout(chance, bestChance) && race.Purse.Cash.Value > best.Purse.Cash.Value) best = race;
        }
        return best;
    }

    private static bool IsAbout(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(0.000001f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
