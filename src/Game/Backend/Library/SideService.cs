using Klavern.Engine;

namespace Klavern;

/// <summary>A service beside the game's own on the same signed API. Nothing is tried twice, and a caller hears only that it failed.</summary>
internal sealed class SideService(string name, string logTag)
{
    private readonly EngineLogger _log = new(logTag);

    /// <param name="attempt">What the log says could not be done; the action's name unless given.</param>
    public void Call<T>(string action, object request, Action<T>? success, Action? error, string? attempt = null) where T : class =>
        WebService.Call(name, action, request, Guid.NewGuid().ToString("N"), success, (errorType, _) =>
        {
            _log.Error($"Could not {attempt ?? action}: {errorType}");
            error?.Invoke();
        }, retries: 0);
}
