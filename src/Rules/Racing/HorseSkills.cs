using Klavern.Model;

namespace Klavern;

/// <summary>The levels of a horse's skills from 0 to 2, null while the player does not know them.</summary>
public readonly record struct HorseSkills(int? LeftTurn, int? RightTurn, int? Dirt, int? Grass, int? Mudder)
{
    public static HorseSkills Of(Horse horse)
    {
        return new(
            Level(HorseSkillName.LeftTurn), Level(HorseSkillName.RightTurn),
            Level(HorseSkillName.Dirt), Level(HorseSkillName.Grass), Level(HorseSkillName.Mudder));

        int? Level(string name) => horse.Skills[name] is { IsKnown: true } skill ? ToLevel(skill.Level) : null;
    }

    public static int ToLevel(string level) => level switch
    {
        HorseSkillLevel.Bad => 0,
        HorseSkillLevel.Ok => 1,
        HorseSkillLevel.Great => 2,
        _ => throw new ArgumentException($"Unexpected horse skill level: {level}"),
    };
}
