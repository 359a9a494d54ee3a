/*
 * Tests client services one by one without the local game server: the publisher's SDK, sign-in,
 * seasons, reminders, offers, environments and links. A WebStub plays every web address; it
 * answers from Files and lists in Asked what was requested. The constructor begins a new process
 * and makes the stub the sole configured address, and Dispose resets the game loop before it
 * removes stub and folder. Work that goes on in the background moves forward only while a test
 * runs frames, through WebStub or GameLoop. Much of the state is static, so what a test stores
 * must be in place before the call that reads it.
 */
using System.Text;
using System.Text.Json;
using Klavern.Engine;
using Klavern.Model;
using Klavern.Model.Online;
using Klavern.Offers;
using Klavern.PublisherSdk;

namespace Klavern.Tests;

/// <summary>
/// The test framework creates a new instance for each test and each row of a theory, so constructor
/// and Dispose enclose every single case.
/// </summary>
public sealed class ServiceTests : IDisposable
{
    private readonly WebStub _web = new();
    /// <summary>
    /// Field initializers run before the constructor body, so the folder exists when
    /// NewProcess.Begin is called there.
    /// </summary>
    private readonly PlayerFolder _folder = new();

    public ServiceTests()
    {
        NewProcess.Begin();
        // Addresses left from an earlier test would still count as configured.
        Reachability.ConfiguredAddresses.Clear();
        Reachability.ConfiguredAddresses.Add(new Uri(_web.Address));
    }

    public void Dispose()
    {
        GameLoop.Reset();
        _web.Dispose();
        _folder.Dispose();
    }

    /// <summary>
    /// The rows lack the action, have it as null, or lack the payload. Writing is as strict as
    /// reading about the action, while a missing context is written as null.
    /// </summary>
    [Theory]
    [InlineData("""{"payload":{}}""")]
    [InlineData("""{"action":null,"payload":{}}""")]
    [InlineData("""{"action":"race"}""")]
    public void AnEnvelopeNeedsItsActionAndItsPayload(string json)
    {
        Assert.Throws<JsonException>(() => KlavernJson.Read<Request>(json));
        Assert.Throws<JsonException>(() => KlavernJson.Write(new Request { Action = null!, Payload = new { } }));
        Assert.Equal("""{"action":"race","payload":{},"context":null}""", KlavernJson.Write(new Request { Action = "race", Payload = new { } }));
    }

    [Theory]
    [InlineData("""{"vtdid":"device-7","test_device":true}""", "device-7", true)]
    [InlineData("""{"vtdid":""}""", "", true)]
    [InlineData("an error page", "", false)]
    public void ADeviceRegistersAndTheStartGoesOnWhateverTheAnswer(string answer, string device, bool hasReply)
    {
        // A proper answer carries its JSON in Base64 within data; the error page is sent as it is.
        // The pattern "is var text" matches anything and only gives the value a name.
        _web.Files["register"] = KlavernJson.Write(new { data = Convert.ToBase64String(Encoding.UTF8.GetBytes(answer)) }) is var text && hasReply
            ? Encoding.UTF8.GetBytes(text)
            : Encoding.UTF8.GetBytes(answer);
        // The number within the markup must not be taken for a time, so ServerTimeReady stays
        // false at the end.
        _web.Files["time"] = "<html>42</html>"u8.ToArray();
        new VantorelSDKConfig
        {
            VtApiKey = "k", AdjustAppToken = "a", HelpshiftDomain = "d", HelpshiftAppId = "i",
            RegistrationEndpoint = _web.Address + "register", ServerTimeEndpoint = _web.Address + "time",
        }.Use();
        List<RegistrationResponse?> replies = [];
        // Subscribed before Initialize, so that no early notification is missed.
        VantorelSDK.OnDeviceRegistrationComplete += replies.Add;
        VantorelSDK.Instance.Initialize();
        WebStub.Until(() => VantorelSDK.Initialized && _web.Asked.Count == 2);
        // Twenty frames more give a wrong second notification the chance to show up; Single below
        // would then fail.
        for (int i = 0; i < 20; i++) WebStub.Frame();

        Assert.Equal(hasReply, Assert.Single(replies) != null);
        Assert.Equal((device, device.Length > 0), (VantorelSDK.Instance.Vtdid, VantorelSDK.Instance.IsTestDevice));
        Assert.False(VtTimeKeeper.ServerTimeReady);
    }

