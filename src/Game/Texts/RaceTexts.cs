using Klavern.Scheduling;

namespace Klavern;

/// <summary>The words that all views of a race share.</summary>
public static class RaceTexts
{
    /// <summary>The placeholders with which a language can write odds: the gain for a stake, or what is paid out for one or for ten.</summary>
    public static readonly string[] OddsMarks = ["{gain}", "{stake}", "{payout}", "{payoutForTen}"];

    /// <summary>From here on a chance is a good one.</summary>
    public const float GoodChance = 0.15f;

    /// <summary>The name of a race's condition; empty when the race leaves it open.</summary>
    public static string NameOf<T>(T? condition) where T : struct, Enum => condition == null ? "" : BkLoc.T(condition.ToString());

    public static string NameOf(Locations location) => BkLoc.T(location.ToString());

    /// <summary>A place as a table has it: "3rd".</summary>
    public static string Place(uint place) => BkLoc.T("place" + place.ToDigits());

    /// <summary>A place in a sentence or a headline. Some languages spell it out there.</summary>
    public static string SpokenPlace(uint place) => BkLoc.Spoken("place" + place.ToDigits());

    /// <summary>"3rd place".</summary>
    public static LocalizedString PlaceWithPlace(uint place) => BkLoc.T("placeWithPlace", new BkLocHash("place", SpokenPlace(place)));

    /// <summary>"7 furlongs".</summary>
    public static string Distance(RaceConditions conditions) => BkLoc.T("Furlongs", new BkLocHash("furlongs", conditions.Distance?.ToDigits() ?? ""));

    /// <summary>The odds of that chance as the country's bookmakers or totalisators write them.</summary>
    public static string Odds(float chance)
    {
        string odds = RaceOdds.MapToOdds(chance);
        uint[] numbers = [.. odds.Split('-').Select(BkUtils.SafeParseUint)];
        double payout = 1 + (double)numbers[0] / numbers[1];
        return BkLoc.T("oddsNumber", new BkLocHash(
            OddsMarks[0], numbers[0].ToDigits(), OddsMarks[1], numbers[1].ToDigits(),
            OddsMarks[2], payout.ToString("0.0", BkLoc.Culture), OddsMarks[3], (payout * 10).ToGrouped()));
    }

    /// <summary>
    /// The key of the word for a chance. No card promises more than one win in six, and four of five have the description "OVER". That one has three words:
    /// for less than an even share among eight, for a little more, and for at least a fifth more.
    /// </summary>
    public static string Chance(float chance) => RaceOdds.MapToDescription(chance) switch
    {
        "OVER" when chance >= GoodChance => "overgood",
        "OVER" when chance < RaceOdds.ShareOfOneInEight => "ON",
        var description => description,
    };

    /// <summary>"Dirt | 7 furlongs | Left-handed".</summary>
    public static string Details(RaceConditions conditions) => $"{NameOf(conditions.Surface)} | {Distance(conditions)} | {NameOf(conditions.Direction)}";

    /// <summary>The skill that the race itself has revealed, if it has; another may have been tried on the way home.</summary>
    public static HorseSkill? ShownSkill(RaceResult race) =>
        race.LearnedSkills.FirstOrDefault() is { } skill && TestOf(skill, race.Race.Conditions) != null ? skill : null;

    /// <summary>What the jockey says of a skill that a race has brought to light. A horse that has won in spite of it hears no complaint.</summary>
    public static LocalizedString Learned(HorseSkill skill, RaceResult race)
    {
        if (TestOf(skill, race.Race.Conditions) is not { } condition)
            return BkLoc.T($"learnedOnTheWay{skill.Level}", new BkLocHash("skill", skill.LocalizedLongName));
        return skill.Level == SkillLevel.SKILL_BAD && race.UserResult is { WonRace: true }
            ? BkLoc.T("dislikedTerrainWon", new BkLocHash("terrain", BkLoc.T(condition)))
            : BkLoc.T($"learned{skill.Name}{skill.Level}");
    }

    /// <summary>The key of the race's condition that asks for the skill; null when none does.</summary>
    private static string? TestOf(HorseSkill skill, RaceConditions conditions) =>
        TestedSkills.Of(conditions).FirstOrDefault(test => HorseSkillNameTranslator.FromApi(test.Skill) == skill.Name).TextKey;

    public static LocalizedString SkillUnlocked(HorseSkill skill) => BkLoc.T("skillUnlocked", new BkLocHash("skill", skill.LocalizedLongName));
}
