namespace Klavern;

/// <summary>What a horse can do in its month.</summary>
public enum Work { Race, Train }

/// <summary>What a horse should do next in its month, as a friend would advise.</summary>
public static class WorkAdvice
{
    /// <summary>The energy with which a horse can race and then still train in the same month.</summary>
    private const int EnoughForBoth = 70;

    /// <summary>With so much it trains first, and comes to the gate fitter and still fresh.</summary>
    private const int Plenty = 80;

    /// <summary>Whether a horse that has not worked yet should not do so in this month.</summary>
    public static bool NeedsQuietMonth(HorseCondition horse) => horse.Energy < EnoughForBoth && !horse.IsAtItsBest;

    /// <summary>
    /// Null when the horse has done its work, or needs a quiet month: only a month without any work gives back much, so one that always does half of it
    /// stays tired and loses its form.
    /// </summary>
    /// <param name="tiredBelow">The energy below which the game offers a rest before any work.</param>
    public static Work? Next(HorseCondition horse, bool hasRaced, bool hasTrained, bool canRace, bool canPayTraining, int tiredBelow)
    {
        if (hasRaced || hasTrained ? horse.Energy < tiredBelow && !horse.IsAtItsBest : NeedsQuietMonth(horse)) return null;
        bool canTrain = !hasTrained && canPayTraining;
        // Without the money for its training even an unfit horse has to run: the prizes of a race without a fee are the way out.
        bool isReady = horse.IsReadyToRace || !hasTrained && !canPayTraining;
        if (canRace && isReady && (horse.IsAtItsBest || horse.Energy < Plenty || !canTrain)) return Work.Race;
        return canTrain ? Work.Train : null;
    }
}
