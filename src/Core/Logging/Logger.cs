/*
 * Passes messages from static calls to the one back end held in _logger. RegisterLogger must run
 * before anything can be logged; callers build their message text either way.
 */
namespace Klavern;

/// <summary>The logging front of all code. Messages sent before a back end is registered are dropped.</summary>
public static class Logger
{
    private static ILogger? _logger;

    /// <summary>
    /// A later registration replaces the earlier one, so only one back end receives messages at a
    /// time.
    /// </summary>
    public static void RegisterLogger(ILogger logger) => _logger = logger;

    public static void Debug(string message) => _logger?.Debug(message);

    public static void Info(string message) => Info(message, "cyan");

    public static void Info(string message, string textColor) => _logger?.Info(message, textColor);

    public static void Warning(string message) => _logger?.Warning(message);

    public static void Error(string message) => _logger?.Error(message);

    public static void ErrorIfNull<T>(T? value, string message) where T : class
    {
        // The null check is made here and reported through Error; the back end's own ErrorIfNull
        // is not called.
        if (value is null) Error(message);
    }

    public static void Exception(Exception e, string message) => _logger?.Exception(e, message);

    public static void HandledException(Exception e, string message) => _logger?.HandledException(e, message);
}
