using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>The splash screen: what the start is busy with, and how far it is.</summary>
public sealed class SplashScreen : UIScreenBase
{
    /// <summary>The large picture in its layout, which is decoded while the window opens.</summary>
    public const string Picture = "sunrise-gallop";

    private const string HidesStatusKey = "hide_status_indicators";
    private const float SecondsBetweenIdentityChecks = 1;

    public Node Spinner = null!;
    public Text LoadingText = null!;
    public Text AppVersionLabel = null!;
    public Text UserIdLabel = null!;
    public ProgressBar LoadingProgressBar = null!;
    public Node StatusIndicatorContainer = null!;
    public Graphic StatusOne = null!;
    public Graphic StatusTwo = null!;
    public Graphic StatusThree = null!;
    public Graphic StatusFour = null!;
    public Graphic StatusFive = null!;

    private bool _hasCognitoId, _bDidShowProgressBar;
    private double _userIdCheckElapsed = SecondsBetweenIdentityChecks;

    /// <summary>The development setting "firstScreen=stable": a start without the channel's race and intro.</summary>
    public static bool SkipsHub { get; set; }

    public static bool LeadsToHub => !SkipsHub && (!TvHomeScreen.HasSeenIntro || TutorialManager.IsMyTutorialDone());

    /// <summary>The start's lights, in the order of the gate's inputs.</summary>
    private Graphic[] Lights => [StatusOne, StatusTwo, StatusThree, StatusFour, StatusFive];

    protected override void OnCreate()
    {
        GameWindow.ShowsSplash = true;
        LoadingProgressBar.Node.SetActive(false);
        Barn3DHelper.OnBarnEnabled += WaitForBarnLoad;
        Bootstrap.OnServerGateChange += OnServerGateChange;
        Bootstrap.OnAbortStartup += HideLoading;
    }

    public static void Open(bool hidesStatus = false) =>
        UIManager.Instance.LoadScreenWithoutWayBack(Screens.Screen_Splash, new ScreenParams { [HidesStatusKey] = hidesStatus });

    protected override void ScreenStart()
    {
        AppVersionLabel.Value = CurrentBundleVersion.Text;
        UserIdLabel.Value = "";
        LoadingText.Value = InitializeBroadcaster.CurrentMessage?.Text ?? "";
        if (GetScreenParam<bool>(HidesStatusKey)) StatusIndicatorContainer.SetActive(false);
        InitializeBroadcaster.OnInit += SetStatusText;
        InitializeBroadcaster.OnDownloadProgress += UpdateProgressBarStatus;
        AWSManager.OnIdentityChange += OnIdentityChanged;
    }

    protected override void OnDestroyed()
    {
        GameWindow.ShowsSplash = false;
        Barn3DHelper.OnBarnEnabled -= WaitForBarnLoad;
        Bootstrap.OnServerGateChange -= OnServerGateChange;
        InitializeBroadcaster.OnInit -= SetStatusText;
        InitializeBroadcaster.OnDownloadProgress -= UpdateProgressBarStatus;
        AWSManager.OnIdentityChange -= OnIdentityChanged;
        Bootstrap.OnAbortStartup -= HideLoading;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (_hasCognitoId) return;
        _userIdCheckElapsed += Clock.Delta;
        if (_userIdCheckElapsed <= SecondsBetweenIdentityChecks) return;
        _userIdCheckElapsed = 0;
        if (string.IsNullOrEmpty(AWSManager.Instance?.GetCognitoId())) return;
        _hasCognitoId = true;
        OnIdentityChanged();
    }

    public void SetStatusText(LocalizedString status) => LoadingText.Value = status;

    /// <summary>Turns on the lights of the inputs that are ready. None goes off again.</summary>
    public void OnServerGateChange(Dictionary<int, bool> gateStatusDict)
    {
        foreach (var (input, isReady) in gateStatusDict)
            if (isReady) Lights[input].Color = Color.White;
    }

    public void OnIdentityChanged() => UserIdLabel.Value = AWSManager.Instance.GetCognitoId() ?? "";

    /// <summary>Moves the progress bar. A start that downloads nothing never shows it.</summary>
    public void UpdateProgressBarStatus(float percentageComplete)
    {
        if (percentageComplete >= 1 && !_bDidShowProgressBar)
        {
            LoadingProgressBar.Node.SetActive(false);
            return;
        }
        _bDidShowProgressBar = true;
        LoadingProgressBar.Node.SetActive(true);
        LoadingProgressBar.SetData(new LocalizedString(""), percentageComplete.ToPercent(), percentageComplete, animate: false);
    }

    public void HideLoading()
    {
        LoadingText.Node.SetActive(false);
        Spinner.SetActive(false);
    }

    private void WaitForBarnLoad()
    {
        Barn3DHelper.OnBarnEnabled -= WaitForBarnLoad;
        if (!LeadsToHub)
        {
            GoToTapToStart();
            return;
        }
        // Drawn behind this screen, the barn would only slow the race's loading down.
        Barn3DHelper.SetActive(isBarnActive: false, useHeroShot: false);
        FrontEndRaceSimInterface.Instance.PreloadGenericRace(GoToTapToStart);
    }

    public void GoToTapToStart()
    {
        GameWindow.ShowsSplash = false;
        OpenFirstScreen();
        LaunchClock.Mark("the first screen");
        if (LeadsToHub) SceneLoader.Instance.StartRoutine(EndStart());
        Node.Destroy();
    }

    private static IEnumerator<Wait?> EndStart()
    {
        double patience = Clock.UnscaledTime + 1;
        yield return Wait.Until(() => FrontEndRaceSimInterface.Instance.IsRunning || Clock.UnscaledTime > patience);
        yield return null; // the picture with the whole field
        GameWindow.IsStarting = false;
        LaunchClock.Mark("the hub with its race running");
        StartProfile.Keep();
        if (GameWindow.IsOpen) SceneLoader.Instance.StartRoutine(WarmUp.Run());
    }

    /// <summary>The TV hub, or wherever the player left his tutorial.</summary>
    public static void OpenFirstScreen()
    {
        UIManager.Instance.LoadHUD();
        UIManager.Instance.SetHudVisibility(false);
        if (LeadsToHub)
        {
            TvHomeScreen.Open();
            return;
        }
        string intro = TutorialManager.Version == TutorialVersion.V2 ? TutorialSteps.V2.IntroToTv : TutorialSteps.V3.HasSeenZavOrIntro;
        if (SkipsHub && !TvHomeScreen.HasSeenIntro) TutorialManager.Complete(intro, reportToServerImmediately: true);
        ResumeTutorial();
    }

    /// <summary>Goes on where the player left the tutorial. Who quit before his first horse had a name is asked for it again.</summary>
    public static void ResumeTutorial()
    {
        string naming = TutorialManager.Version == TutorialVersion.V2 ? TutorialSteps.V2.SetTeamColors : TutorialSteps.V3.NamedFirstHorse;
        if (TutorialManager.IsMyTutorialDone() || TutorialManager.IsComplete(TutorialManager.Version, naming)) UIUtils.ReturnToMainMenu();
        else TeamColorsScreen.OpenForNewUser();
    }
}
