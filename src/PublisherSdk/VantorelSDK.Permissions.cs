using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>What the player lets the game do with his device. A computer asks him nothing: everything is granted.</summary>
public sealed partial class VantorelSDK
{
    public const int PermissionGranted = 0;

    /// <summary>Raised with the answers to one request, in its order.</summary>
    public static BkEvent<IReadOnlyList<AndroidPermissionRequestResult>> OnAndroidPermissionCallback = new();

    public static int GetAndroidPermissionStatus(string permission) => PermissionGranted;

    /// <summary>The answers come on a later frame.</summary>
    public static void RequestAndroidPermissions(IEnumerable<string> permissions)
    {
        AndroidPermissionRequestResult[] results = [..
            permissions.Select(permission => new AndroidPermissionRequestResult(permission, GetAndroidPermissionStatus(permission)))];
        MainThread.Post(() => OnAndroidPermissionCallback.Raise(results));
    }
}

public sealed record AndroidPermissionRequestResult(string Permission, int Status);
