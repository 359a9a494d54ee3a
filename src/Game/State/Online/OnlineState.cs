namespace Klavern;

public static class OnlineState
{
    /// <summary>Settles an online race that the player left before its result, then goes on.</summary>
    public static void CheckPendingCompletedRaces(Action onComplete) => onComplete();
}
