namespace Klavern.Engine;

public enum EngineLogLevel { Information, Warning, Error, Exception }

/// <summary>The engine's own log: console, file and whoever listens (a test run fails on entries it does not expect).</summary>
public static class EngineLog
{
    private static readonly Lock FileLock = new();
    private static StreamWriter? _file;

    public static event Action<EngineLogLevel, string>? Written;

    /// <summary>Opens the log file anew; the text of the last run goes.</summary>
    public static void OpenFile(string path)
    {
        lock (FileLock)
        {
            _file?.Dispose();
            _file = new StreamWriter(path, append: false) { AutoFlush = true };
        }
    }

    public static void Information(string message) => Write(EngineLogLevel.Information, message);
    public static void Warning(string message) => Write(EngineLogLevel.Warning, message);
    public static void Error(string message) => Write(EngineLogLevel.Error, message);
    public static void Exception(Exception exception, string context = "") =>
        Write(EngineLogLevel.Exception, context.Length == 0 ? exception.ToString() : $"{context}: {exception}");

    private static void Write(EngineLogLevel level, string message)
    {
        string line = $"{DateTime.UtcNow:HH:mm:ss.fff} {level}: {message}";
        lock (FileLock)
        {
            if (level != EngineLogLevel.Information) Console.Error.WriteLine(line);
            _file?.WriteLine(line);
        }
        Written?.Invoke(level, message);
    }
}
