/*
 * Runs the start of the game against the test server, from the splash screen through login to the
 * first screen a player needs. Boot begins a start without finishing it, so a test can hook
 * events, stop the server or change its settings on the way; Until then lets the game run until a
 * condition holds. Restart begins anew with the same stored data, which shows what a second start
 * remembers. The failure tests share one pattern: break something, wait for the TRYAGAIN button,
 * mend it and press.
 */
using System.Text.RegularExpressions;
using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

public class StartTests
{
    [Fact]
    public void TheListOfOptionsHasOnlySuchAsThereAre()
    {
        var listed = Regex.Matches(LaunchOptions.Help, "--[a-z-]+").Select(match => match.Value).ToList();
        // Keeps the loop below from passing on an empty list.
        Assert.Contains("--data", listed);
        // The "2" serves as a value for options that take one. An option may reject it with
        // another message; only being unknown counts as a failure.
        foreach (string option in listed)
            Assert.DoesNotContain($"Unknown option '{option}'", Record.Exception(() => LaunchOptions.Parse([option, "2"]))?.Message ?? "");
    }

    [Fact]
    public void TheFirstStartAsksWhoPlaysAndHowOldAndTheSecondAsksNothing()
    {
        using var run = new GameRun();
        List<float> progress = [];
        List<Dictionary<int, bool>> lights = [];
        run.Boot();
        InitializeBroadcaster.OnDownloadProgress += progress.Add;
        Bootstrap.OnServerGateChange += lights.Add;
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
        Bootstrap.Instance.AuthenticateWithCognito();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);

        Assert.Equal((2000u, 300u), (User.Wallet.Cash, User.Wallet.Horseshoes));
        // The last report must have all five lights on; earlier ones may be partial.
        Assert.True(lights[^1].Values.All(isLit => isLit) && lights[^1].Count == 5);
        Assert.Equal(1, progress[^1]);
        // Sorting changes nothing, so the progress never went backwards.
        Assert.Equal(progress.Order(), progress);
        string identity = AWSManager.Instance.GetCognitoId()!;
        Assert.True(run.Ask((done, failed) => Game.SetDemographics(new() { [Model.DemographicKeys.MinimumAge] = "21" }, done, failed)));
        SplashScreen.OpenFirstScreen();
        // With the age known but the intro not yet seen, the first screen is the home screen, with
        // only SCREEN_NONE before it.
        Assert.Equal([Screens.SCREEN_NONE, Screens.Screen_ZAVORHome], UIManager.Instance.RawScreenHistory);
        TutorialManager.Complete(TutorialSteps.V3.HasSeenZavOrIntro, reportToServerImmediately: true);
        // The step must have reached the server before the restart, since the second start depends
        // on it.
        run.Until(() => !UIManager.Instance.NetworkFeedback.IsLocked);

