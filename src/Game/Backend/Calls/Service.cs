namespace Klavern;

/// <summary>
/// Sends the game's actions: behind the waiting overlay, or silently. A failure that the caller does not deal with
/// opens a popup with what can be done about it.
/// </summary>
internal static class Service
{
    public static RequestFailure? LastFailure { get; private set; }

    public static void Call<T>(string action, object request, Action<T>? success, Action? failure = null, int retries = 0) where T : class =>
        Send(new ServiceCall<T>(action, request, success), Filter(failure), retries);

    /// <param name="filter">Gets type and message of the error and tells whether it dealt with it.</param>
    public static void Call<T>(string action, object request, Action<T>? success, Func<string?, string?, bool>? filter, int retries = 0) where T : class =>
        Send(new ServiceCall<T>(action, request, success), filter, retries);

    /// <summary>
    /// Sends an action without the waiting overlay. Without a failure handler an error opens the popup; trying again then waits behind the overlay.
    /// </summary>
    public static void CallSilently<T>(string action, object request, Action<T>? success, Action? failure = null) where T : class
    {
        var call = new ServiceCall<T>(action, request, success);
        call.Send(success, (type, message) => Fail(call, Filter(failure), type, message), retries: 0);
    }

    private static void Send<T>(ServiceCall<T> call, Func<string?, string?, bool>? filter, int retries) where T : class
    {
        UIManager.Instance.SetNetworkInputLock(true, call.Action, false);
        call.Send(reply =>
        {
            UIManager.Instance.SetNetworkInputLock(false);
            call.Success?.Invoke(reply);
        }, (type, message) =>
        {
            UIManager.Instance.SetNetworkInputLock(false);
            Fail(call, filter, type, message);
        }, retries);
    }

    private static void Fail<T>(ServiceCall<T> call, Func<string?, string?, bool>? filter, string? type, string? message) where T : class
    {
        var failure = LastFailure = new RequestFailure(type, message, () => Send(call, filter, retries: 0));
        if (filter?.Invoke(type, message) != true) failure.ShowPopup();
    }

    private static Func<string?, string?, bool>? Filter(Action? failure) => failure == null ? null : (_, _) =>
    {
        failure();
        return true;
    };
}
