namespace Klavern.Tests;

/// <summary>Collects what is logged while it lives. Tests of one run share the log, so they run one after another.</summary>
internal sealed class RecordedLog : ILogger, IDisposable
{
    public List<string> Lines { get; } = [];

    public RecordedLog() => Logger.RegisterLogger(this);

    public void Dispose() => Logger.RegisterLogger(new RecordedLog(false));

    private RecordedLog(bool _) { }

    public void Debug(string message) => Lines.Add("debug: " + message);
    public void Info(string message, string textColor) => Lines.Add($"info in {textColor}: {message}");
    public void Warning(string message) => Lines.Add("warning: " + message);
    public void Error(string message) => Lines.Add("error: " + message);
    public void ErrorIfNull<T>(T? value, string message) where T : class => throw new NotSupportedException();
    public void Exception(Exception e, string message) => Lines.Add("exception: " + message + e.Message);
    public void HandledException(Exception e, string message) => Lines.Add("handled: " + message + e.Message);
}
