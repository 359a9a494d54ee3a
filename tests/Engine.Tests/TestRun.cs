using Klavern.Engine;

[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Klavern.Tests;

/// <summary>A fresh headless world for each test, stepped by hand; unexpected log entries fail it.</summary>
public abstract class EngineTest : IDisposable
{
    protected const double FrameTime = 1 / 60.0;
    private readonly List<string> _log = [];

    protected EngineTest()
    {
        GameLoop.Reset();
        EngineLog.Written += Note;
    }

    public void Dispose()
    {
        EngineLog.Written -= Note;
        GameLoop.Reset();
        Assert.Empty(_log);
        GC.SuppressFinalize(this);
    }

    protected static void Frames(int count, double seconds = FrameTime)
    {
        for (int i = 0; i < count; i++) GameLoop.Frame(seconds);
    }

    /// <summary>Entries since the last call, which count as expected.</summary>
    protected List<string> TakeLog()
    {
        var taken = new List<string>(_log);
        _log.Clear();
        return taken;
    }

    private void Note(EngineLogLevel level, string message)
    {
        if (level != EngineLogLevel.Information) _log.Add(message);
    }
}