    /// <summary>A game is set up with a key from the publisher, typed or pasted by hand.</summary>
    [Theory]
    [InlineData("""
        {"vt_api_key":"k-1","attribution":{"adjust_android":{"app_token":"t-1"}},
         "crm":{"swrve":{"prod":{"app_id":{"android":"7"},"api_key":{"android":"c-1"}}}}}
        """, "k-1", 7, "c-1")]
    [InlineData("""{"vt_api_key":"k-1","crm":{"swrve":{"prod":{"app_id":{"android":"seven"},"api_key":{"android":"c-1"}}}}}""", "k-1", 0, "")]
    [InlineData("no key", "", 0, "")]
    public void TheKeyOfThePublisherFillsTheConfigurationAsFarAsItCanBeRead(string key, string apiKey, int crmId, string crmKey)
    {
        // The key is JSON in Base64, and each part is taken only if it can be read. In the second
        // row "seven" is no number, so the id stays 0 and the key beside it is left out too, while
        // k-1 still counts. Text that is no JSON leaves everything empty and throws nothing.
        var config = new VantorelSDKConfig();
        config.InitFromConfigKeyString(
            new GameConfigInfo("Klavern Turf", "klavern-turf", "klt", "system", Convert.ToBase64String(Encoding.UTF8.GetBytes(key))));
        Assert.Equal((apiKey, crmId, crmKey), (config.VtApiKey, config.SwrveAppIdProd, config.SwrveApiKeyProd));
        Assert.Equal(apiKey.Length > 0, config.SandboxMode);
        // Every secret in the rows ends in -1, so this one check proves that the text of the
        // configuration shows none of them.
        Assert.DoesNotContain("-1", config.ToString());
    }

    [Fact]
    public void WhatTheGameSaysOfThePlayerCountsMoreThanWhatIsStored()
    {
        var said = new PlayerProperties();
        said.Set(new Dictionary<PlayerProperties.KnownProperties, string?> { [PlayerProperties.KnownProperties.FirstName] = "Bea" });
        VantorelSDK.SetPlayerKnownProperty(PlayerProperties.KnownProperties.FirstName, "Ada");
        VantorelSDK.SetPlayerKnownProperty(PlayerProperties.KnownProperties.City, "Saltmarsh");
        // Loading fills only the gaps: Bea was set on this object and stays, the stored Ada is
        // ignored, and Saltmarsh is added.
        said.LoadPersistedPlayerProperties();
        Assert.Equal(["Bea", "Saltmarsh"], said.Known.Values);
    }

    [Fact]
    public void AnAccountAddedWhileCredentialsAreOnTheirWayIsAskedForAnew()
    {
        var identity = SignInAtTheStub();
        // Valid for an hour, so the second request can't be explained by credentials that have run
        // out.
        _web.Files["identity"] = Encoding.UTF8.GetBytes(KlavernJson.Write(
            new AwsCredentials { IdentityId = "player", AccessKeyId = "a", SecretKey = "s", Expiration = DateTime.UtcNow.AddHours(1) }));
        bool isLinked = false;
        identity.RefreshCredentials(null, null);
        // The first request is still on its way, and its answer knows nothing of the new account.
        // The link may be reported only after a second request.
        identity.SetGoogleCredentials("token", () => isLinked = true, _ => { });
        WebStub.Until(() => isLinked);
        Assert.Equal(["identity", "identity"], _web.TakeAsked());
    }

    /// <summary>The server needs its time to close a season, and can be out of reach just then.</summary>
    [Fact]
    public void ANewSeasonIsAskedForUntilItIsThere()
    {
        SignInAtTheStub();
        // The season ends after one second of game time, and the stub has no file for the question
        // that follows, so each attempt fails. Three requests show that the game keeps asking.
        OnlineState.UpdateGlobalState([new GlobalSeasonState { SeasonNumber = TimeKeeper.GetPeriodNumber(), SeasonEnd = BkDateTime.Now.AddSeconds(1) }]);
        // Each pass is one game second but only about two real milliseconds. The limit of 2000
        // ends the test if the game stops asking.
        for (int second = 0; second < 2000 && _web.Asked.Count < 3; second++)
        {
            Thread.Sleep(2);
            GameLoop.Frame(1);
        }
        Assert.True(_web.Asked.Count >= 3);
    }

