namespace Klavern;

/// <summary>The idle animations of a standing horse.</summary>
public enum HorseIdleIndex
{
    Any = -1,
    StepForwardStepBack = 1,
    PawAndHeadShake = 2,
    HeadShakeNoseUp = 3,
    LookSideToSide = 4,
    EagerNuzzle = 5,
}

public static class HorseIdleIndexHelper
{
    internal const int Count = 5;

    public static int GetRandom() => SharedRandom.Range(1, Count + 1);

    /// <summary>An idle animation for a number, such as a post position: the same one always gives the same.</summary>
    public static int Derive(int value) => value % Count + 1;
}
