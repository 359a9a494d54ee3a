/*
 * Sends requests that the server must turn down, and checks both the answer and that the players'
 * documents stay the same. One test walks through two tables: Requests holds calls with a wrong
 * action or payload, and Messages holds changes made to a message after it was signed. The steps
 * before the tables matter, since some rows are refused only because the same thing was done once
 * already. The other tests post broken JSON without a signature, and check who needs the key to
 * get in.
 */
using System.Net;
using System.Text;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

/// <summary>Nobody gets in, and nobody gets what is not his: every refused request leaves the player's file as it was.</summary>
public class RefusalTests
{
    private static readonly List<string> NoSteps = [];
    /// <summary>
    /// Shared by the setup, which buys it once, and by the table, where the same purchase then
    /// exceeds the cap.
    /// </summary>
    private static readonly PurchaseRequest Starter = new() { OfferId = "bundle_starter" };

    /// <summary>
    /// The rows count on horse 1 having trained on dirt, having run introductory_01_1 and on the
    /// starter bundle being bought. INVALID_REQUEST answers a readable payload that asks for
    /// something not allowed, MALFORMED_REQUEST a payload that does not fit its type, and
    /// INVALID_ACTION an unknown action name. The payload is a plain object so that anonymous
    /// objects can take shapes which the request types would not allow.
    /// </summary>
    private static readonly (string Case, string Action, object Payload, string Expected)[] Requests =
    [
        ("another player's horse", GameActions.TrainHorse, Training("2", "dirt"), "INVALID_REQUEST"),
        ("a second training in one month", GameActions.TrainHorse, Training("1", "dirt"), "INVALID_REQUEST"),
        ("a locked surface", GameActions.TrainHorse, Training("1", "water"), "INVALID_REQUEST"),
        ("food that is not owned", GameActions.FeedHorse, new FeedRequest { HorseId = "1", InventoryId = "item99" }, "INVALID_REQUEST"),
        ("an item of another kind as food", GameActions.RejuvenateHorse,
            new RejuvenateHorseRequest { HorseId = "1", InventoryId = "item1" }, "INVALID_REQUEST"),
        ("too little money", GameActions.Purchase, new PurchaseRequest { OfferId = "gacha_diamond_single" }, "INVALID_REQUEST"),
        ("real money without a receipt", GameActions.Purchase, new PurchaseRequest { OfferId = "horseshoes_100" }, "INVALID_REQUEST"),
        ("more of an offer than its cap", GameActions.Purchase, Starter, "INVALID_REQUEST"),
        ("an offer that does not exist", GameActions.Purchase, new PurchaseRequest { OfferId = "everything" }, "INVALID_REQUEST"),
        ("a name with forbidden signs", GameActions.SetTeamColors, Naming("<b>Star</b>"), "INVALID_REQUEST"),
        ("a name that is too long", GameActions.SetTeamColors, Naming(new string('a', 26)), "INVALID_REQUEST"),
        ("a second race in one month", GameActions.Race, Racing("introductory_01_1", exhausts: true), "INVALID_REQUEST"),
        ("a race that would leave the horse fresh", GameActions.Race, Racing("introductory_01_2", exhausts: false), "INVALID_REQUEST"),
        ("a race of another month", GameActions.Race, Racing("introductory_02_1", exhausts: true), "INVALID_REQUEST"),
        ("a race above the horse's class", GameActions.Race, Racing("gi_01_1", exhausts: true), "INVALID_REQUEST"),
        ("selling the last horse", GameActions.ManageHorses, new ManageHorsesRequest { HorseId = "1", RequestedAction = "sell" }, "INVALID_REQUEST"),
        ("a month without its steps", GameActions.AdvanceMonth, new AdvanceMonthRequest { UpdateTimeStamps = [] }, "INVALID_REQUEST"),
        ("a payload of another shape", GameActions.TrainHorse, new { horse_id = new[] { 1 } }, "MALFORMED_REQUEST"),
        ("a month without its stamps", GameActions.AdvanceMonth, new { tut_steps = NoSteps }, "MALFORMED_REQUEST"),
        ("an unknown action", "open-card-packs", new { }, "INVALID_ACTION"),
    ];

    /// <summary>
    /// Tamper gets the message after signing, so the signature still describes the message as it
    /// was before. Its second argument is the client of another player, from whom one row borrows a
    /// valid session token. The large body is 1,048,577 bytes, one more than a mebibyte.
    /// </summary>
    private static readonly (string Case, Action<HttpRequestMessage, SignedClient> Tamper, HttpStatusCode Expected)[] Messages =
    [
        ("no signature", (message, _) => message.Headers.Remove("Authorization"), HttpStatusCode.Forbidden),
        ("no session", (message, _) => message.Headers.Remove("x-amz-security-token"), HttpStatusCode.Forbidden),
        ("another player's session", (message, other) => Replace(message, "x-amz-security-token", other.Credentials.SessionToken), HttpStatusCode.Forbidden),
        ("a session of our own making", (message, _) => Replace(message, "x-amz-security-token", "dXMtZWFzdC0xOjF8S1R8OTk5.00"), HttpStatusCode.Forbidden),
        ("another body", (message, _) => message.Content = Body("""{"action":"advance-month","payload":{},"context":null}"""), HttpStatusCode.Forbidden),
        ("a foreign host", (message, _) => message.Headers.Host = "turf.example.com", HttpStatusCode.Forbidden),
        ("a foreign host with our port", (message, _) => message.Headers.Host = $"turf.example.com:{message.RequestUri!.Port}", HttpStatusCode.Forbidden),
        // Asks before it sends: the server hangs up on the rest, which could break off the answer, too.
        ("an oversized body", (message, _) => (message.Content, message.Headers.ExpectContinue) = (new ByteArrayContent(new byte[1024 * 1024 + 1]), true),
            HttpStatusCode.RequestEntityTooLarge),
    ];

