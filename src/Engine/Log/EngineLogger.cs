namespace Klavern.Engine;

/// <summary>
/// Writes the game's warnings and errors to the engine log, and for developers all that it says. Each class that wants its messages tagged holds one.
/// </summary>
public sealed class EngineLogger(string? tag = null) : ILogger
{
    private readonly string _prefix = tag == null ? "" : $"[{tag}] ";

    /// <summary>The last error with type and stack of its exception; a support mail carries it.</summary>
    public string LastError { get; private set; } = "";

    public void Debug(string message) => Info(message);

    public void Info(string message, string textColor = "cyan")
    {
        if (BkUtils.IsDebugBuild()) EngineLog.Information(_prefix + message);
    }

    public void Warning(string message) => EngineLog.Warning(_prefix + message);

    public void Error(string message)
    {
        LastError = _prefix + message;
        EngineLog.Error(LastError);
    }

    public void ErrorIfNull<T>(T? value, string message) where T : class
    {
        if (value == null) Error(message);
    }

    // The exception tells enough: what the caller says besides is not written.
    public void Exception(Exception e, string message = "")
    {
        Error(e.Message);
        EngineLog.Exception(e);
        AppendDetails(e);
    }

    public void HandledException(Exception e, string message = "")
    {
        Error(e.Message);
        AppendDetails(e);
    }

    private void AppendDetails(Exception e) => LastError += $"\n{e.GetType().Name}\n{e.StackTrace}";
}
