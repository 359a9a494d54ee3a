namespace Klavern;

/// <summary>The split times of a race. They follow from the server's times alone, so they need no replay.</summary>
public sealed class SplitTimeAnalyzer
{
    public SplitTimeAnalyzer(RaceResult race)
        : this(race.Race.Conditions.Distance!.Value, [.. race.Results.Select(entry => (entry.Entrant.Horse.Name, entry.Result.FurlongTimes))]) { }

    /// <param name="runners">In the order of their finish, which settles ties.</param>
    public SplitTimeAnalyzer(int furlongs, IReadOnlyList<(string Name, double[] FurlongTimes)> runners)
    {
        for (int from = 0; from < furlongs; from += 2)
        {
            int post = Math.Min(from + 2, furlongs);
            var (name, times) = runners.MinBy(runner => runner.FurlongTimes[..post].Sum());
            Splits.Add(new Split(post, name, times[from..post].Sum(), times[..post].Sum()));
        }
        Splits[^1].SetAsFinal();
    }

    public List<Split> Splits { get; } = [];

    public List<Split> GetSplitsKnownAtTime(double playbackTime) => Splits.FindAll(split => split.TimePassed < playbackTime);
}
