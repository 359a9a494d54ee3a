using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The session: a running game opens the next one when its day is over.</summary>
public static partial class Game
{
    /// <summary>So long at most a new session counts as on its way: an answer that cannot be read would hold up the next season for good.</summary>
    private const double LongestRenewal = 120;

    /// <summary>The server's clock may be a little behind, and before its own midnight it has no new gift.</summary>
    private static readonly TimeSpan MidnightMargin = TimeSpan.FromSeconds(2);

    /// <summary>The first instant after the session's day; null before the first session.</summary>
    private static BkDateTime? _sessionEnd;

    /// <summary>By the clock of frames: the calendar may be set back.</summary>
    private static double _renewalEnd;

    /// <summary>Whether the next session is on its way, which brings the state of online play, too: until its rules are here.</summary>
    public static bool IsRenewingSession => Clock.UnscaledTime < _renewalEnd;

    /// <summary>
    /// Opens the session. Success comes once the configuration is here, too; failure only when that could not be
    /// fetched, since a failed request always shows its popup. The state waits for the first publication.
    /// </summary>
    public static void InitializeSession(Dictionary<string, string> demographics, Action? onSuccess, Action? onFailure) =>
        Ask<InitializeSessionResponse>(GameActions.InitializeSession, SessionRequest(demographics), Publish.Later,
            reply => FetchRules(reply, onSuccess, onFailure), null, SessionRetries, SetClocks);

    /// <summary>
    /// Opens the next session once the day of this one is over: it brings a gift of its own, and the rules that the server has published since. Nobody
    /// waits for it, so it neither locks the input nor shows a failure; then the next call tries again.
    /// </summary>
    public static void RenewSessionAfterItsDay(Action onSuccess, Action onFailure)
    {
        // A clock that was set back is in another day, too.
        if (IsRenewingSession || _sessionEnd is not { } end || BkDateTime.Now < end + MidnightMargin && BkDateTime.Now >= end.SubtractDays(1)) return;
        _renewalEnd = Clock.UnscaledTime + LongestRenewal;
        Service.CallSilently<InitializeSessionResponse>(GameActions.InitializeSession, Complete(SessionRequest([])), reply =>
        {
            SetClocks(reply);
            TakeOver(reply, Publish.Later);
            FetchRules(reply, () =>
            {
                _renewalEnd = 0;
                OfferManager.ReadConfiguration();
                PublishState();
                onSuccess();
            }, () =>
            {
                // The server does not repeat its news, such as a season's end or the day's gift.
                PublishState();
                KeepTheOldOne();
            });
        }, KeepTheOldOne);

        void KeepTheOldOne()
        {
            (_sessionEnd, _renewalEnd) = (end, 0);
            Logger.Info("The session could not be renewed.");
            onFailure();
        }
    }

    private static InitializeSessionRequest SessionRequest(Dictionary<string, string> demographics) => new()
    {
        DemographicUpdates = demographics,
        DataHunkIds = ServerCache.CachedHunkIds,
        Version = Uri.EscapeDataString(CurrentBundleVersion.Version),
        JoinedMilliseconds = BkDateTime.DeviceNow.UnixTimeMillis,
    };

    private static void FetchRules(InitializeSessionResponse reply, Action? onSuccess, Action? onFailure)
    {
        UpdateScheduler.Publish();
        InitializeBroadcaster.Broadcast("loadingGameData");
        ConfigurationManager.Refresh(new Uri(reply.ConfigDataRoot), reply.ConfigurationSpecifications, () =>
        {
            Logger.Info("Configuration refresh complete");
            onSuccess?.Invoke();
        }, onFailure);
    }

    /// <summary>Sets the clocks by which season and action points are counted. Before the state is read.</summary>
    private static void SetClocks(InitializeSessionResponse reply)
    {
        if (BkUtils.IsDebugBuild() && !string.IsNullOrEmpty(reply.DebugErrorMessage))
            BkNativeUtils.Email("CONFIGURATION EVALUATION RESULT", reply.DebugErrorMessage);
        BkDateTime.ClockSynchronizer.SyncTo(reply.AuthoritativeTime);
        TimeKeeper.PeriodDuration = reply.SeasonPeriodConfig.OnlinePeriodDuration;
        _sessionEnd = TimeKeeper.EndOfDay();
    }
}
