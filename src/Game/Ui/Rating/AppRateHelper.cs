/*
 * Keeps in the preferences whether a rating prompt is due and when, and for which version and
 * build, one was last shown. MaybeQueueUpTheAppRatingPopup only sets a flag.
 * PopupLoader.CheckForRatingPrompt reads it later and calls OnAppRatingPopupShown before it opens
 * the popup, which clears the flag and starts the cooldown.
 */
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>When to ask for a rating: after a happy moment of a seasoned player, and once for each version of the game.</summary>
public static class AppRateHelper
{
    public const int APP_RATING_COOLDOWN_HOURS = 24;

    private const int MonthsBeforeAsking = 10;
    private const string QueuedPreference = "QueuedAppRatingAsk", DatePreference = "AppRatingLastAskDate";
    private const string VersionPreference = "LastAppRatingVersion", BuildPreference = "LastAppRatingBuild";

    public static bool IsAppRatingPopupQueued => Preferences.GetInt(QueuedPreference) == 1;

    private static string Version => NativeUtils.GetAppVersion(escape: true);
    private static string Build => NativeUtils.GetAppBuildNumber(escape: true);

    public static void MaybeQueueUpTheAppRatingPopup()
    {
        Log("Thinking about queuing popup...");
        if (!TutorialManager.IsMyTutorialDone() || User.Game.MonthsPlayed < MonthsBeforeAsking) return;
        string lastAsked = Preferences.GetText(DatePreference);
        Log("Last Rating Attempt was " + lastAsked);
        // A date that can't be parsed skips the cooldown. The difference is absolute, so a last
        // date 30 hours in the future doesn't block, while one 5 hours ahead does.
        if (BkDateTime.TryParse(lastAsked, out var date) && Math.Abs((BkDateTime.Now - date).TotalHours) <= APP_RATING_COOLDOWN_HOURS) return;
        // One match is enough to stop here: both version and build must differ from the stored
        // ones.
        if (Version == Preferences.GetText(VersionPreference) || Build == Preferences.GetText(BuildPreference))
        {
            Log("Already have shown the popup on this version");
            return;
        }
        Log("Queuing popup...");
        Preferences.SetInt(QueuedPreference, 1);
        Preferences.Save();
    }

    public static void OnAppRatingPopupShown()
    {
        Preferences.SetInt(QueuedPreference, 0);
        Preferences.SetText(DatePreference, BkDateTime.Now.ToString());
        Preferences.SetText(BuildPreference, Build);
        Preferences.SetText(VersionPreference, Version);
        Preferences.Save();
    }

    private static void Log(string text) => Logger.Info("[APP RATING] " + text);
}
