using System.Net.Http.Json;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>Whether a career is worth playing on: many owners through many game years, day by day on the server's calendar.</summary>
public static class Generations
{
    private const string ControlToken = "career";
    private const int MostDays = 120;
    private static readonly DateTime FirstDay = new(2030, 3, 13, 12, 0, 0, DateTimeKind.Utc);

    public static async Task Run(int stables, int years, TextWriter output)
    {
        string folder = Directory.CreateTempSubdirectory("klavern-career-").FullName, content = Simulation.ContentFolder();
        await using LocalServer server = LocalServer.Start(folder,
            new ServerSettings { ContentFolder = content, ControlToken = ControlToken, Development = new DevelopmentSettings { Calendar = FirstDay } });
        var rules = new RuleBook(new ContentHost(content).Configuration);
        ThreadPool.SetMinThreads(64, 64);
        SignedClient[] clients = await Task.WhenAll(Enumerable.Range(0, stables + 1).Select(_ => SignedClient.Connect(server.BaseAddress)));
        Owner[] owners = [.. clients[1..].Select(client => new Owner(client, rules))];
        var ruined = new Owner(clients[0], rules);
        await ruined.Squander();

        int? comeback = null;
        for (int day = 0; day < MostDays && (comeback is null || owners.Any(owner => owner.Months.Count < years * 12)); day++)
        {
            await SetCalendar(server, FirstDay.AddDays(day));
            await Task.WhenAll(owners.Select(owner => owner.Visit(day + 1, years * 12)));
            if (comeback is null) await ruined.Visit(day + 1, int.MaxValue);
            if (ruined.Starts > 0) comeback ??= day + 1;
        }
        Print(owners, years, output);
        output.WriteLine($"With a retired horse and an empty wallet: back in a race {(comeback is null ? "never" : $"on day {comeback}")}");
        foreach (SignedClient client in clients) client.Dispose();
        await server.StopAsync();
        Directory.Delete(folder, recursive: true);
    }

    private static void Print(Owner[] owners, int years, TextWriter output)
    {
        output.WriteLine($"{owners.Length} stables, one visit a day; each column has the unlucky tenth and the middle");
        output.WriteLine($"{"year",4}{"day",10}{"generation",12}{"best horse",12}{"its talent",12}{"graded starts",15}{"cash",16}{"horseshoes",12}");
        for (int year = 1; year <= years; year++)
        {
            var all = owners.Select(owner => owner.Months[year * 12 - 1]).ToList();
            output.WriteLine(
                $"{year,4}{Pair(now => now.Day),10}{Pair(now => now.Generation),12}{Letters(now => now.BestGrade),12}{Letters(now => now.BestCeiling),12}"
                + $"{Pair(now => now.GradedStarts),15}{Pair(now => now.Cash),16}{Pair(now => now.Horseshoes),12}");

            long At(int percent, Func<Owner.Standing, long> value) => all.Select(value).Order().ElementAt(all.Count * percent / 100);
            string Pair(Func<Owner.Standing, long> value) => $"{At(10, value)} / {At(50, value)}";
            string Letters(Func<Owner.Standing, long> value) =>
                $"{Stats.Grade.ToCompoundLetter((int)At(10, value))} / {Stats.Grade.ToCompoundLetter((int)At(50, value))}";
        }
        output.WriteLine($"Stables that ever had no horse to race: {owners.Count(owner => owner.Months.Exists(month => month.Racers == 0))}");
    }

    private static async Task SetCalendar(LocalServer server, DateTime now)
    {
        using HttpClient http = LocalServer.NewClient();
        http.DefaultRequestHeaders.Add("x-control-token", ControlToken);
        (await http.PostAsJsonAsync(new Uri(server.BaseAddress, "control/settings"), new DevelopmentSettings { Calendar = now })).EnsureSuccessStatusCode();
    }
}
