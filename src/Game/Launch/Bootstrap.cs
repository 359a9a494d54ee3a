using Klavern.Engine;
using Klavern.PublisherSdk;

namespace Klavern;

/// <summary>
/// The boot sequence: leads from the first frame to the first screen, at every start in the same way: services, sign-in, the gate that
/// waits for everything the session needs, the session, the game.
/// </summary>
public sealed partial class Bootstrap : BkSingleton<Bootstrap>
{
    public const string RootUILayout = "Prefabs/UIRoot";
    private const string HasAuthenticated = "HasAuthenticated";
    private const double SocialStartSeconds = 20, VersionCheckSeconds = 30;

    /// <summary>Raised after every successful sign-in, also a later one that links an account.</summary>
    public static BkEvent OnAuthComplete = new();

    /// <summary>Raised when this build must be updated; the start goes no further.</summary>
    public static BkEvent OnAbortStartup = new();

    private AuthenticatorStartup _authenticatorStartup = null!;
    private CognitoAuthenticator _cognitoAuthenticator = null!;
    private DelayedCall? _versionTimeout;
    private bool _shouldHandleAuthenticatorStartup = true;
    private double _secondsOfSocialStart;

    public FederatedCredentials FederatedCredentials { get; private set; } = new();

    protected override void OnCreate()
    {
        Node.KeepAcrossScenes();
        Logger.RegisterLogger(new EngineLogger());
        BkDateTime.ClockSynchronizer = Node.AddComponent<ClientClockSynchronizer>();
        GameData.Initialize(new StaticGameData());
        HorseGenes.Register();
        BkUtilsApp.StorePage = BuildSettings.Current.StorePage;
        IntroduceGameToSdk();
        BkLoc.Init();
        Singletons.Announce = static type => InitializeBroadcaster.Broadcast("loading" + type.FullName);
        DebugHUD.Instance.Init();
        User.Init();
        Layouts.Instantiate(RootUILayout);
        new Node("AudioManager").AddComponent<AudioManager>().Node.KeepAcrossScenes();

        LaunchClock.Mark("splash screen");
        CheckVersion();
        InitializeBroadcaster.Broadcast("loadingUserAuthentication");
        AWSManager.IdentityPoolId = RemoteEnvironmentManager.CognitoIdentityPoolArn;
        Node.AddComponent<AWSManager>();

        CloseGate();
        EstablishRemoteConnections();
        InitializeVtSDK();
        _authenticatorStartup = new AuthenticatorStartup();
        _authenticatorStartup.Start();
        _cognitoAuthenticator = new CognitoAuthenticator(OnAuthenticated, OnSignInFailed);
    }

    /// <summary>Waits until both social networks have reported, then signs in silently, or lets a new player choose.</summary>
    protected override void OnFrame()
    {
        if (!_shouldHandleAuthenticatorStartup) return;
        if (!_authenticatorStartup.IsStarted)
        {
            WaitForSocialStart();
            return;
        }
        _shouldHandleAuthenticatorStartup = false;
        Logger.Debug("External authenticators started...");
        if (Preferences.Has(HasAuthenticated))
        {
            GameWindow.IsStarting = true;
            FederatedCredentials = _authenticatorStartup.FederatedCredentials;
            _cognitoAuthenticator.AuthenticateUser(FederatedCredentials);
            return;
        }
        FederatedCredentials = new FederatedCredentials();
        LoginScreen.Open();
    }

    public void AuthenticateWithFacebook(string id, string? token)
    {
        (FederatedCredentials.FacebookId, FederatedCredentials.FacebookToken) = (id, token);
        AuthenticateWithCognito();
    }

    public void AuthenticateWithGoogle(string id, string? token)
    {
        (FederatedCredentials.GoogleId, FederatedCredentials.GoogleToken) = (id, token);
        AuthenticateWithCognito();
    }

    /// <summary>Signs in with the social accounts that are known; without any, the device itself is the player.</summary>
    public void AuthenticateWithCognito() => _cognitoAuthenticator.AuthenticateUser(FederatedCredentials);

    /// <summary>Shows a message whose only button quits the game.</summary>
    public static void ShowDeadEndPopup(LocalizationKey title, LocalizationKey message) =>
        PopupLoader.LoadGenericPop(title, message, new PopupButtonData("OKAY", GameLoop.Quit), hideCloseButton: true);

    /// <summary>Ends the start when a social network takes too long. The time for which the player thinks about its question does not count.</summary>
    private void WaitForSocialStart()
    {
        if (!LocalAccounts.IsAsking) _secondsOfSocialStart += Clock.UnscaledDelta;
        if (_secondsOfSocialStart < SocialStartSeconds) return;
        _shouldHandleAuthenticatorStartup = false;
        ShowDeadEndPopup("ERROR", "startupfailedrestart");
    }

    private void OnSignInFailed(LocalizationKey message)
    {
        if (!string.IsNullOrEmpty(FederatedCredentials.FacebookId)) ShowDeadEndPopup("ERROR", message);
        else PopupLoader.LoadGenericPop("ERROR", message, new PopupButtonData("TRYAGAIN", SignInWithGoogleAgain), hideCloseButton: true);
    }

    private void SignInWithGoogleAgain() =>
        BkGoogleSignInManager.Instance.SignIn(AuthenticateWithGoogle, _ => AuthenticateWithGoogle(BkGoogleSignInManager.GoogleID, null));

    private void OnAuthenticated()
    {
        Preferences.SetInt(HasAuthenticated, 1);
        Preferences.Save();
        SetRewardedVideoCallbackParams();
        VantorelSDK.Instance.SetPlayerID(AWSManager.Instance.GetCognitoId()!, setAsSwrveUserId: true);
        if (BkFacebookManager.Instance.IsLoggedIn) AnalyticsReporter.ReportConnectToService(ConnectedNetworks.Facebook);
        else if (BkGoogleSignInManager.GoogleID.Length > 0) AnalyticsReporter.ReportConnectToService(ConnectedNetworks.GooglePlay);
        Open(StartInput.AWSCredentialsEstablished);
        OnAuthComplete.Raise();
    }

    private void CheckVersion()
    {
        RemoteTuningVariables.OnActivateVersion += SetActiveVersion;
        RemoteTuningVariables.Instance.Init();
        _versionTimeout = BkUtils.CallbackWithDelay(() => SetActiveVersion(true), VersionCheckSeconds);
    }

    private void SetActiveVersion(bool isActive)
    {
        _versionTimeout?.Cancel();
        Logger.Info("Active version determination is made");
        if (isActive)
        {
            Open(StartInput.ActiveVersionChecked);
            return;
        }
        _shouldHandleAuthenticatorStartup = false;
        OnAbortStartup.Raise();
    }
}
