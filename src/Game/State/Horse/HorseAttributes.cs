namespace Klavern;

/// <summary>What a horse can do and how it is today.</summary>
public enum HorseAttributes
{
    SPEED = 0,
    STAMINA = 1,
    START = 2,
    BURST = 3,
    TEMPER = 4,
    HEART = 5,
    FORM = 6,
    ENERGY = 7,
    WEIGHT = 8,
}
