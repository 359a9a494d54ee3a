using Klavern.Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Klavern.Tests;

/// <summary>Base of the engine's tests: a fresh headless world for each test, stepped by hand; unexpected log entries fail it.</summary>
public abstract class EngineTest : IDisposable
{
    protected const double FrameTime = 1 / 60.0;
    private readonly UnexpectedLog _log;

    protected EngineTest()
    {
        GameLoop.Reset();
        _log = new UnexpectedLog();
    }

    public void Dispose()
    {
        _log.Dispose();
        GameLoop.Reset();
        _log.AssertEmpty();
        GC.SuppressFinalize(this);
    }

    protected static void Frames(int count, double seconds = FrameTime)
    {
        for (int i = 0; i < count; i++) GameLoop.Frame(seconds);
    }

    /// <summary>Entries since the last call, which count as expected.</summary>
    protected List<string> TakeLog() => _log.Take();
}
