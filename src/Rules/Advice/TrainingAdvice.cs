namespace Klavern;

/// <summary>Which training suits a horse, and what it should eat after it.</summary>
public static class TrainingAdvice
{
    /// <summary>The training that gains most; of equal ones the first. Null where none gains anything.</summary>
    public static T? Recommend<T>(IEnumerable<T> trainings, Func<T, int> gainOf) where T : struct
    {
        T? best = null;
        int bestGain = 0;
        foreach (T training in trainings)
        {
            int gain = gainOf(training);
            if (gain > bestGain) (best, bestGain) = (training, gain);
        }
        return best;
    }

    /// <summary>How hard a horse should work: 0 for light, 2 for heavy.</summary>
    public static int ExertionLevelFor(int poundsUnderIdeal) => poundsUnderIdeal switch { >= 15 => 0, >= 5 => 1, _ => 2 };

    /// <summary>What brings it closer to its ideal weight: 0 for water, then hay and oats, 3 for treats.</summary>
    public static int FoodFor(int poundsUnderIdeal) => poundsUnderIdeal switch { >= 15 => 3, >= 10 => 2, >= 5 => 1, _ => 0 };
}
