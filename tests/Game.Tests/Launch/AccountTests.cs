using System.Text;
using System.Text.Json.Nodes;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>Accounts of the social networks, against the server that keeps them.</summary>
public class AccountTests
{
    [Theory]
    [InlineData(LocalAccounts.Facebook)]
    [InlineData(LocalAccounts.Google)]
    public void AnAccountBringsTheStableBackToADeviceThatLostItsSecret(string network)
    {
        using var run = new GameRun();
        SignIn(run, network);
        string? identity = AWSManager.Instance.GetCognitoId();
        Assert.True(run.Ask(Game.AdvanceMonth));

        NewDevice(run);
        run.Play();
        Assert.Equal(0u, User.Game.MonthsPlayed);

        NewDevice(run);
        SignIn(run, network);
        Assert.Equal((identity, 1u), (AWSManager.Instance.GetCognitoId(), User.Game.MonthsPlayed));

        run.Restart();
        run.Play();
        Assert.Equal((identity, 1u), (AWSManager.Instance.GetCognitoId(), User.Game.MonthsPlayed));
    }

    [Fact]
    public void TheGameStandsStillForTheQuestionAndAPhotoIsPostedOnlyAfterIt()
    {
        using var run = new GameRun();
        run.Play();
        using var photo = new Texture(2, 2, new Color32[4]);
        var (facebook, album) = (BkFacebookManager.Instance, DataFolder.PathOf("server", "album"));
        facebook.Share("A winner", photo);
        Assert.Equal(0, Clock.TimeScale);
        run.Press("CONTINUE");
        run.Until(() => facebook.Graph != null);
        Assert.Equal((1, false), (Clock.TimeScale, Directory.Exists(album)));

        facebook.Share("A winner", photo);
        run.Press("OKAY");
        Assert.Equal(photo.EncodePng(), File.ReadAllBytes(Assert.Single(Directory.GetFiles(album, "*.png"))));
        Assert.Equal("A winner", File.ReadAllText(Assert.Single(Directory.GetFiles(album, "*.txt"))));
    }

    [Fact]
    public void AForgedTokenOrAStrangersLoginIsRefused()
    {
        using var run = new GameRun();
        run.Play();
        Assert.False(run.Ask((done, failed) => AWSManager.Instance.SetGoogleCredentials("forged", done, _ => failed())));

        BuildSettings.Current = BuildSettings.Current with { SocialKey = "a stranger's" };
        string? error = null;
        BkGoogleSignInManager.Instance.SignIn(null, text => error = text);
        run.Press("CONTINUE");
        run.Until(() => error != null);
        Assert.Equal("Error", error);
    }

    /// <summary>Players mail their log, and developers' logs have every line there is.</summary>
    [Fact]
    public void NoLogHasAKeyOrASecret()
    {
        var log = new StringBuilder();
        void Note(EngineLogLevel level, string message)
        {
            lock (log) log.AppendLine(message);
        }
        EngineLog.Written += Note;
        try
        {
            using var run = new GameRun("developer=true");
            SignIn(run, LocalAccounts.Google);
            Assert.True(run.Ask(Game.AdvanceMonth));
            run.Services.Change("answers.*.refuse", "true");
            Assert.False(run.Ask(Game.AdvanceMonth));

            var credentials = AWSManager.Instance.Credentials!;
            Assert.Contains("Request finished", log.ToString());
            log.Append(GameRun.ServerLog());
            Assert.All([DeviceSecret.Load(), credentials.SecretKey, credentials.SessionToken, BuildSettings.Current.IdentityKey],
                secret => Assert.DoesNotContain(secret, log.ToString()));
        }
        finally { EngineLog.Written -= Note; }
    }

    [Fact]
    public void OnlyTheFirstGoogleAttemptIsRepeated()
    {
        using var run = new GameRun();
        SignIn(run, LocalAccounts.Facebook);
        Preferences.SetInt("LocalAccount-google-session", 1);
        run.Services.Stop();
        foreach (int requests in (int[])[2, 1])
        {
            run.TakeProblems();
            Assert.False(run.Ask((done, failed) => BkGoogleSignInManager.Instance.SignIn((_, _) => done(), _ => failed())));
            Assert.Equal(requests, run.TakeProblems().Count(line => line.Contains("/social/login") && !line.Contains("Got Error")));
        }
    }

    [Fact]
    public void TheProfileAndItsPicturesAreKeptAndEventsArrive()
    {
        using var run = new GameRun();
        SignIn(run, LocalAccounts.Facebook);
        var facebook = BkFacebookManager.Instance;
        Assert.Equal((true, Environment.UserName, null), (facebook.IsUserConnected, facebook.Graph!.FirstName, facebook.Graph.MinAge));
        run.Until(() => Preferences.GetText(BkFacebookManager.LargePicturePreference).EndsWith(".png", StringComparison.Ordinal));

        JsonObject? friends = null;
        facebook.GetAppFriends(result => friends = result);
        BkFacebookManager.LogLowPremiumBalance(3);
        string log = DataFolder.PathOf("server", "social.log");
        run.Until(() => friends?["data"] != null && File.Exists(log) && File.ReadAllText(log).Contains("\"low_premium_balance\",\"valueToSum\":3"));
    }

    [Theory]
    [InlineData(true, 0u)]
    [InlineData(false, 1u)]
    public void APlayerIsDeletedOnlyWhereThatIsSwitchedOn(bool isOn, uint months)
    {
        using var run = new GameRun($"deletesPlayers={isOn.ToString().ToLowerInvariant()}");
        run.Play();
        Assert.True(run.Ask(Game.AdvanceMonth));
        Assert.False(Delete("somebody else"));
        Assert.Equal(isOn, Delete(AWSManager.Instance.GetCognitoId()));
        run.Restart();
        run.Play();
        Assert.Equal(months, User.Game.MonthsPlayed);

        bool Delete(string? player) => run.Ask((done, failed) =>
            Service.Call<Model.DeleteUserDataResponse>(Model.GameActions.DeleteUserData,
                new Model.DeleteUserDataRequest { UserId = player }, _ => done(), failed));
    }

    private static void SignIn(GameRun run, string network)
    {
        run.Boot();
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_Login);
        var login = StableScreen.Open<LoginScreen>(Screens.Screen_Login);
        if (network == LocalAccounts.Facebook) login.OnFacebookButtonSelected();
        else login.OnGoogleButtonSelected();
        run.Press("CONTINUE");
        run.Until(() => UIManager.Instance.CurrentScreen == Screens.Screen_AgeSelect);
        Assert.False(UIManager.Instance.InputLockScreenAndOverlay.Active);
    }

    /// <summary>The server keeps its folder; all that the device knew is gone.</summary>
    private static void NewDevice(GameRun run)
    {
        Preferences.DeleteAll();
        Preferences.Save();
        foreach (string file in Directory.GetFiles(DataFolder.Root, "device.json*")) File.Delete(file);
        run.Restart();
    }
}
