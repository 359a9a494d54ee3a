namespace Klavern.Engine;

/// <summary>Collects logged errors and missing texts during a run; a step that leaves one behind has failed.</summary>
internal sealed class PilotLog
{
    private readonly List<string> _problems = [];
    private readonly List<string> _expected = [], _allowed = [];

    public void Begin() => EngineLog.Written += Listen;
    public void End() => EngineLog.Written -= Listen;

    /// <summary>The next error that contains the text is part of the script.</summary>
    public void Expect(string text) => _expected.Add(text);

    /// <summary>Makes every error with that text part of the script from now on, however many come.</summary>
    public void Allow(string text) => _allowed.Add(text);

    public bool IsAwaiting => _expected.Count > 0;

    /// <summary>The first problem since the last call; null when there is none.</summary>
    public string? TakeProblem()
    {
        lock (_problems)
        {
            string? first = _problems.FirstOrDefault();
            _problems.Clear();
            return first;
        }
    }

    private void Listen(EngineLogLevel level, string message)
    {
        bool isMissingText = message.Contains(TextSource.MissingText, StringComparison.Ordinal);
        if (level < EngineLogLevel.Error && !isMissingText) return;
        lock (_problems)
        {
            if (_expected.FindIndex(text => message.Contains(text, StringComparison.Ordinal)) is >= 0 and var i) _expected.RemoveAt(i);
            else if (!_allowed.Exists(text => message.Contains(text, StringComparison.Ordinal)))
                _problems.Add((isMissingText ? "missing text: " : "logged error: ") + message);
        }
    }
}