    [Fact]
    public async Task ARefusedRequestChangesNothing()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join(), other = await fixture.Join();
        // These three calls must succeed before the snapshot is taken. They use up the month's
        // training and race of horse 1 and the cap of the starter bundle, on which the "second"
        // and "more than its cap" rows depend.
        await client.Do<TrainHorseResponse>(GameActions.TrainHorse, Training("1", "dirt"));
        await client.Do<RaceResponse>(GameActions.Race, Racing("introductory_01_1", exhausts: true));
        await client.Do<PurchaseResponse>(GameActions.Purchase, Starter);
        string before = fixture.Files();
        // Failures are gathered instead of asserted one by one, so a single run names each case
        // that went wrong.
        var wrong = new List<string>();

        foreach (var (name, action, payload, expected) in Requests)
            Expect(name, expected, (await client.Call(action, payload)).ErrorType);

        // The body is a well-formed request, which leaves the tampering as the reason for a
        // refusal.
        byte[] body = Encoding.UTF8.GetBytes("""{"action":"update-quests","payload":{},"context":null}""");
        foreach (var (name, tamper, expected) in Messages)
        {
            // Each case signs a new message, because HttpClient does not send the same message
            // object twice.
            HttpRequestMessage message = client.Sign(body, DateTime.UtcNow, "call");
            tamper(message, other);
            using HttpResponseMessage reply = await client.Send(message);
            Expect(name, expected.ToString(), reply.StatusCode.ToString());
            // A tampered message must not be taken for a late one, or the player would be told to
            // set a clock that is right.
            Assert.DoesNotContain("Signature expired", await reply.Content.ReadAsStringAsync());
        }

        // Only a good request with a wrong date tells the player to set the clock.
        using HttpResponseMessage late = await client.Send(client.Sign(body, DateTime.UtcNow.AddMinutes(-6), "call"));
        // The signature is six minutes old and otherwise untouched, so here the answer has to
        // mention the expiry.
        Expect("an outdated signature", "Forbidden", late.StatusCode.ToString());
        Assert.Contains("Signature expired", await late.Content.ReadAsStringAsync());
        Assert.Empty(wrong);

        void Expect(string name, string expected, string found)
        {
            if (found != expected) wrong.Add($"{name}: {found} instead of {expected}");
            // The comparison covers the documents of both players, so a request that harms the
            // other one is noticed too. It runs after each case, and once something has changed,
            // the later cases report it as well.
            if (fixture.Files() != before) wrong.Add($"{name}: changed the player");
        }
    }

    [Fact]
    public async Task ABadBodyIsNeverTheServersFailure()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        using var http = LocalServer.NewClient();
        // Four addresses times four bodies make sixteen posts. The bodies are a JSON null, an
        // array that breaks off, an object with a repeated key, and a list with a null in it.
        foreach (string address in (string[])["identity", "publisher/register", "publisher/receipts", "publisher/game/v3"])
            foreach (string body in (string[])["null", "[", """{"a":1,"a":2}""", """{"events":[null]}"""])
            {
                using HttpResponseMessage reply = await http.PostAsync(new Uri(fixture.Server.BaseAddress, address), Body(body));
                // A refusal and an acceptance are both fine here; only a status of 500 or more
                // counts as the server's failure.
                Assert.True(reply.StatusCode < HttpStatusCode.InternalServerError, $"{address} {body}");
            }
        // A null among the quest IDs must not upset the signed action either, and this call has to
        // succeed.
        Assert.True((await client.Call(GameActions.ClaimQuestAwards, new { claimedQuestId = new string?[] { null } })).IsSuccess);
    }

    /// <summary>Every user of the machine can reach the port, and each new player takes room on the disk.</summary>
    [Fact]
    public async Task ANewPlayerNeedsTheGamesKeyAndASavedOneNeedsNone()
    {
        await using var fixture = new ServerFixture();
        SignedClient saved = await fixture.Join();
        // The restart keeps the data folder, so the player who joined before is still known by his
        // secret when the key comes into force.
        await fixture.Restart(key: "the game's");
        await fixture.Rejoin(saved);
        // Join passes no key and no secret, so the server sees a new player without the key and
        // answers 403.
        var refusal = await Assert.ThrowsAsync<HttpRequestException>(() => fixture.Join());
        Assert.Equal(HttpStatusCode.Forbidden, refusal.StatusCode);
        using SignedClient fresh = await SignedClient.Connect(fixture.Server.BaseAddress, key: "the game's");
        await fresh.StartSession();
        // One document belongs to the saved player and one to the fresh one, so the refused
        // attempt has left none behind.
        Assert.Equal(2, Directory.GetFiles(Path.Combine(fixture.DataFolder, "players"), "*.json").Length);
    }

    private static TrainHorseRequest Training(string horse, string surface) =>
        new() { HorseId = horse, Surface = surface, Competition = "solo", Exertion = "light" };
    private static SetTeamColorsRequest Naming(string name) => new() { HorseId = "1", HorseName = name, TeamColors = TeamColorRules.Default };
    private static RaceRequest Racing(string race, bool exhausts) => new() { HorseID = "1", RaceID = race, ExhaustsHorse = exhausts };
    /// <summary>
    /// The content type is set by hand, because a ByteArrayContent has none of its own.
    /// </summary>
    private static ByteArrayContent Body(string text) => new(Encoding.UTF8.GetBytes(text)) { Headers = { ContentType = new("application/json") } };

    private static void Replace(HttpRequestMessage message, string header, string value)
    {
        // Without the removal, Add would append a second value to the header instead of replacing
        // the first.
        message.Headers.Remove(header);
        message.Headers.Add(header, value);
    }
}
