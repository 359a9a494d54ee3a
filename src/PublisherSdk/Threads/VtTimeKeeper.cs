using System.Globalization;
using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>
/// Turns the device's time into that of the publisher's servers. The difference is asked for once a start and kept, so
/// that later starts know one at once. Times are milliseconds since 1970.
/// </summary>
public sealed class VtTimeKeeper : Component
{
    private const double SecondsBetweenLooks = 2;

    private static double _epochTimeDiff = double.NaN;

    public static double LocalEpochTime => (Clock.UtcNow() - DateTime.UnixEpoch).TotalMilliseconds;
    public static long LocalEpochTimeInt64 => Whole(LocalEpochTime);

    /// <summary>Server time minus device time; not a number until one is known.</summary>
    public static double LocalToServerEpochTimeDiff
    {
        get
        {
            if (double.IsNaN(_epochTimeDiff)
                && double.TryParse(Preferences.GetText(VtSystemNames.PlayerPrefs_EpochDiff), CultureInfo.InvariantCulture, out double stored))
                _epochTimeDiff = stored;
            return _epochTimeDiff;
        }
    }

    public static bool ServerTimeReady => !double.IsNaN(LocalToServerEpochTimeDiff);
    public static double ServerEpochTime => LocalEpochTime + LocalToServerEpochTimeDiff;

    /// <summary>Only for when <see cref="ServerTimeReady"/>.</summary>
    public static long ServerEpochTimeInt64 => Whole(ServerEpochTime);

    /// <summary>Not a number while no difference is known.</summary>
    public static double LocalTimeToServerTime(double time) => time + LocalToServerEpochTimeDiff;

    /// <summary>The same time while no difference is known.</summary>
    public static long LocalTimeToServerTimeInt64(long time) => ServerTimeReady ? time + Whole(LocalToServerEpochTimeDiff) : time;

    /// <summary>After a long pause the device's clock may have been set: forgets the difference and asks anew.</summary>
    public static void ResetSync()
    {
        Forget();
        Preferences.Delete(VtSystemNames.PlayerPrefs_EpochDiff);
        if (VantorelSDK.Instance.Node.GetComponent<VtTimeKeeper>() is { } keeper) keeper.StartRoutine(GetServerTime());
    }

    internal static void Forget() => _epochTimeDiff = double.NaN;

    protected override void OnFirstFrame() => StartRoutine(GetServerTime());

    private static IEnumerator<Wait?> GetServerTime()
    {
        if (VantorelSDK.Instance.AppConfig == null) yield return Wait.Until(() => VantorelSDK.Instance.AppConfig != null);
        while (!Reachability.IsReachable) yield return Wait.Seconds(SecondsBetweenLooks);
        if (VantorelSDK.Instance.AppConfig is not { } config || !Uri.TryCreate(config.ServerTimeEndpoint, UriKind.Absolute, out var address)) yield break;

        var request = new HttpRequest(HttpMethod.Get, address) { Timeout = TimeSpan.FromSeconds(config.RequestTimeoutSeconds) }.Send();
        yield return request;
        if (request.ErrorText is { } error) VtLogger.LogWarning("VtTimeKeeper was unable to retrieve UTC time: " + error);
        else if (request.Response!.IsSuccess) Take(request.Response.Text);
    }

    private static void Take(string text)
    {
        if (!double.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out double serverTime) || !double.IsFinite(serverTime)) return;
        _epochTimeDiff = serverTime - LocalEpochTime;
        Preferences.SetText(VtSystemNames.PlayerPrefs_EpochDiff, _epochTimeDiff.ToString(CultureInfo.InvariantCulture));
        VtLogger.Log("[Vt-SDK] Got server epoch time: " + text);
    }

    private static long Whole(double time) => (long)Math.Round(time, MidpointRounding.ToEven);
}
