using Klavern.Configuration;
using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>The largest cause of the player's result, as the jockey names it.</summary>
public static class StrongestEffect
{
    private const int TiredBelow = 45, OutOfFormBelow = 40, PoundsOff = 15;

    /// <summary>From here on a meter of the race card looks good, and so does the horse's badge. Nobody blames what the player saw to be right.</summary>
    private const float Good = 0.75f;

    private const string Tired = "tired", OutOfForm = "outOfForm", Overweight = "overweight", Underweight = "underweight", WrongDistance = "wrongDistance";
    private const string DislikedTerrain = "dislikedTerrain", LovedTerrain = "lovedTerrain", NoProblems = "noProblems";

    /// <summary>The meters of the race card, as causes of a defeat, and how many remarks the jockey has about each.</summary>
    private const string WeakMatch = "weakMatch", WeakFitness = "weakFitness", StrongField = "strongField";
    private static readonly (string Effect, int Remarks)[] Meters = [(WeakMatch, 3), (WeakFitness, 3), (StrongField, 4)];

    /// <summary>The keys of all texts in which the jockey names a cause.</summary>
    public static IEnumerable<string> Remarks =>
    [
        .. from effect in (string[])[Tired, OutOfForm, Overweight, Underweight, WrongDistance, DislikedTerrain, LovedTerrain, NoProblems]
           from outcome in (string[])["Won", "Showed", "Lost"] select effect + outcome,
        .. from meter in Meters from number in Enumerable.Range(1, meter.Remarks) from outcome in (string[])["Showed", "Lost"]
           select $"{meter.Effect}{number}{outcome}",
    ];

    /// <summary>The key of the cause. Only a win can be without one: where nothing was wrong, the race simply went to another.</summary>
    public static string Of(Horse horse, OfflineRaceEvent race, RaceTuningConfiguration tuning, int place)
    {
        var (match, fitness, field) = RaceOdds.Scores(horse, race, tuning);
        string loved = Terrain(horse, race, HorseSkillLevel.Great, LovedTerrain);
        string body = fitness < Good ? FaultOfBody(horse) : "", course = match < Good ? FaultOfCourse(horse, race) : "";
        if (place == 1) return FirstOf(loved, body, course);

        int races = horse.RaceHistory?.Count ?? 0;
        // A fault of the course can last for months: every other time the jockey speaks of the card instead.
        if (FirstOf(body, races % 2 == 0 ? course : "") is { Length: > 0 } fault) return fault;
        float[] scores = [match, fitness, field];
        float weakest = scores.Min();
        if (weakest >= Good) return NoProblems;
        var (effect, remarks) = Meters[Array.IndexOf(scores, weakest)];
        // On ground that it loves the jockey blames the company, too.
        if (effect == StrongField && loved.Length > 0) return loved;
        // They take turns, so that two lost races in a row do not end with the same words.
        return $"{effect}{races % remarks + 1}";
    }

    private static string FaultOfBody(Horse horse)
    {
        int pounds = horse.Attributes[HorseAttributes.Weight].Value - (int)horse.IdealWeight;
        if (horse.Attributes[HorseAttributes.Energy].Value < TiredBelow) return Tired;
        if (horse.Attributes[HorseAttributes.Form].Value < OutOfFormBelow) return OutOfForm;
        return pounds >= PoundsOff ? Overweight : pounds <= -PoundsOff ? Underweight : "";
    }

    private static string FaultOfCourse(Horse horse, RaceEvent race) =>
        horse.Distance.IsInRange(race.Conditions.Distance ?? 0) ? Terrain(horse, race, HorseSkillLevel.Bad, DislikedTerrain) : WrongDistance;

    /// <summary>The ground that the horse loves or dislikes, if the race tests it. A skill that is still hidden is not given away.</summary>
    private static string Terrain(Horse horse, RaceEvent race, string level, string effect)
    {
        foreach (var (skill, key) in TestedSkills.Of(race.Conditions))
            if (horse.Skills[skill] is { IsKnown: true } known && known.Level == level) return $"{effect}|{key}";
        return "";
    }

    private static string FirstOf(params string[] effects) => effects.FirstOrDefault(effect => effect.Length > 0) ?? "";
}
