using Klavern.Scheduling;

namespace Klavern;

/// <summary>The words that all views of a race share.</summary>
public static class RaceTexts
{
    /// <summary>A condition that the race leaves open has no name.</summary>
    public static string NameOf<T>(T? condition) where T : struct, Enum => condition == null ? "" : BkLoc.T(condition.ToString());

    public static string NameOf(Locations location) => BkLoc.T(location.ToString());

    /// <summary>"3rd".</summary>
    public static string Place(uint place) => BkLoc.T("place" + place.ToDigits());

    /// <summary>"3rd place".</summary>
    public static LocalizedString PlaceWithPlace(uint place) => BkLoc.T("placeWithPlace", new BkLocHash("place", Place(place)));

    public static string Distance(RaceConditions conditions) => $"{conditions.Distance?.ToDigits()} {BkLoc.T("Furlongs")}";

    /// <summary>"Dirt | 7 furlongs | Left-handed".</summary>
    public static string Details(RaceConditions conditions) => $"{NameOf(conditions.Surface)} | {Distance(conditions)} | {NameOf(conditions.Direction)}";

    /// <summary>What the jockey says of a skill that a race has brought to light.</summary>
    public static LocalizedString Learned(HorseSkill skill) => BkLoc.T($"learned{skill.Name}{skill.Level}");

    public static LocalizedString SkillUnlocked(HorseSkill skill) => BkLoc.T("skillUnlocked", new BkLocHash("skill", skill.LocalizedLongName));
}
