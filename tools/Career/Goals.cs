using Klavern.Server;

namespace Klavern.Career;

/// <summary>Measures what a career should be like, with the same luck in every run, and prints goal and figure side by side.</summary>
public static partial class Goals
{
    private const int Cores = 3;

    /// <summary>A row of the table.</summary>
    /// <param name="Subject">Empty for a further goal of the same subject.</param>
    private sealed record Row(string Subject, string Goal, string Figure, bool IsMet);

    /// <param name="only">The name of a group of rows, where not all are wanted.</param>
    public static void Run(TextWriter output, string? only = null)
    {
        HorseGenes.Register();
        var calendar = new Calendar(Simulation.ContentFolder());
        RuleBook rules = calendar.RulesAt(MemoryClient.FirstDay);
        var groups = new Dictionary<string, Func<IEnumerable<Row>>>
        {
            ["races"] = () => Races(rules),
            ["foals"] = () => Foals(rules),
            ["seasons"] = () => [Ladder(rules)],
            ["offers"] = () => [Events(calendar), PretendMoney(rules)],
            ["beginners"] = () => Beginners(calendar, rules),
            ["training"] = () => Training(calendar, rules),
            ["careers"] = () => Careers(calendar, rules),
        };
        output.WriteLine($"{"",2} {"",-13} {"Goal",-58} Figure");
        foreach (Row row in groups.Where(group => only is null || group.Key == only).SelectMany(group => group.Value()))
            output.WriteLine($"{(row.IsMet ? "ok" : "--"),2} {row.Subject,-13} {row.Goal,-58} {row.Figure}");
    }

    /// <summary>Players in memory never wait, so each keeps a core busy.</summary>
    private static void Each(int count, Func<int, Task> play) =>
        Parallel.For(0, count, new ParallelOptions { MaxDegreeOfParallelism = Cores }, number => play(number).GetAwaiter().GetResult());
}
