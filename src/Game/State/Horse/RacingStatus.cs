namespace Klavern;

/// <summary>Where a horse stands in its life.</summary>
public enum RacingStatus
{
    FOAL = 0,
    NOT_IN_STABLE = 1,
    RACING = 2,
    RETIRED = 3,
    EXPIRED = 4,
}
