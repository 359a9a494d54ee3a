namespace Klavern;

/// <summary>What a rider can be good at.</summary>
public enum JockeyAttributes
{
    VISION = 0,
    STRENGTH = 1,
    AGGRESSION = 2,
    EMPATHY = 3,
    KNOWLEDGE = 4,
}
