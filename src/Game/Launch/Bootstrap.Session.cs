using Klavern.Engine;
using Klavern.Model;

namespace Klavern;

/// <summary>The last part of the start: from the open gate to the first screen of the game.</summary>
public sealed partial class Bootstrap
{
    private const string DeleteUserData = "DeleteUserData";
    private const uint LowestAge = 13;
    private const double SecondsUntilAgeSelect = 2;

    private SimpleProfiler _profiler = null!;

    private void InitializeSession()
    {
        LaunchClock.Mark("everything the session needs");
        AnalyticsReporter.BeginTracking();
        _profiler = new SimpleProfiler("Initialize Session");
        ConfigurationManager.Initialize();
        InitializeBroadcaster.Broadcast("loadingServerCache");
        _profiler.Mark("Local configuration data loaded");
        var environment = RemoteEnvironmentManager.CurrentEnvironment;
        WebService.Initialize(environment.ServerScheme, environment.ServerAddress, environment.BaseServicesUrl);

        if (Preferences.Has(DeleteUserData) && BkUtils.IsDebugBuild())
            Game.DeleteUserData(() =>
            {
                Preferences.Delete(DeleteUserData);
                OpenSession();
            });
        else OpenSession();
    }

    private void OpenSession()
    {
        var demographics = new Dictionary<string, string> { [DemographicKeys.Language] = BkLoc.CurLanguage.ToString() };
        if (BkFacebookManager.Instance.Graph?.MinAge is { } age) demographics[DemographicKeys.MinimumAge] = age.ToDigits();
        Game.InitializeSession(demographics, StartGame, OfferToTryAgain);
    }

    /// <summary>The configuration could not be fetched: what has arrived stays, so the next try asks for the rest.</summary>
    private void OfferToTryAgain() =>
        PopupLoader.LoadServerFailurePopup("TRYAGAINMESSAGE", [new PopupButtonData("TRYAGAIN", OpenSession)], "The configuration is incomplete.");

    private void StartGame()
    {
        _profiler.Mark("Remote data acquired");
        LaunchClock.Mark("session and configuration");
        GameStart.Run();
        LaunchClock.Mark("the game's state");
        if (User.Demographics.MinimumAge >= LowestAge) SceneLoader.Instance.LoadFrontEndScene();
        else CallAfterUnscaled(SecondsUntilAgeSelect, AgeSelectScreen.Open);
    }
}
