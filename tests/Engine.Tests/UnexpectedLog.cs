using System.Collections.Concurrent;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>Warnings and errors since the last question, from whichever thread.</summary>
internal sealed class UnexpectedLog : IDisposable
{
    private readonly ConcurrentQueue<string> _entries = new();

    public UnexpectedLog() => EngineLog.Written += Note;

    public void Dispose() => EngineLog.Written -= Note;

    /// <summary>What was taken counts as expected.</summary>
    public List<string> Take()
    {
        var taken = new List<string>();
        while (_entries.TryDequeue(out string? entry)) taken.Add(entry);
        return taken;
    }

    /// <summary>Fails with the entries in full.</summary>
    public void AssertEmpty()
    {
        if (Take() is { Count: > 0 } entries) Assert.Fail("Unexpected in the log:\n" + string.Join('\n', entries));
    }

    private void Note(EngineLogLevel level, string message)
    {
        if (level != EngineLogLevel.Information) _entries.Enqueue(message);
    }
}
