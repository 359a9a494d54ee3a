using Klavern.Engine;
using Klavern.Genes;
using Klavern.Model;

namespace Klavern.Tests;

/// <summary>A new player with the shipped rules and no screens. What is logged beyond information fails the test unless it was taken.</summary>
public abstract class PlayerTest : IDisposable
{
    private readonly List<string> _log = [];
    private int _version;

    protected PlayerTest()
    {
        GameLoop.Reset();
        EngineLog.Written += Note;
        Logger.RegisterLogger(new EngineLogger());
        GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);
        ConfigurationManager.Use(type =>
            [.. Directory.GetFiles(ContentFolder.File("config"), type + ".*").Select(File.ReadAllText)]);
        Preferences.DeleteAll();
        UpdateScheduler.Reset();
        User.Reset();
        OnlineState.Reset();
        OnlineState.Init();
        ActionHelper.Init();
        BreedingHorses.Init();
        BloodlineHorses.Init();
    }

    public virtual void Dispose()
    {
        EngineLog.Written -= Note;
        BkDateTime.ClockSynchronizer = new DefaultClockSynchronizer();
        OnlineState.Reset();
        GameLoop.Reset();
        Assert.Empty(_log);
        GC.SuppressFinalize(this);
    }

    protected List<string> TakeLog()
    {
        var taken = new List<string>(_log);
        _log.Clear();
        return taken;
    }

    /// <summary>Stops the game's clock there.</summary>
    protected static void SetNow(string time) => BkDateTime.ClockSynchronizer = new StoppedClock(BkDateTime.Parse(time));

    /// <summary>As a reply of the server brings it.</summary>
    protected void Receive(string hunkId, object record) => ServerCache.HandleDataUpdate(new Snapshot
    {
        DataHunks = [new DataHunk { Id = hunkId, Signature = $"{++_version}", Content = KlavernJson.Write(record) }],
    }, notifyImmediately: true);

    private void Note(EngineLogLevel level, string message)
    {
        if (level != EngineLogLevel.Information) _log.Add(message);
    }

    private sealed class StoppedClock(BkDateTime now) : IClockSynchronizer
    {
        public TimeSpan Offset => now - BkDateTime.DeviceNow;
        public void SyncTo(BkDateTime targetTime) { }
    }
}