    [Fact]
    public void RemindersReplaceTheirOwnKindAndAreGoneWhenTheirTimeHasCome()
    {
        NotificationManager.ScheduleLocalNotification("first", 100, "DAILY_BONUS");
        int first = LocalNotifications.GetFirstIdFromType("DAILY_BONUS");
        NotificationManager.ScheduleLocalNotification("second", 100, "DAILY_BONUS");
        // Another id means that the second reminder took the place of the first instead of joining
        // it.
        Assert.NotEqual(first, LocalNotifications.GetFirstIdFromType("DAILY_BONUS"));
        NotificationManager.CancelByType("DAILY_BONUS");
        Assert.False(NotificationManager.HasNotifsPending("DAILY_BONUS"));

        NotificationManager.CreateSeasonNotifications(BkDateTime.Now.AddHours(2));
        // With two hours left, the halfway point and the last day have passed; only the last hour
        // and the start of the next season are still ahead.
        Assert.Equal([false, false, true, true],
            new[] { "SEASON_HALFWAY", "SEASON_ONE_DAY_LEFT", "SEASON_ONE_HOUR_LEFT", "SEASON_STARTING" }.Select(NotificationManager.HasNotifsPending));
        Preferences.SetInt("SettingDisableNotifs", 1);
        NotificationManager.ScheduleLocalNotification("never", 100, "DAILY_BONUS");
        Assert.False(NotificationManager.HasNotifsPending("DAILY_BONUS"));
    }

    [Fact]
    public void OffersAreOnSaleWithinTheirDatesAndCaps()
    {
        var now = BkDateTime.Now;
        var module = new OfferModule("standard");
        foreach (var offer in new[]
        {
            Offer("capped") with { PurchaseCap = 2 },
            Offer("bought out") with { PurchaseCap = 1 },
            Offer("over") with { ExpirationDate = now.AddSeconds(-1) },
            Offer("coming") with { StartDate = now.AddHours(1) },
            Offer("always"),
        }) module.Add(offer);
        // Replaces the configuration of the offers alone; every other type is still read from the
        // content folder. It must come before Init, which reads the offers.
        ConfigurationManager.Use(type => type == "offermodule"
            ? [KlavernJson.Write(module)]
            : [.. Directory.GetFiles(ContentFolder.File("config"), type + ".*").Select(File.ReadAllText)]);
        OfferManager.Init();
        // One of two is bought for "capped"; "bought out" has 3 against a cap of 1, as after a cap
        // that was lowered later.
        var ledger = new Ledger { PurchaseCounts = new() { ["capped"] = 1, ["bought out"] = 3 } };
        ServerCache.HandleDataUpdate(new Snapshot { DataHunks = [new DataHunk { Id = "ledger", Signature = "1", Content = KlavernJson.Write(ledger) }] },
            notifyImmediately: true);

        Assert.Equal(["capped", "always"], OfferManager.GetStoreOffers(OfferTag.food).Select(offer => offer.ID));
        // One shared tag is enough, as none of these offers has cash. A capped offer is listed
        // even when it is sold out.
        Assert.Equal(["capped", "bought out"], OfferManager.GetCappedOffers(OfferTag.cash, OfferTag.food).Select(offer => offer.ID));
        // Cap less purchases: 2 - 1 = 1 and 1 - 3 = -2, which is not raised to zero. An offer
        // without a cap gives -1.
        Assert.Equal((1, -2, -1), (Left("capped"), Left("bought out"), Left("always")));
        Assert.Null(OfferManager.GetStoreOffer("over"));

        int Left(string id) => OfferManager.GetOffersLeft(module.StoreOffers.Find(offer => offer.ID == id)!);
        static StoreOffer Offer(string id) => new() { ID = id, Title = "1", Sprite = "hay", Count = 3, Tags = ["food"] };
    }

