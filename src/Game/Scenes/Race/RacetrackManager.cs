using Klavern.Engine;

namespace Klavern;

/// <summary>The race scene.</summary>
public sealed class RacetrackManager : BkSingleton<RacetrackManager>
{
    /// <summary>A race begins to load: whatever else moves in the world stops.</summary>
    public static BkEvent OnRaceSimLoadBegin = new();

    /// <summary>The race is over and its scene goes.</summary>
    public static BkEvent OnRaceUnload = new();
}
