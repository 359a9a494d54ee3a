/*
 * Starts the tracking and reports what belongs to the session: tutorial steps, returns to the
 * front end, chosen screens and popups, the first sign-in. BeginTracking should run once, since a
 * second call would subscribe the handlers again and double their reports. The helpers at the end
 * serve the whole partial class: Attributes puts the player's statistics first, Send passes the
 * map to the SDK, and Report contains exceptions. Tutorial progress goes to both the SDK and
 * StandardEvents.
 */
using System.Runtime.CompilerServices;
using Klavern.Engine;
using Klavern.PublisherSdk;
using static Klavern.AnalyticsCollector;
using Known = Klavern.PublisherSdk.PlayerProperties.KnownProperties;

namespace Klavern;

/// <summary>
/// Sends the game's analytics events to the publisher; here, the session's own events. Whoever has just seen something happen calls its report. No
/// report throws: most run between a reply and the screen that waits for it.
/// </summary>
public static partial class AnalyticsReporter
{
    private const string LastFrontEndLoad = "LastFrontEndLoad", HasConnected = "HasConnected";
    private static readonly TimeSpan BetweenFrontEndReports = TimeSpan.FromHours(12);

    /// <summary>
    /// Held in memory only, so it is false at every start and the first visit of a run is reported
    /// whatever time is stored.
    /// </summary>
    private static bool _hasReportedFrontEnd;

    private static VantorelSDK Sdk => VantorelSDK.Instance;

    public static void BeginTracking()
    {
        Initialize();
        Report(() => StandardEvents.Send("game_start"));
        UIManager.OnScreenLoad += ReportScreenChange;
        PopupLoader.OnPopupLoad += ReportPopupLoad;
        Game.OnAdvanceMonth += ReportAdvanceMonth;
    }

    public static void TrackFirstInteraction() => Report(() =>
    {
        StandardEvents.Send("first_interaction");
        StandardEvents.Send("tutorial_start", new { tutorial_id = User.Game.TutorialVersion });
        Logger.Debug($"AnalyticsReporter [TUTORIAL {User.Game.TutorialVersion}] TutorialStart");
    });

    /// <param name="stepNumber">From 0.</param>
    public static void ReportTutorialStepCompleted(string stepName, int stepNumber) => Report(() =>
    {
        int version = TutorialManager.Version == TutorialVersion.V3 ? 3 : 2;
        Logger.Debug($"AnalyticsReporter [TUTORIAL {version}] Completed Step {stepNumber + 1}: {stepName}");
        // Counted from 1 here. TutorialStepReporter passes -1 for a name that is not in its list,
        // which arrives as 0.
        StandardEvents.Send("tutorial_step", new { step_index = stepNumber + 1, tutorial_id = User.Game.TutorialVersion, stepName });
        Sdk.TrackFtueStep(stepName, stepNumber + 1, version, isCrmEvent: true);
        // Completion goes by the step's exact name, not by its place in the list; other steps end
        // here.
        if (stepName != (version == 3 ? TutorialSteps.V3.CompletedTutorial : "CompleteTutorial")) return;
        StandardEvents.Send("tutorial_complete", new { tutorial_id = User.Game.TutorialVersion });
        Sdk.TrackFtueCompleted(isCrmEvent: true);
    });

    /// <summary>Reports that the player has come home, at the first time of a run and then every twelve hours.</summary>
    public static void ReportFrontEndLoadAsNeeded() => Report(() =>
    {
        if (!TutorialManager.IsMyTutorialDone()) return;
        // The flag is tested first, so the stored time is parsed only after this run has written
        // it. Duration drops the sign, so a clock set back by more than twelve hours also lets a
        // report through. After a report at 08:00, 20:00 is still too early and 20:01 is not.
        if (_hasReportedFrontEnd && (BkDateTime.Now - BkDateTime.Parse(Preferences.GetText(LastFrontEndLoad))).Duration() <= BetweenFrontEndReports) return;
        // Stored before sending, so an event that fails is not tried again until the interval has
        // passed or the game restarts.
        Preferences.SetText(LastFrontEndLoad, BkDateTime.Now.ToString());
        _hasReportedFrontEnd = true;
        Send("front.end.loaded", Attributes());
    });

