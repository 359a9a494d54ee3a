namespace Klavern.Engine;

public enum EngineLogLevel { Information, Warning, Error, Exception }

/// <summary>The engine's own log: console, file and whoever listens (a test run fails on entries it does not expect).</summary>
public static class EngineLog
{
    private const long LargestSize = 1 << 20;

    private static readonly Lock FileLock = new();
    private static StreamWriter? _file;

    public static event Action<EngineLogLevel, string>? Written;

    /// <summary>
    /// Opens the log file, once, at the start. It goes on after the last runs, one of which may have ended in a crash; a large one is set aside. A file that
    /// cannot be written is no reason not to play.
    /// </summary>
    public static void OpenFile(string path)
    {
        try
        {
            if (Path.GetDirectoryName(path) is { Length: > 0 } folder) Directory.CreateDirectory(folder);
            if (new FileInfo(path) is { Exists: true, Length: > LargestSize }) File.Move(path, path + ".old", overwrite: true);
            lock (FileLock)
            {
                _file = new StreamWriter(path, append: true) { AutoFlush = true };
                WriteTo(_file, FormattableString.Invariant($"--- {DateTime.UtcNow:u}"));
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Warning("There is no log of this run: " + e.Message);
        }
    }

    /// <summary>
    /// Lets the log have whatever ends the process, on any thread, and the failures of tasks that nobody waits for. The first thing at the start: a crash
    /// before the log is open gets a file of its own, since the log may be that of a game that is running.
    /// </summary>
    public static void WatchForCrashes()
    {
        TaskScheduler.UnobservedTaskException += static (_, e) => Warning($"A task has failed: {e.Exception}");
        AppDomain.CurrentDomain.UnhandledException += (_, e) =>
        {
            if (_file == null) OpenFile(DataFolder.PathOf("crash.txt"));
            Exception((Exception)e.ExceptionObject, "the game ends");
        };
    }

    /// <summary>The last thing before an orderly end: a failure that nobody waited for is only known when its task is collected.</summary>
    public static void AddLastFailures()
    {
        GC.Collect();
        GC.WaitForPendingFinalizers();
    }

    public static void Information(string message) => Write(EngineLogLevel.Information, message);
    public static void Warning(string message) => Write(EngineLogLevel.Warning, message);
    public static void Error(string message) => Write(EngineLogLevel.Error, message);
    public static void Exception(Exception exception, string context = "") =>
        Write(EngineLogLevel.Exception, context.Length == 0 ? exception.ToString() : $"{context}: {exception}");

    private static void Write(EngineLogLevel level, string message)
    {
        string line = FormattableString.Invariant($"{DateTime.UtcNow:HH:mm:ss.fff} {level}: {message}");
        lock (FileLock)
        {
            if (level != EngineLogLevel.Information) WriteTo(Console.Error, line);
            WriteTo(_file, line);
        }
        Written?.Invoke(level, message);
    }

    /// <summary>A full disk or a closed terminal must not end the game.</summary>
    private static void WriteTo(TextWriter? log, string line)
    {
        try { log?.WriteLine(line); }
        catch (IOException) { }
    }
}
