/*
 * Compares what the tracking calls leave behind: records in the ready file, lines in the server's
 * attribution log and calls in the engagement tracker's log. Most tests start the SDK, make one
 * call and read the file it ends in. The operations table pairs each call with the text its record
 * must give, so a new operation needs only a new entry there.
 */
using System.Text.Json.Nodes;
using static Klavern.PublisherSdk.EconomyWrapper;

namespace Klavern.Tests;

public sealed class TrackingTests : SdkTest
{
    /// <summary>
    /// A negative amount is spent and a positive one gained: 50 cash for 2 hay.
    /// </summary>
    private static readonly EconomyWrapper[] Trade = [CreateSoftCurrency("cash", -50), CreateItem("hay", 2)];

    /// <summary>
    /// The expected text is the event's name followed by its attributes in written order. The calls
    /// are lambdas because the table is built once, while each test has its own SDK instance. Empty
    /// arguments leave no attribute, as the missing screen_prev of "screen" shows, and an event
    /// that is too long or holds a forbidden pair of braces is replaced by an error.tracking
    /// record.
    /// </summary>
    private static readonly Dictionary<string, (Action Track, string Expected)> Operations = new()
    {
        ["screen"] = (() => Sdk.TrackScreenChange("Stable", ""), "screen.change screen_next=Stable"),
        ["milestone"] = (() => Sdk.TrackMilestone("race", 0, 2, []),
            "milestone.progression milestone_type=race milestone_level=0 milestone_version=2 economy_delta={}"),
        ["connect"] = (() => Sdk.TrackConnect(ConnectedNetworks.GooglePlay, "gift"), "auth.login auth_provider=googleplay"),
        ["reward"] = (() => Sdk.TrackClaimedReward("daily", "d3", null, 3),
            """economy.transaction economy_action=Reward event_custom={"type":"daily","reward_id":"d3","consecutive_days":"3"}"""),
        ["currency"] = (() => Sdk.TrackGameCurrencyChange("buy", Trade, "Hé\n", 2, ""),
            """economy.transaction economy_action=buy economy_delta={"cash":-50,"hay":2} """
            + """event_custom={"action":"buy","product_id":"H\u00e9\n","quantity":2}"""),
        ["store closed"] = (() => Sdk.TrackIapStore(IapStoreActions.Close, "home"), "screen.change screen_next=home screen_prev=iapstore"),
        ["failed purchase"] = (() => Sdk.TrackIAP(IapTrackingTypes.PurchaseFailed, 1.99, "", "shoes", null, "", "store", Trade),
            """iap.purchasefail iap_sku=shoes iap_quantity=1 iap_price=1.99 iap_store=google event_custom={"location":"store"}"""),
        ["push"] = (() => Sdk.LaunchFromPushNotification("""{"a":"b","n":1}"""), """crm.push.open event_custom={"a":"\"b\"","n":"1"}"""),
        ["too long"] = (() => Sdk.EventService.TrackEvent("long", ("text", new string('x', 64_000))),
            "error.tracking error_message=EVENT_TOO_BIG error_event_name=long"),
        ["braces"] = (() => Sdk.TrackCustomEvent("a}{b"), "error.tracking error_message=EVENT_INVALID_CHARACTER_COMBO error_event_name=aERRORb"),
    };

    /// <summary>
    /// Only names go to the theory; the test looks up the call and the expected text itself.
    /// </summary>
    public static TheoryData<string> OperationNames => [.. Operations.Keys];

    [Theory]
    [MemberData(nameof(OperationNames))]
    public void AnOperationMakesTheRecordThatTheCollectorKnows(string name)
    {
        Start();
        Operations[name].Track();
        // Start has already recorded session.start, so the operation's record is the last.
        var record = Recorded("")[^1];
        // Members from event_version on are left out of the comparison, so an attribute written
        // after it would go unnoticed.
        var attributes = record.TakeWhile(member => member.Key != "event_version").Select(member => $" {member.Key}={member.Value}");
        Assert.Equal(Operations[name].Expected, NameOf(record) + string.Concat(attributes));
    }

    /// <summary>
    /// Exactly three minutes, 180,000 ms, still belong to the old session; one more begins a new
    /// one, and so does a clock that went backwards.
    /// </summary>
    [Theory]
    [InlineData(180_000, false)]
    [InlineData(180_001, true)]
    [InlineData(-1, true)]
    public void ALongAbsenceBeginsANewSession(int milliseconds, bool isNew)
    {
        Start();
        // A new session makes the server's time unready again, and with the server gone no answer
        // can make it ready before the last check.
        StopServer();
        string session = Sdk.EventService.GetCurrentSessionId();
        Sdk.EventService.OnApplicationFocus(false);
        Now = Now.AddMilliseconds(milliseconds);
        Sdk.EventService.OnApplicationFocus(true);

        var back = Assert.Single(Recorded("focus.in"));
        // The focus.in record still carries the old session's id, even when a new session follows.
        // The whole duration is the absence, and the focused part is 0 because no time passed
        // before the focus was lost.
        Assert.Equal((session, milliseconds, 0), ((string)back["session_id"]!, (int)back["session_duration"]!, (int)back["session_duration_focused"]!));
        Assert.Equal((isNew, isNew), (Sdk.EventService.GetCurrentSessionId() != session, !VtTimeKeeper.ServerTimeReady));
    }

