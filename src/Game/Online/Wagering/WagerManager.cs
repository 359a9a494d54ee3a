/*
 * Keeps the placed bets in memory and raises OnWagersChanged with the list after a bet is added or
 * cancelled or the list is cleared.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>The bets placed in this run of the game.</summary>
public sealed class WagerManager : BkSingleton<WagerManager>
{
    public static BkEvent<List<Wager>> OnWagersChanged = new();

    public List<Wager> CurrentWagers { get; private set; } = [];

    public override void Init()
    {
        base.Init();
        ClearWagers();
    }

    public void ClearWagers() => OnWagersChanged.Raise(CurrentWagers = []);

    public void AddWager(Wager wager)
    {
        CurrentWagers.Add(wager);
        OnWagersChanged.Raise(CurrentWagers);
    }

    /// <summary>
    /// Finds the bet by reference, as Wager defines no equality; the event is raised even when
    /// nothing was removed.
    /// </summary>
    public void CancelWager(Wager wager)
    {
        CurrentWagers.Remove(wager);
        OnWagersChanged.Raise(CurrentWagers);
    }
}
