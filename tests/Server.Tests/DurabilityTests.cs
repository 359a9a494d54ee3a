using System.Text.Json.Nodes;
using Klavern.Career;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Tests;

public class DurabilityTests
{
    private static readonly RaceRequest Debut = new() { HorseID = "1", RaceID = "introductory_01_1", ExhaustsHorse = true };

    [Fact]
    public async Task ACallSentAgainGetsItsAnswerWithoutBeingDoneAgain()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        Answer first = await client.Call(GameActions.Race, Debut, "one call");
        await client.Do<AdvanceMonthResponse>(GameActions.AdvanceMonth, new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] });
        await fixture.Restart();
        using SignedClient later = await SignedClient.Connect(fixture.Server.BaseAddress, client.Secret);
        Answer second = await later.Call(GameActions.Race, Debut, "one call");

        Assert.True(first.IsSuccess && second.IsSuccess);
        Assert.Equal(first.Payload["results"]!.ToJsonString(), second.Payload["results"]!.ToJsonString());
        // The hunks are those of today, a month later, and show a single start.
        Assert.Equal(1u, later.Read<GameState>(DataHunkIDs.GameState).CompletedMonths);
        Assert.Equal(1u, later.Read<Stable>(DataHunkIDs.Stable).Starts);
    }

    [Fact]
    public async Task AnUnreadableDocumentFallsBackToItsBackup()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        for (int i = 0; i < 2; i++) await client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "food_hay_1" });
        string document = Directory.GetFiles(Path.Combine(fixture.DataFolder, "players"), "*.json").Single();
        await File.WriteAllTextAsync(document, "{");
        await fixture.Restart();

        SignedClient later = await fixture.Join(client.Secret);
        Assert.Equal(1u, later.Read<Ledger>(DataHunkIDs.Ledger).PurchaseCounts["food_hay_1"]);
    }

    [Theory]
    [InlineData("\"Format\":1", "\"Format\":2", false)]
    [InlineData("\"stable\":", "\"stabel\":", true)]
    public async Task ASaveThatCannotBeUsedIsNamedAndLeftAsItIs(string sound, string changed, bool isBackupAlike)
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        await client.Do<PurchaseResponse>(GameActions.Purchase, new PurchaseRequest { OfferId = "food_hay_1" });
        foreach (string file in Directory.GetFiles(Path.Combine(fixture.DataFolder, "players"), isBackupAlike ? "*" : "*.json"))
            File.WriteAllText(file, System.Text.Encoding.UTF8.GetString(SealedJson.Unseal(File.ReadAllBytes(file))).Replace(sound, changed));
        string before = fixture.Files();
        await fixture.Restart();

        var refusal = await Assert.ThrowsAsync<InvalidOperationException>(() => fixture.Join(client.Secret));
        Assert.Contains("UNREADABLE_SAVE", refusal.Message);
        Assert.Equal(before, fixture.Files());
    }

    /// <summary>"Career crash 100" does the same with a hundred kills.</summary>
    [Fact]
    public async Task AKilledServerLosesNothingAndRepeatsNothing()
    {
        using var output = new StringWriter();
        Assert.True(await CrashTrial.Run(kills: 3, output), output.ToString());
    }

    [Fact]
    public void AFullDiskLetsTheLogAndSoTheGameEndInPeace()
    {
        if (!File.Exists("/dev/full")) return;
        string folder = Directory.CreateTempSubdirectory("log").FullName;
        File.CreateSymbolicLink(Path.Combine(folder, "server.log"), "/dev/full");
        using (var log = new ServerLog(folder)) log.Write("no room");
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>Two computers share a data folder, and one of them has the newer game.</summary>
    [Fact]
    public async Task WhatANewerVersionHasSavedSurvivesAnOlderOne()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        string save = Directory.GetFiles(Path.Combine(fixture.DataFolder, "players"), "*.json").Single();
        JsonNode document = JsonNode.Parse(SealedJson.Unseal(File.ReadAllBytes(save)))!;
        JsonNode stable = JsonNode.Parse(document["Hunks"]!["stable"]!["Content"]!.GetValue<string>())!;
        JsonNode notes = document["Notes"]!;
        foreach (JsonNode? part in new[] { document, notes, notes["Online"], stable, stable["horses"]![0] }) part!["saddles"] = 3;
        document["Hunks"]!["stable"]!["Content"] = stable.ToJsonString();
        File.WriteAllText(save, document.ToJsonString());
        await fixture.Restart();

        client = await fixture.Join(client.Secret);
        await client.Do<TrainHorseResponse>(GameActions.TrainHorse, new TrainHorseRequest
        {
            HorseId = "1", Surface = "dirt", Competition = "solo", Exertion = "light", UpdateTimeStamps = [], CompletedTutorialSteps = [],
        });
        Assert.Equal(5, fixture.Files().Split("saddles").Length - 1);
    }

    [Fact]
    public async Task WithoutRoomOnTheDiskNothingIsDoneUntilThereIsSome()
    {
        await using var fixture = new ServerFixture();
        SignedClient client = await fixture.Join();
        string before = fixture.Files(), inTheWay = Directory.GetFiles(Path.Combine(fixture.DataFolder, "players"), "*.json").Single() + ".new";
        Directory.CreateDirectory(inTheWay);
        var purchase = new PurchaseRequest { OfferId = "food_hay_1" };
        Assert.Equal("UNSAVED", (await client.Call(GameActions.Purchase, purchase, "one call")).ErrorType);
        Assert.Equal(before, fixture.Files());
        Directory.Delete(inTheWay);
        Assert.True((await client.Call(GameActions.Purchase, purchase, "one call")).IsSuccess);
    }

    [Fact]
    public async Task WhoeverReachesThePortCannotFillTheDiskWithTheLog()
    {
        await using var fixture = new ServerFixture();
        using var http = LocalServer.NewClient();
        var address = new Uri(fixture.Server.BaseAddress, "identity/" + new string('x', 4000));
        Assert.Equal(System.Net.HttpStatusCode.BadRequest, (await http.PostAsync(address, new StringContent("no JSON"))).StatusCode);
        Assert.InRange(LogSize(), 1, 400);

        using var log = new ServerLog(fixture.DataFolder);
        for (int i = 0; i < 2000; i++) log.Write(new string('x', 20_000));
        Assert.InRange(LogSize(), ServerLog.LargestSize, ServerLog.LargestSize * 2 + 100_000);

        long LogSize() => Directory.GetFiles(fixture.DataFolder, "server.log*").Sum(file => new FileInfo(file).Length);
    }
}