    public static void ReportScreenChange(Screens newScreen, Screens prevScreen)
    {
        // Loads of other screens are dropped here, although the handler hears of them too.
        if (newScreen is Screens.Screen_PreRaceOdds or Screens.Screen_PostRaceHorseInfo) ReportView(newScreen, prevScreen);
    }

    public static void ReportPopupLoad(Popups newPopup, Screens screen)
    {
        if (newPopup == Popups.PopupInAppPurchases) ReportView(newPopup, screen);
    }

    /// <summary>Reports the first sign-in with a social network, once an installation.</summary>
    public static void ReportConnectToService(ConnectedNetworks service) => Report(() =>
    {
        // One key serves all networks: after a first sign-in with one, a later sign-in with
        // another is not reported.
        if (Preferences.Has(HasConnected)) return;
        var facebook = BkFacebookManager.Instance;
        // Null without a Facebook login, which turns age and gender below into empty texts; the
        // mail address then comes from Google.
        var profile = facebook.IsLoggedIn ? facebook.Graph : null;
        Sdk.TrackConnect(service, "", "", isCrmEvent: true);
        VantorelSDK.SetPlayerKnownProperties(new Dictionary<Known, string?>
        {
            [Known.GoogleplayId] = BkGoogleSignInManager.GoogleID,
            [Known.FacebookId] = facebook.IsLoggedIn ? BkFacebookManager.CachedFacebookId : "",
            [Known.FirstName] = facebook.IsLoggedIn ? profile?.FirstName : "",
            [Known.LastName] = facebook.IsLoggedIn ? profile?.LastName : "",
            [Known.Email] = facebook.IsLoggedIn ? profile?.Email ?? "" : BkGoogleSignInManager.GoogleEmail,
            [Known.Age] = profile?.MinAge?.ToDigits() ?? "",
            [Known.Gender] = profile?.Gender ?? "",
            [Known.LanguageCode] = BkLoc.CurLanguage.ToString(),
        });
        // Written after the SDK calls, so if one of them throws, the next sign-in is reported
        // instead.
        Preferences.SetText(HasConnected, service.ToString());
        Preferences.Save();
    });

    /// <summary>
    /// Builds its map directly, without the player's statistics. Datum lowers the message's text.
    /// </summary>
    public static void ReportBlockUser(string textOfMessage) =>
        Report(() => Send("online.behavior", new Data("") { { "action", "block" }, { "chat_text", textOfMessage } }));

    internal static void ReportTutorialMismatch(Data steps) => Report(() => StandardEvents.Send("Mismatched Tutorial Progression", steps.GetValue()));

    /// <summary>
    /// Takes any Enum so that screens and popups share it; Screen_PreRaceOdds becomes
    /// "screen_preraceodds".
    /// </summary>
    private static void ReportView(Enum next, Screens previous) =>
        Report(() => Sdk.TrackScreenChange(next.ToString().ToLowerInvariant(), previous.ToString().ToLowerInvariant()));

    /// <summary>An event's attributes. Nearly every event begins with the player's statistics.</summary>
    private static Data Attributes(params Datum?[] others) => new("", [PlayerStatistics(), .. others]);

    private static void Send(string eventName, Data attributes, EconomyDelta? delta = null) =>
        Sdk.TrackCustomEvent(eventName, attributes.GetValue(), delta, isCrmEvent: true);

    /// <summary>
    /// The compiler fills in the calling method's name, so a failure in ReportRace is logged as
    /// "ReportRace failed". The action runs at once, and what it did before throwing stays done.
    /// </summary>
    private static void Report(Action report, [CallerMemberName] string name = "")
    {
        try { report(); }
        catch (Exception e) { EngineLog.Exception(e, name + " failed"); }
    }
}
