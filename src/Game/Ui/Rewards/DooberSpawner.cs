/*
 * Turns an amount into a number of icons and launches them one after another. SpawnDoobers first
 * puts the last burst away, then adds icons to the pool only as far as this burst needs them, and
 * reuses them later.
 */
using Klavern.Engine;
using static Klavern.DooberManager;

namespace Klavern;

/// <summary>One burst of reward icons, from a pool: the larger the reward, the more of them.</summary>
public sealed class DooberSpawner : UIComponentBase
{
    private const int PoolSize = 25;
    private const double SecondsBetweenIcons = 0.1;

    private static readonly EngineLogger Log = new("DooberSpawner");

    public Template DooberTemplate = null!;

    private readonly List<Doober> _doobers = [];

    public void SpawnDoobers(DOOBER_TYPE type, int amountOfResourceEarned)
    {
        // A smaller burst would otherwise leave surplus icons of the last one flying.
        PutAway();
        int count = CountFor(type, amountOfResourceEarned);
        while (_doobers.Count < count) _doobers.Add(DooberTemplate.Instantiate<Doober>(Node));
        // The delays grow by 0.1 seconds, so the last of 25 starts after 2.4.
        for (int i = 0; i < count; i++) _doobers[i].Spawn(type, i * SecondsBetweenIcons);
    }

    public void PutAway()
    {
        foreach (var doober in _doobers) doober.Reset();
    }

    internal static int CountFor(DOOBER_TYPE type, int amount)
    {
        if (!Enum.IsDefined(type)) Log.Error($"Unknown doober type of type `{(int)type}`.   Defaulting.");
        var (small, medium, large, max) = type switch
        {
            DOOBER_TYPE.CASH => (100, 1000, 10_000, 100_000),
            DOOBER_TYPE.ACTIONS => (1, 5, 15, 30),
            DOOBER_TYPE.VS => (10, 100, 500, 900),
            _ => (5, 10, 25, 100),
        };
        // Each bound belongs to the step above it: 99 cash gives 1 icon, 100 gives 3, 100,000
        // gives 25. Zero still gives 1.
        return amount < small ? 1 : amount < medium ? 3 : amount < large ? 6 : amount < max ? 15 : PoolSize;
    }
}
