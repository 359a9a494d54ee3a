/*
 * Buys horseshoes in the store of a running server and redeems the receipts through the game's
 * purchase action. Receipts that are forged, or belong to another product, buyer or server, are
 * refused first. Then the genuine one is redeemed, which shows that the refusals did not use it
 * up.
 */
using System.Net.Http.Json;
using System.Text;
using System.Text.Json.Nodes;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public class ReceiptTests
{
    private const string Small = "klavern.turf.horseshoes.100", Large = "klavern.turf.horseshoes.4000";

    private static async Task<string> Pay(ServerFixture store, SignedClient buyer, string product)
    {
        using HttpClient http = LocalServer.NewClient();
        using var answer = await http.PostAsJsonAsync(new Uri(store.Server.BaseAddress, "store/purchase"),
            new { product_id = product, buyer = buyer.Credentials.IdentityId });
        return (string)JsonNode.Parse(await answer.Content.ReadAsStringAsync())!["receipt"]!;
    }

    private static Task<Answer> Redeem(SignedClient client, string offer, string receipt) =>
        client.Call(GameActions.Purchase, new PurchaseRequest { OfferId = offer, IAPData = receipt });

    [Fact]
    public async Task OnlyTheBuyersOwnReceiptForThatProductDeliversAndOnlyOnce()
    {
        await using ServerFixture fixture = new(), elsewhere = new();
        SignedClient client = await fixture.Join(), other = await fixture.Join();
        uint before = client.Read<GameState>(DataHunkIDs.GameState).HorseshoesBalance;
        string genuine = await Pay(fixture, client, Small);

        string[] halves = PayloadOf(genuine).Split('.');
        // The first half of the payload is Base64 text that names the product. Only that name is
        // swapped, and the second half stays as issued, so the two no longer belong together.
        string upgraded = Convert.ToBase64String(Encoding.UTF8.GetBytes(Encoding.UTF8.GetString(Convert.FromBase64String(halves[0])).Replace(Small, Large)));
        // The genuine receipt is in this list because it paid for 100 horseshoes and is presented
        // here for the offer of 4,000.
        string[] refused =
        [
            "paid, honestly", "[]", """{"Payload":7}""", genuine, new JsonObject { ["Payload"] = $"{upgraded}.{halves[1]}" }.ToJsonString(),
            await Pay(fixture, other, Large), await Pay(elsewhere, client, Large),
        ];
        foreach (string receipt in refused) Assert.Equal("InvalidReceipt", (await Redeem(client, "horseshoes_4000", receipt)).ErrorMessage);

        string relabelled = new JsonObject { ["TransactionID"] = "another", ["Payload"] = PayloadOf(genuine) }.ToJsonString();
        // Repeats are answered with success, yet the balance below rises by 100 and not 300. The
        // new TransactionID does not help, as the payload is the same.
        foreach (string receipt in (string[])[genuine, genuine, relabelled]) Assert.True((await Redeem(client, "horseshoes_100", receipt)).IsSuccess);
        Assert.Equal(before + 100, client.Read<GameState>(DataHunkIDs.GameState).HorseshoesBalance);

        static string PayloadOf(string text) => (string)JsonNode.Parse(text)!["Payload"]!;
    }
}
