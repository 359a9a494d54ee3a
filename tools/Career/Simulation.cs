using System.Diagnostics;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>Many careers at once against one server, through its real address. Keys, secrets and date are fixed, so each run is the same.</summary>
public static class Simulation
{
    private static readonly DateTime Start = new(2030, 5, 6, 0, 0, 0, DateTimeKind.Utc);

    /// <summary>Action points enough for every month, so that nobody waits for them.</summary>
    private static readonly DevelopmentSettings Settings = new() { PointCap = 1_000_000, Calendar = Start };

    public static async Task<CareerReport> Run(int stables, int months, TextWriter output)
    {
        string folder = Directory.CreateTempSubdirectory("klavern-career-").FullName;
        string content = ContentFolder();
        var installation = new Installation { Key = Convert.ToBase64String(new byte[32]), Seed = 1 };
        KeyFile.LoadOrCreate(Path.Combine(folder, "installation.json"), _ => false, () => installation);
        await using LocalServer server = LocalServer.Start(folder, new ServerSettings { ContentFolder = content, Development = Settings });
        var rules = new RuleBook(EventCalendar.Dated(new ContentHost(content).Configuration, EventCalendar.PeriodAt(Start)));
        var report = new CareerReport();
        // Every save waits for the disk; with few threads the other stables would wait for it, too.
        ThreadPool.SetMinThreads(64, 64);

        SignedClient[] clients = await Task.WhenAll(Enumerable.Range(0, stables).Select(number => SignedClient.Connect(server.BaseAddress, $"{number:D32}")));
        var watch = Stopwatch.StartNew();
        await Task.WhenAll(clients.Select(client => new Trainer(client, rules, report).Play(months)));
        foreach (SignedClient client in clients) report.Validate(client, rules, now: Start.AddHours(1));
        double[] times = [.. clients.SelectMany(client => client.AnswerTimes).Select(time => time.TotalMilliseconds).Order()];
        output.WriteLine($"{stables} stables, {months} months: {times.Length} requests in {watch.Elapsed.TotalSeconds:0.0} s, "
            + $"{times.Length / watch.Elapsed.TotalSeconds:0} a second; "
            + $"median {times[times.Length / 2]:0.0} ms, 99th percentile {times[times.Length * 99 / 100]:0.0} ms");

        TimeSpan[] alone = await Alone(server, rules);
        output.WriteLine($"One stable alone: median {alone.Order().ElementAt(alone.Length / 2).TotalMilliseconds:0.0} ms an action");
        output.WriteLine();
        foreach (SignedClient client in clients) client.Dispose();
        await server.StopAsync();
        Directory.Delete(folder, recursive: true);
        return report;
    }

    private static async Task<TimeSpan[]> Alone(LocalServer server, RuleBook rules)
    {
        using SignedClient client = await SignedClient.Connect(server.BaseAddress);
        await new Trainer(client, rules, new CareerReport()).Play(12);
        return [.. client.AnswerTimes];
    }

    /// <summary>The content folder of the repository that this runs in.</summary>
    public static string ContentFolder()
    {
        for (DirectoryInfo? folder = new(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
            if (File.Exists(Path.Combine(folder.FullName, "Klavern.slnx"))) return Path.Combine(folder.FullName, "content");
        throw new DirectoryNotFoundException("Run this inside the repository.");
    }
}
