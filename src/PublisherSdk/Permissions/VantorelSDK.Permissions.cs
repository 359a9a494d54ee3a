/*
 * Answers the game's questions about permissions from the stored answers, and asks the player
 * through dialogs where an answer is open. A request runs as a routine that shows one dialog after
 * another, stores each answer, and at the end raises a single event with the results for the whole
 * request.
 */
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>What the player lets the game do with his device.</summary>
public sealed partial class VantorelSDK
{
    /// <summary>Raised with the answers to one request, in its order.</summary>
    public static BkEvent<IReadOnlyList<AndroidPermissionRequestResult>> OnAndroidPermissionCallback = new();

    /// <summary>
    /// Never shares the last arm with NotAsked. That the player refused for good shows only in
    /// NeverAskAgain of a request's result.
    /// </summary>
    public static AndroidPermissionStatusResponse GetAndroidPermissionStatus(string permission) => PermissionAnswers.Of(permission) switch
    {
        PermissionAnswer.Allow => AndroidPermissionStatusResponse.PERMISSION_RESPONSE_GRANTED,
        PermissionAnswer.Deny => AndroidPermissionStatusResponse.PERMISSION_RESPONSE_PROVIDE_RATIONALE,
        _ => AndroidPermissionStatusResponse.PERMISSION_RESPONSE_CAN_REQUEST,
    };

    /// <summary>The player said no, but may be asked again: the game should say why it asks.</summary>
    public static bool GetAndroidShouldShowPermissionRationale(string permission) => PermissionAnswers.Of(permission) == PermissionAnswer.Deny;

    /// <summary>Asks for each that is neither granted nor refused for good. The answers come on a later frame.</summary>
    public static void RequestAndroidPermissions(params IEnumerable<string> permissions) => Instance.StartRoutine(AskFor([.. permissions]));

    public static void GotoAndroidAppSettings() => SystemLayer.Open<AppSettingsView>("Prefabs/Publisher/AppSettings");

    private static IEnumerator<Wait?> AskFor(string[] permissions)
    {
        // Waits a frame even if there is nothing to ask, so the event never comes inside the call
        // that made the request.
        yield return null;
        // The filter runs lazily, just before each dialog, and so sees answers given earlier in
        // the same request: a permission listed twice and allowed the first time is not asked for
        // again.
        foreach (string permission in permissions.Where(permission => PermissionAnswers.Of(permission) is PermissionAnswer.NotAsked or PermissionAnswer.Deny))
        {
            PermissionAnswer? answer = null;
            NativeUtils.ShowNativeAlert(new DialogConfig(
                TextSource.Get("sdk_permission_title"), TextSource.Get("sdk_permission_body").Replace("{what}", AndroidPermissions.InWords(permission)),
                TextSource.Get("sdk_permission_allow"), () => answer = PermissionAnswer.Allow,
                TextSource.Get("sdk_permission_deny"), () => answer = PermissionAnswer.Deny,
                TextSource.Get("sdk_permission_never"), () => answer = PermissionAnswer.Never));
            // Holds the routine until a button has set the answer, so the dialogs of one request
            // do not overlap.
            yield return Wait.Until(() => answer != null);
            PermissionAnswers.Set(permission, answer!.Value);
        }
        // Covers the permissions that were skipped too, read back from the store, so the results
        // match the request in length and order.
        var results = Array.ConvertAll(permissions, ResultOf);
        VtLogger.LogWarning("VantorelSDK, AndroidPermissionCallback - Response received from requesting native permissions: "
            + string.Join('|', results.AsEnumerable()));
        OnAndroidPermissionCallback.Raise(results);
    }

    /// <summary>
    /// Deny gives denied with NeverAskAgain false; Never gives denied with true.
    /// </summary>
    private static AndroidPermissionRequestResult ResultOf(string permission) => PermissionAnswers.Of(permission) == PermissionAnswer.Allow
        ? new(permission, NativeAndroidPermissionStatus.PERMISSION_GRANTED, NeverAskAgain: false)
        : new(permission, NativeAndroidPermissionStatus.PERMISSION_DENIED, !GetAndroidShouldShowPermissionRationale(permission));
}