    [Fact]
    public void TutorialStepsKnowTheTimeBetweenThemAndThePlayersNameNeedsConsent()
    {
        Start();
        Sdk.TrackFtueStep("hello", 1, 3);
        Now = Now.AddSeconds(8);
        Sdk.TrackFtueStep("race", 2, 3);
        var steps = Recorded("milestone").ConvertAll(record => JsonNode.Parse((string)record["event_custom"]!)!.AsObject());
        // The first step has no predecessor, so it carries no time_since_last; the second reports
        // the 8 seconds by which Now was moved.
        Assert.Equal(["step"], steps[0].Select(member => member.Key));
        Assert.Equal(8, (double)steps[1]["time_since_last"]!, 3);

        VantorelSDK.SetPlayerKnownProperty(PlayerProperties.KnownProperties.FirstName, "Ada");
        // The name is kept but withheld; giving consent brings it out without setting it again.
        Assert.DoesNotContain("Ada", VtEventService.GlobalEventData);
        VtUserConsent.HasConsent = true;
        Assert.Contains("\"player_name_first\":\"Ada\"", VtEventService.GlobalEventData);
    }

    [Fact]
    public void AmountsOfItemsAreWrittenAsTextsAndTheLastOneCounts()
    {
        var items = new EconomyItemWrapper();
        items.AddItem("hay", 2);
        items.AddItem("hay", -3000);

        // The second amount replaces the first instead of adding to it, which would give -2998.
        Assert.Equal("""{"hay":"-3000"}""", items.ToJsonString());
    }

    /// <summary>
    /// A pretended purchase counts as spend but not as revenue; a failed one counts as neither.
    /// </summary>
    [Theory]
    [InlineData(IapTrackingTypes.Success, "GPA.1", "USD", "evtname=buy_iap", "1.99")]
    [InlineData(IapTrackingTypes.Success, "PRETEND.1", "", "evtname_sub=TestPurchase", "1.99")]
    [InlineData(IapTrackingTypes.PurchaseFailed, "GPA.1", "USD", "evtname_sub=PurchaseFailed", null)]
    public void OnlyARealPurchaseIsRevenueAndOnlyAFailedOneIsNoSpend(IapTrackingTypes type,
        string transaction, string currency, string parameter, string? spend)
    {
        Start();
        Sdk.TrackIAP(type, 1.99, currency, "shoes", "receipt", transaction, "store");
        Until(() =>
        {
            // Until's own frames let no time pass, so each try moves the clock a quarter second
            // for whatever is sent only after a delay.
            Pass(0.25);
            return File.Exists(DataFolder.PathOf("server/attribution.log"))
                && File.ReadAllText(DataFolder.PathOf("server/attribution.log")).Contains("sku=shoes");
        });
        var sent = Lines("server/attribution.log")[^1];
        Assert.Contains(parameter, sent["parameters"]!.AsArray().Select(entry => (string)entry!));
        Assert.Equal(parameter == "evtname=buy_iap", sent["revenue"] != null);
        Assert.Equal(spend, VantorelSDK.PlayerProperties!.Custom.GetValueOrDefault("local_spend"));
    }

    [Fact]
    public void TheEngagementTrackerHearsWhatIsMeantForIt()
    {
        // Set before Start, or the tracker would miss app.start.
        Sdk.UseEngagementTracker(new SwrveTracker(new LocalEngagementService()));
        Start();
        Assert.Contains("app.start", File.ReadAllText(DataFolder.PathOf("Vantorel/engagement.log")));

        Assert.Empty(Calls(() => Sdk.TrackCustomEvent("not for it")));
        // The trade becomes one Purchase of 2 hay for 50 cash and one CurrencyGiven for the hay;
        // the oats, with an amount of 0, cause no call.
        Assert.Equal(["""{"Purchase":["hay","cash",50,2]}""", """{"CurrencyGiven":["hay",2]}"""],
            Calls(() => Sdk.TrackGameCurrencyChange("buy", [.. Trade, CreateItem("oats", 0)], "hay", 2)));
        Assert.Equal(["""{"UserUpdate":[{"profile_city":"Saltmarsh"}]}"""],
            Calls(() => VantorelSDK.SetPlayerKnownProperty(PlayerProperties.KnownProperties.City, "Saltmarsh")));
        // The SDK's own player_id wins over the one the caller passes.
        Assert.Contains("\"player_id\":\"player-1\"",
            Calls(() => Sdk.TrackCustomEvent("mine", new Dictionary<string, object?> { ["player_id"] = "other" }, isCrmEvent: true))[0]);
        // The receipt decides the call: one with json and signature gives IapGooglePlay, an
        // unreadable one falls back to Iap, and a pretended transaction is only a named event.
        Assert.StartsWith("""{"IapGooglePlay""", Purchase("GPA.1", """{"json":"j","signature":"s"}"""));
        Assert.StartsWith("""{"Iap":[1,""", Purchase("GPA.1", "unreadable"));
        Assert.StartsWith("""{"NamedEvent":["iap.test""", Purchase("PRETEND.1", "unreadable"));

        static string Purchase(string transaction, string receipt) =>
            Calls(() => Sdk.TrackIAP(IapTrackingTypes.Success, 1, "USD", "shoes", receipt, transaction, null))[^1];

        static string[] Calls(Action track)
        {
            // Emptied first, so that the lines read afterwards come from this call alone. No frame
            // runs in between, so the tracker has to write at once.
            File.WriteAllText(DataFolder.PathOf("Vantorel/engagement.log"), "");
            track();
            return File.ReadAllLines(DataFolder.PathOf("Vantorel/engagement.log"));
        }
    }
}