        run.Restart();
        progress.Clear();
        run.Speed = 0; // it waits for answers, never for time to pass
        run.Boot();
        run.Until(() => User.Demographics.MinimumAge == 21);
        Assert.Equal(identity, AWSManager.Instance.GetCognitoId());
        Assert.Equal(Screens.Screen_Splash, UIManager.Instance.CurrentScreen);
        Assert.Empty(progress);
        // Three calls, three stages: before the intro it led home, now it leads to naming the
        // horse, and once that step is complete it leads to the race horses with home beneath
        // them.
        SplashScreen.OpenFirstScreen();
        Assert.Equal(Screens.Screen_TeamColors, UIManager.Instance.CurrentScreen);
        Assert.True(World.FindAll<TestView>()[^1].HasScreenParam("new_user"), "Nobody asks for the horse's name.");
        TutorialManager.Complete(TutorialSteps.V3.NamedFirstHorse);
        SplashScreen.OpenFirstScreen();
        Assert.Equal([Screens.Screen_ZAVORHome, Screens.Screen_RaceHorses], UIManager.Instance.RawScreenHistory);
        Assert.Empty(run.TakeProblems());
    }

    /// <summary>Not every machine knows the name "localhost".</summary>
    [Fact]
    public void TheServerIsAskedForByItsAddress()
    {
        using var run = new GameRun();
        var (build, publisher) = (BuildSettings.Current, VantorelSDKConfig.LoadFromResources()!);
        string[] services =
            ["http://" + RemoteEnvironmentManager.ServerAddress, build.SocialService, build.StorePage, publisher.PartnerHost, publisher.StoreEndpoint];
        // Uri reports Dns for a name such as "localhost" and IPv4 or IPv6 for a numeric address.
        Assert.All(services, service => Assert.NotEqual(UriHostNameType.Dns, new Uri(service).HostNameType));
    }

    [Fact]
    public void AServerThatIsDownCanBeTriedAgain()
    {
        using var run = new GameRun();
        run.Services.Stop();
        run.Boot();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
        Bootstrap.Instance.AuthenticateWithCognito();
        run.Press("TRYAGAIN");
        // The server is still down after the first press, so the button must come back; only the
        // second press finds it running.
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        run.Services.Start();
        run.Press("TRYAGAIN");
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);

        run.Services.Stop();
        run.Restart();
        run.Boot();
        // This start gets here without a login call, since the player is known from the first one.
        // The retry has to work on this path too.
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        run.Services.Start();
        run.Press("TRYAGAIN");
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
    }

    /// <summary>The splash screen shows the progress of this wait, so nothing lies above it until the countdown.</summary>
    [Fact]
    public void ASessionThatDoesNotComeIsGivenUpAndCanBeTriedAgain()
    {
        // Ten minutes is far more than the 87 seconds that pass below, so the session cannot
        // arrive by itself.
        using var run = new GameRun("answers.initialize-session.delaySeconds=600");
        run.Boot();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
        Bootstrap.Instance.AuthenticateWithCognito();
        var overlay = UIManager.Instance.NetworkFeedback;
        run.Until(() => overlay.IsLocked);
        run.Pass(16);
        // At 16 seconds the overlay locks input but shows nothing; by 19 seconds its message is
        // up.
        Assert.False(overlay.Spinner.Active || overlay.ScrimMessage.Node.Active);
        run.Pass(3);
        Assert.True(overlay.ScrimMessage.Node.Active);
        run.Pass(68);
        // Has to come before the press, or the new attempt would wait ten minutes as well.
        run.Services.Change("answers.initialize-session.delaySeconds", "0");
        run.Press("TRYAGAIN");
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
    }

    [Fact]
    public void ConfigurationFilesThatDoNotArriveCanBeFetchedAgain()
    {
        using var run = new GameRun();
        run.Boot();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
        // Stopping the server at this status lets the login succeed first, so that only the files
        // fail to arrive.
        InitializeBroadcaster.OnInit += StopBeforeTheFiles;
        Bootstrap.Instance.AuthenticateWithCognito();
        run.Until(() => GameRun.Offers("TRYAGAIN"));
        // The retry reports the same status again and would stop the server once more if the
        // handler were still attached.
        InitializeBroadcaster.OnInit -= StopBeforeTheFiles;
        run.Services.Start();
        run.Press("TRYAGAIN");
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);

        void StopBeforeTheFiles(LocalizedString status)
        {
            if (status == BkLoc.T("loadingGameData")) run.Services.Stop();
        }
    }

    [Fact]
    public void AForcedUpdateEndsTheStartAndARecommendedOneDoesNot()
    {
        using var run = new GameRun("forcedBuilds=7,1");
        bool hasAborted = false;
        run.Boot();
        Bootstrap.OnAbortStartup += () => hasAborted = true;
        run.Until(() => hasAborted);
        // Gives the start 25 more seconds in which it must not go on: still the splash screen,
        // with the update as the sole button.
        run.Pass(25);
        Assert.True(GameRun.Offers("appUpdateButton") && GameRun.Buttons.Length == 1);
        Assert.Equal(Screens.Screen_Splash, UIManager.Instance.CurrentScreen);

        // Both settings hold build numbers, and 1 stands in each. The forced list is emptied
        // first, as it would end this start too.
        run.Services.Change("forcedBuilds", "");
        run.Services.Change("recommendedBuilds", "1");
        run.Restart();
        run.Play();
        Assert.True(GameRun.Offers("appUpdateButton") && GameRun.Buttons.Length == 1);
        run.Services.Change("recommendedBuilds", "");
    }

    [Fact]
    public void TheGameFollowsTheServersCalendar()
    {
        // Ten minutes before midnight, so the day is still the 5th when it is read.
        using var run = new GameRun("calendar=2031-01-05T23:50:00Z");
        run.Play();
        Assert.Equal((2031, 5), (BkDateTime.Now.Year, BkDateTime.Now.Day));
        Assert.True(run.Ask(Game.UpdateQuests));
        Assert.NotNull(OnlineState.CurrentSeason);
    }

    [Fact]
    public void ATestDeviceChoosesItsServers()
    {
        using var run = new GameRun("testDevice=true");
        run.Boot();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
        Bootstrap.Instance.AuthenticateWithCognito();
        run.Until(() => GameRun.Buttons.Length >= 4);
        // The star marks the server in use. Contains compares whole labels, so the live one must
        // stand there without a star.
        Assert.Contains("* " + GameRun.LabelOf("environment-select-qa"), GameRun.Buttons);
        Assert.Contains(GameRun.LabelOf("environment-select-live"), GameRun.Buttons);
    }
}
