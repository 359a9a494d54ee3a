namespace Klavern;

/// <summary>What a horse can be good or bad at, by turn and ground.</summary>
public enum SkillName
{
    LeftTurn = 0,
    RightTurn = 1,
    Dirt = 2,
    Grass = 3,
    Mudder = 4,
}
