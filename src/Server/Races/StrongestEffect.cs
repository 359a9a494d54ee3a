using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern.Server;

/// <summary>The largest cause of the player's result, as the race report names it.</summary>
public static class StrongestEffect
{
    private const int TiredBelow = 45, OutOfFormBelow = 40, PoundsOff = 15;
    private const string Tired = "tired", OutOfForm = "outOfForm", Overweight = "overweight", Underweight = "underweight", WrongDistance = "wrongDistance";
    private const string DislikedTerrain = "dislikedTerrain", LovedTerrain = "lovedTerrain";

    /// <summary>The game has texts for each of them.</summary>
    public static IEnumerable<string> All => [Tired, OutOfForm, Overweight, Underweight, WrongDistance, DislikedTerrain, LovedTerrain];

    public static string Of(Horse horse, RaceEvent race, bool won)
    {
        string bad = Burden(horse, race), good = Terrain(horse, race, HorseSkillLevel.Great, LovedTerrain);
        return won ? FirstOf(good, bad) : FirstOf(bad, good);
    }

    private static string Burden(Horse horse, RaceEvent race)
    {
        int pounds = horse.Attributes[HorseAttributes.Weight].Value - (int)horse.IdealWeight;
        if (horse.Attributes[HorseAttributes.Energy].Value < TiredBelow) return Tired;
        if (horse.Attributes[HorseAttributes.Form].Value < OutOfFormBelow) return OutOfForm;
        if (pounds >= PoundsOff) return Overweight;
        if (pounds <= -PoundsOff) return Underweight;
        if (!horse.Distance.IsInRange(race.Conditions.Distance ?? 0)) return WrongDistance;
        return Terrain(horse, race, HorseSkillLevel.Bad, DislikedTerrain);
    }

    /// <summary>A skill that is still hidden is not given away.</summary>
    private static string Terrain(Horse horse, RaceEvent race, string level, string effect)
    {
        foreach (var (skill, key) in TestedSkills(race.Conditions))
            if (horse.Skills[skill] is { IsKnown: true } known && known.Level == level) return $"{effect}|{key}";
        return "";
    }

    /// <summary>The skills that a race's conditions ask for, each with the key of the condition's text.</summary>
    public static IEnumerable<(string Skill, string TextKey)> TestedSkills(RaceConditions conditions)
    {
        if (conditions.Weather == WeatherConditions.RAINY) yield return (HorseSkillName.Mudder, nameof(WeatherConditions.RAINY));
        yield return conditions.Surface == TrackSurfaces.DIRT
            ? (HorseSkillName.Dirt, nameof(TrackSurfaces.DIRT))
            : (HorseSkillName.Grass, nameof(TrackSurfaces.GRASS));
        yield return conditions.Direction == TrackDirections.TURN_LEFT
            ? (HorseSkillName.LeftTurn, nameof(TrackDirections.TURN_LEFT)) : (HorseSkillName.RightTurn, nameof(TrackDirections.TURN_RIGHT));
    }

    private static string FirstOf(string one, string other) => one.Length > 0 ? one : other;
}
