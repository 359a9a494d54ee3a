using System.Diagnostics;
using System.Net.Sockets;
using Klavern.Model;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>
/// Kills a server process at random moments while players act, starts it again, and lets every player repeat the call it
/// got no answer to. In the end each acknowledged action must be there exactly once.
/// </summary>
public static class CrashTrial
{
    private const int Players = 12;
    private const string Key = "crash trial";

    private sealed class Tally
    {
        public int Months, Rests, Races, Uncertain;
    }

    public static async Task<bool> Run(int kills, TextWriter output)
    {
        string folder = Directory.CreateTempSubdirectory("klavern-crash-").FullName;
        int port = LocalServer.FreePort();
        Process server = await StartServer(folder, port);
        var tallies = new Dictionary<SignedClient, Tally>();
        try
        {
            for (int i = 0; i < Players; i++) tallies[await SignedClient.Connect(new Uri($"http://127.0.0.1:{port}/"), key: Key)] = new Tally();
            using var stop = new CancellationTokenSource();
            Task[] players = [.. tallies.Select(player => Task.Run(() => Play(player.Key, player.Value, stop.Token)))];
            for (int kill = 0; kill < kills; kill++)
            {
                await UntilAnswered(tallies, Random.Shared.Next(10, 80));
                server.Kill();
                await server.WaitForExitAsync();
                server = await StartServer(folder, port);
            }
            await stop.CancelAsync();
            await Task.WhenAll(players);

            int faults = 0;
            foreach (var (client, tally) in tallies) faults += await Compare(client, tally, output);
            output.WriteLine($"{kills} kills, {Answered(tallies)} actions, "
                + $"{tallies.Values.Sum(tally => tally.Uncertain)} attempts without an answer, {faults} actions lost or done twice.");
            return faults == 0;
        }
        finally
        {
            server.Kill();
            await server.WaitForExitAsync();
            foreach (SignedClient client in tallies.Keys) client.Dispose();
            Directory.Delete(folder, recursive: true);
        }
    }

    private static async Task UntilAnswered(Dictionary<SignedClient, Tally> tallies, int more)
    {
        int before = Answered(tallies);
        while (Answered(tallies) < before + more) await Task.Delay(Random.Shared.Next(1, 20));
    }

    private static int Answered(Dictionary<SignedClient, Tally> tallies) => tallies.Values.Sum(tally => tally.Months + tally.Rests + tally.Races);

    private static async Task Play(SignedClient client, Tally tally, CancellationToken stop)
    {
        var random = new Random();
        await Insist(client, GameActions.InitializeSession, new InitializeSessionRequest(), tally);
        while (!stop.IsCancellationRequested)
        {
            if (random.Next(3) == 0)
            {
                uint month = client.Read<GameState>(DataHunkIDs.GameState).CompletedMonths % 12;
                Answer race = await Insist(client, GameActions.Race,
                    new RaceRequest { HorseID = "1", RaceID = $"introductory_{month + 1:00}_1", ExhaustsHorse = true }, tally);
                if (race.IsSuccess) tally.Races++;
            }
            if ((await Insist(client, GameActions.Purchase, new PurchaseRequest { OfferId = "rest_paddock" }, tally)).IsSuccess) tally.Rests++;
            var advance = new AdvanceMonthRequest { CompletedTutorialSteps = [], UpdateTimeStamps = [] };
            if ((await Insist(client, GameActions.AdvanceMonth, advance, tally)).IsSuccess) tally.Months++;
        }
    }

    /// <summary>Sends the same call until it is answered.</summary>
    private static async Task<Answer> Insist(SignedClient client, string action, object request, Tally tally)
    {
        string callId = Guid.NewGuid().ToString("N");
        while (true)
        {
            try
            {
                return await client.Call(action, request, callId);
            }
            catch (Exception problem) when (problem is HttpRequestException or IOException or SocketException or TaskCanceledException)
            {
                tally.Uncertain++;
                await Task.Delay(20);
            }
        }
    }

    private static async Task<int> Compare(SignedClient client, Tally tally, TextWriter output)
    {
        await client.StartSession();
        GameState game = client.Read<GameState>(DataHunkIDs.GameState);
        Stable stable = client.Read<Stable>(DataHunkIDs.Stable);
        uint bought = client.Read<Ledger>(DataHunkIDs.Ledger).PurchaseCounts.GetValueOrDefault("rest_paddock");
        uint owned = client.Read<Inventory>(DataHunkIDs.Inventory).Items.Find(item => item.MyType == InventoryTypes.Rejuvenation)?.Number ?? 0;
        (string What, long Expected, long Found)[] counts =
            [("months", tally.Months, game.CompletedMonths), ("races", tally.Races, stable.Starts),
                ("purchases", tally.Rests, bought), ("items", tally.Rests, owned)];
        foreach (var (what, expected, found) in counts)
            if (expected != found) output.WriteLine($"{what}: {expected} acknowledged, {found} there");
        return (int)counts.Sum(count => Math.Abs(count.Expected - count.Found));
    }

    private static async Task<Process> StartServer(string folder, int port)
    {
        string settings = Path.Combine(folder, "settings.json");
        if (!File.Exists(settings)) File.WriteAllText(settings, """{"pointCap": 1000000}""");
        Process process = Process.Start(new ProcessStartInfo("dotnet")
        {
            ArgumentList = { typeof(LocalServer).Assembly.Location, folder, $"{port}", Simulation.ContentFolder(), settings },
            Environment = { ["KLAVERN_PUBLISHER_KEY"] = Key },
            RedirectStandardOutput = true,
        })!;
        string? line = await process.StandardOutput.ReadLineAsync();
        return line is not null ? process : throw new InvalidOperationException("The server did not start.");
    }
}
