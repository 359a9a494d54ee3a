using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>The SDK's own log, from any thread: errors always, the rest in sandbox mode only.</summary>
public static class VtLogger
{
    public static void Log(string message)
    {
        if (VantorelSDK.IsSandbox) Write(message);
    }

    public static void LogWarning(string message) => Log(message);
    public static void LogError(string message) => Write(message);

    private static void Write(string message)
    {
        if (message.Length > 0) EngineLog.Information(FormattableString.Invariant($"[{Clock.UnscaledTime:0.###}] {message}"));
    }
}