    [Fact]
    public void TheGateOpensWithTheLastInputAndOnlyOnce()
    {
        int openings = 0;
        var gate = new AndGate(() => openings++);
        gate.SetInput("a", false);
        gate.SetInput("b", false);
        gate.SetInput("b", true);
        Assert.Equal(0, openings);
        // Now both inputs are true and the gate opens. Setting a once more after the reset must
        // leave the count at 1.
        gate.SetInput("a", true);
        gate.Reset();
        gate.SetInput("a", true);
        Assert.Equal(1, openings);
    }

    [Theory]
    [InlineData("", "prod")]
    [InlineData("stage", "prod")]
    [InlineData("qa", "qa")]
    public void OnlyPublicServersAreRememberedAcrossStarts(string stored, string chosen)
    {
        // Stored before Reset, which chooses the environment from it. An empty or unsuitable name
        // is replaced by prod in the preferences as well.
        Preferences.SetText("ServerEnvironment", stored);
        RemoteEnvironmentManager.Reset();
        Assert.Equal((chosen, chosen == "prod"), (Preferences.GetText("ServerEnvironment"), RemoteEnvironmentManager.IsProductionServer));
        // An unknown name is accepted here and fails only when its address is asked for.
        RemoteEnvironmentManager.OverrideEnvironment("elsewhere");
        Assert.Throws<InvalidOperationException>(() => RemoteEnvironmentManager.ServerAddress);
    }

    [Fact]
    public void LinksOfTheGameLeadToWhoeverKnowsTheirRoute()
    {
        string screen = "";
        DeepLinkManager.RegisterRoute("goto", values => screen = values["screen"]);
        Links.Open("vantorel://com.brackwell.klavernturf/Goto?screen=race");
        // Both links are opened before the one frame, and the values of the later one remain. The
        // address within from must not disturb the reading of screen.
        Links.Open("vantorel://com.brackwell.klavernturf/goto?screen=the-store&from=https://x");
        WebStub.Frame();
        Assert.Equal("the-store", screen);
        Assert.Null(DeepLinkManager.RouteData("elsewhere"));
    }

    [Fact]
    public void ALinkOfTheCommandLineWaitsForTheFirstScreenAndBringsNoOptions()
    {
        // Options count only in front of the link: the seed is taken, but --data behind it is not.
        // A link from outside thus can't choose the data folder.
        var options = LaunchOptions.Parse(["--seed", "3", "vantorel://waiting?tab=food", "--data", "elsewhere"]);
        Assert.Equal((3, null), (options.Seed, options.DataFolder));

        List<string> tabs = [];
        bool firstScreenStands = false;
        DeepLinkManager.RegisterRoute("waiting", values => tabs.Add(values["tab"]));
        // The link is kept while the condition is false, and the first frame after it turns true
        // delivers it once.
        DeepLinkManager.HoldUntil(VantorelSDK.Instance, () => firstScreenStands);
        VantorelSDK.Instance.OpenURL(options.Link!);
        WebStub.Frame();
        Assert.Empty(tabs);
        firstScreenStands = true;
        WebStub.Frame();
        Assert.Equal(["food"], tabs);
    }

    /// <summary>
    /// The value of api_key is masked, while the rest of the address stays readable for the log.
    /// </summary>
    [Fact]
    public void LogLinesKeepSecretsOut() =>
        Assert.Equal("http://x/rest/?api_key=***&text=Bolt", WebAddress.ForLog(new Uri("http://x/rest/?api_key=abc123&text=Bolt")));

    /// <summary>
    /// Makes the stub the server of the Local environment. LocalAddress takes host and port without
    /// scheme or path, and it is set before the environment is chosen.
    /// </summary>
    private AWSManager SignInAtTheStub()
    {
        RemoteEnvironmentManager.LocalAddress = new Uri(_web.Address).Authority;
        RemoteEnvironmentManager.OverrideEnvironment(RemoteEnvironmentManager.Local);
        return new Node("Identity").AddComponent<AWSManager>();
    }
}
