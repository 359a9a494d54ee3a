using Klavern.Engine;
using Klavern.Genes;
using Klavern.Model;

namespace Klavern.Tests;

/// <summary>
/// Base of the model's tests: a new player with the shipped rules and no screens. What is logged beyond information fails the test unless it was
/// taken.
/// </summary>
public abstract class PlayerTest : IDisposable
{
    private readonly UnexpectedLog _log;
    private int _version;

    protected PlayerTest()
    {
        NewProcess.Begin();
        _log = new UnexpectedLog();
        GenomeDefinition.RegisterGenomeDefinition(HorseGenes.RegisteredGeneDefinitionType, HorseGenes.HorseGenomeDefinition);
        ConfigurationManager.Use(type =>
            [.. Directory.GetFiles(ContentFolder.File("config"), type + ".*").Select(File.ReadAllText)]);
        OnlineState.Init();
        ActionHelper.Init();
        BreedingHorses.Init();
        BloodlineHorses.Init();
    }

    public virtual void Dispose()
    {
        _log.Dispose();
        GameLoop.Reset();
        _log.AssertEmpty();
        GC.SuppressFinalize(this);
    }

    protected List<string> TakeLog() => _log.Take();

    /// <summary>Stops the game's clock there.</summary>
    protected static void SetNow(string time) => BkDateTime.ClockSynchronizer = new StoppedClock(BkDateTime.Parse(time));

    /// <summary>As a reply of the server brings it.</summary>
    protected void Receive(string hunkId, object record) => ServerCache.HandleDataUpdate(new Snapshot
    {
        DataHunks = [new DataHunk { Id = hunkId, Signature = $"{++_version}", Content = KlavernJson.Write(record) }],
    }, notifyImmediately: true);

    protected static void Pass(double seconds)
    {
        for (double passed = 0; passed < seconds; passed += 0.05) GameLoop.Frame(0.05);
    }

    protected static Model.Horse HorseRecord(string id, string status = "racing", int age = 30) =>
        Documents.Read<Model.Horse>("Horse") with { ID = id, RacingStatus = status, CurrentAgeMonths = age };

    private sealed class StoppedClock(BkDateTime now) : IClockSynchronizer
    {
        public TimeSpan Offset => now - BkDateTime.DeviceNow;
        public void SyncTo(BkDateTime targetTime) { }
    }
}
