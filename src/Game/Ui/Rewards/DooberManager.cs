using System.Numerics;
using Klavern.Engine;
using Klavern.Model;
using Klavern.Offers;

namespace Klavern;

/// <summary>
/// Reward icons ("doobers") that burst from a world position and fly to their counter in the HUD. They are for the eye
/// alone and change no balance. Three bursts can fly at once; a fourth cuts the first one short.
/// </summary>
public sealed class DooberManager : BkSingleton<DooberManager>
{
    private const int SpawnerCount = 3;

    public enum DOOBER_TYPE { CASH, HORSESHOES, ACTIONS, VS }

    public Template SpawnerObjectTemplate = null!;

    private readonly List<DooberSpawner> _spawnerList = [];
    private int _activeDooberSpawner;

    protected override void OnCreate()
    {
        Node.GetComponentInParent<UIManager>()?.RegisterDooberManager(Node);
        for (int i = 0; i < SpawnerCount; i++) _spawnerList.Add(SpawnerObjectTemplate.Instantiate<DooberSpawner>(Node));
    }

    /// <summary>Ends all flights: every popup that opens does so, or they would cross its words.</summary>
    public void PutAway()
    {
        foreach (var spawner in _spawnerList) spawner.PutAway();
    }

    public void SpawnDoobers(DOOBER_TYPE type, int amount, Vector3 position)
    {
        var spawner = _spawnerList[_activeDooberSpawner];
        spawner.Node.Position = position;
        spawner.SpawnDoobers(type, amount);
        _activeDooberSpawner = (_activeDooberSpawner + 1) % SpawnerCount;
    }

    /// <summary>Starts a burst for each currency in the bundle.</summary>
    public void SpawnDoobers(VirtualCurrencyBundle bundle, Vector3 position)
    {
        (DOOBER_TYPE, uint)[] amounts =
            [(DOOBER_TYPE.CASH, bundle.Cash), (DOOBER_TYPE.HORSESHOES, bundle.Horseshoes),
                (DOOBER_TYPE.ACTIONS, bundle.Actions), (DOOBER_TYPE.VS, bundle.VersusPoints)];
        foreach (var (type, amount) in amounts)
            if (amount > 0) SpawnDoobers(type, (int)Math.Min(amount, int.MaxValue), position);
    }

    /// <summary>Starts a burst for each currency that an offer brings, without versus points.</summary>
    public void SpawnDoobers(StoreOffer offer, Vector3 position)
    {
        var sum = offer.FilterAwards<VirtualCurrencyBundleAward>().Aggregate(new VirtualCurrencyBundle(), (total, award) => total + award);
        SpawnDoobers(new VirtualCurrencyBundle(sum.Horseshoes, sum.Cash, sum.Actions, 0), position);
    }

    public void SpawnDoobers(Quest quest, Vector3 position)
    {
        foreach (var envelope in quest.Awards)
            if (envelope.Award is VirtualCurrencyBundleAward money) SpawnDoobers(money, position);
    }
}
