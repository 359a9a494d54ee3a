namespace Klavern;

/// <summary>What a horse can do in its month.</summary>
public enum Work { Race, Train }

/// <summary>What a horse should do next in its month, as a friend would advise.</summary>
public static class WorkAdvice
{
    /// <summary>The energy with which a horse can race and train in the same month. In a race more brings nothing.</summary>
    private const int EnoughForBoth = 65;

    /// <summary>With so much it trains first, and comes to the gate fitter and still fresh.</summary>
    private const int Plenty = 80;

    /// <summary>Below this a horse is tired at the gate.</summary>
    private const int EnoughForRace = 50;

    /// <summary>
    /// Null when the horse has done its work, or needs a quiet month: only a month without any work gives back much, so one that always does half of it
    /// stays tired and loses its form.
    /// </summary>
    /// <param name="hasBegun">It has raced or trained this month.</param>
    /// <param name="tiredBelow">The energy below which the game offers a rest before any work.</param>
    public static Work? Next(int energy, bool isAtItsBest, bool hasBegun, bool canRace, bool canTrain, int tiredBelow)
    {
        if (energy < (hasBegun ? tiredBelow : EnoughForBoth) && !isAtItsBest) return null;
        if (canRace && energy >= EnoughForRace && (isAtItsBest || energy < Plenty || !canTrain)) return Work.Race;
        return canTrain ? Work.Train : null;
    }

    /// <summary>Whether a horse is as fit as it gets: work before the race would only cost it energy.</summary>
    public static bool IsAtItsBest(int form, int energy, int poundsOff) => form > 90 && energy > 60 && Math.Abs(poundsOff) < 15;
}
