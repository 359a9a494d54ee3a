using Klavern.Configuration;
using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Stats;

namespace Klavern;

/// <summary>
/// Estimates how well a horse suits a race, and its odds. Three scores add up to the chance: how its skills match the
/// conditions, how fit it is, and how its training compares with the field. The server lets horses win as often as
/// these odds say.
/// </summary>
public static class RaceOdds
{
    public const float ShareOfOneInEight = 0.125f;

    private static readonly (float Chance, string Odds)[] OddsByChance =
    [
        (0.25f, "1-3"), (0.24f, "1-2"), (0.23f, "1-1"), (0.22f, "6-5"), (0.21f, "8-5"), (0.20f, "2-1"), (0.19f, "5-2"),
        (0.18f, "3-1"), (0.17f, "7-2"), (0.16f, "4-1"), (0.15f, "9-2"), (0.14f, "5-1"), (0.135f, "11-2"), (0.13f, "6-1"),
        (0.125f, "13-2"), (0.12f, "7-1"), (0.115f, "15-2"), (0.11f, "8-1"), (0.105f, "17-2"), (0.10f, "9-1"),
        (0.095f, "19-2"), (0.09f, "10-1"), (0.085f, "21-2"), (0.08f, "11-1"), (0.075f, "23-2"), (0.07f, "12-1"),
        (0.06f, "15-1"), (0.05f, "17-1"), (0.04f, "23-1"), (0.03f, "32-1"), (0.02f, "50-1"), (0.01f, "75-1"),
    ];

    public static string Of(Horse horse, OfflineRaceEvent race, RaceTuningConfiguration tuning) => MapToOdds(GetPercentChanceToWin(horse, race, tuning));

    public static float GetPercentChanceToWin(Horse horse, OfflineRaceEvent race, RaceTuningConfiguration tuning)
    {
        var (match, fitness, advantage) = Scores(horse, race, tuning);
        return GetPercentChanceToWin(match, fitness, advantage);
    }

    public static (float SkillMatch, float Fitness, float Advantage) Scores(Horse horse, OfflineRaceEvent race, RaceTuningConfiguration tuning)
    {
        var attributes = horse.Attributes;
        int weightOffset = attributes[HorseAttributes.Weight].Value - (int)horse.IdealWeight;
        return (SkillMatch(HorseSkills.Of(horse), horse.Distance, race.Conditions),
            HorseFitness(attributes[HorseAttributes.Form].Value, attributes[HorseAttributes.Energy].Value, weightOffset),
            TrainingAdvantage(horse.Rating(), TargetRating(horse, race, tuning)));
    }

    /// <summary>
    /// How well skills and preferred distance suit the conditions. A skill the player does not know counts as an average
    /// one; where the race leaves direction or surface open, it turns right and runs on grass.
    /// </summary>
    public static float SkillMatch(HorseSkills skills, Range preferredDistance, RaceConditions conditions)
    {
        int furlongsOutside = preferredDistance.DistanceOutside(conditions.Distance ?? 0);
        return Score(conditions.Direction == TrackDirections.TURN_LEFT ? skills.LeftTurn : skills.RightTurn)
            + Score(conditions.Surface == TrackSurfaces.DIRT ? skills.Dirt : skills.Grass)
            + (conditions.Weather == WeatherConditions.RAINY ? Score(skills.Mudder) : 0.2f)
            + Utils.MapRange(furlongsOutside, 0f, 10f, 0.4f, -0.6f);

        static float Score(int? level) => 0.1f * (level ?? 1);
    }

    /// <summary>How fit a horse is, from its present form and energy, and the pounds by which it misses its ideal weight.</summary>
    public static float HorseFitness(float form, float energy, int weightOffset) =>
        Utils.MapRange(form - Math.Abs(weightOffset) * 1.5f, -50f, 100f, -0.35f, 0.75f)
        + Utils.MapRange(energy, 25f, 65f, -0.45f, 0.25f);

    /// <summary>1 against a field as good as the horse, 2 against a much weaker one, down to -4.</summary>
    public static float TrainingAdvantage(ClampedAttribute<int> rating, int targetRating) =>
        Utils.MapRange(targetRating - rating.Value, -300f, 1500f, 2f, -4f);

    public static int TargetRating(Horse horse, OfflineRaceEvent race, RaceTuningConfiguration tuning) =>
        TargetRating(horse.Rating(), race.Tier, race.Opponents, tuning.TrainingCurve);

    /// <summary>The rating of the field: the race's own or, without one, as far along the horse's range as the tier asks.</summary>
    public static int TargetRating(ClampedAttribute<int> rating, RaceTiers tier, RaceOpponents? opponents, IReadOnlyDictionary<RaceTiers, float> trainingCurve)
    {
        if (opponents?.TargetGrade is { } target and not 0) return target;

        float along = trainingCurve.GetValueOrDefault(tier) + (opponents?.PercentAlongRangeModifier ?? 0);
        return (int)Utils.MapRange(along, 0f, 1f, rating.Minimum, rating.Maximum);
    }

    public static float GetPercentChanceToWin(float skillMatch, float fitness, float advantage) =>
        (skillMatch + fitness + advantage) / 3 * ShareOfOneInEight;

    /// <summary>As bookmakers write them: "8-1" is one win in nine races.</summary>
    public static string MapToOdds(float chance)
    {
        foreach (var (threshold, odds) in OddsByChance)
            if (chance >= threshold) return odds;
        return "99-1";
    }

    /// <summary>The key of the text that describes a chance.</summary>
    public static string MapToDescription(float chance) => chance switch
    {
        > 0.22f => "HEAVYFAVORITE",
        > 0.18f => "FAVORITE",
        _ when chance > 0.1 => "OVER",
        > 0.09f => "ON",
        > 0.07f => "UNDER",
        > 0.05f => "UNDERDOG",
        >= 0.01f => "LONGSHOT",
        _ => "NO CHANCE",
    };
}
