using Klavern.Model;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The skills that a race's conditions ask for, each with the key of the condition's text.</summary>
public static class TestedSkills
{
    public static IEnumerable<(string Skill, string TextKey)> Of(RaceConditions conditions)
    {
        if (conditions.Weather == WeatherConditions.RAINY) yield return (HorseSkillName.Mudder, nameof(WeatherConditions.RAINY));
        yield return conditions.Surface == TrackSurfaces.DIRT
            ? (HorseSkillName.Dirt, nameof(TrackSurfaces.DIRT))
            : (HorseSkillName.Grass, nameof(TrackSurfaces.GRASS));
        yield return conditions.Direction == TrackDirections.TURN_LEFT
            ? (HorseSkillName.LeftTurn, nameof(TrackDirections.TURN_LEFT)) : (HorseSkillName.RightTurn, nameof(TrackDirections.TURN_RIGHT));
    }
}
