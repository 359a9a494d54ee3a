using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>Thousands of races of ordinary horses, one after the other: odds against wins, and how exciting the finish was.</summary>
internal sealed class RaceFigures
{
    private const double Neck = 0.12;

    private readonly Dictionary<(bool IsPlayer, string Odds), (int Runs, int Wins)> _bands = [];
    private int _races, _leadChanges, _exciting;
    private double _board, _slowdown;

    /// <summary>What the chances of a board add up to.</summary>
    public double Board => _board / _races;

    /// <summary>The share of races whose lead changes in the last two furlongs.</summary>
    public double LeadChanges => (double)_leadChanges / _races;

    /// <summary>The share of races with such a change or a neck between the first two.</summary>
    public double Exciting => (double)_exciting / _races;

    /// <summary>By how many seconds the last furlong is slower than the second.</summary>
    public double Slowdown => _slowdown / _races;

    /// <summary>The odds that won more or less often than they promised, by more than two standard deviations.</summary>
    public (int Wrong, int All, string Worst) Bands()
    {
        var measured = _bands.Where(band => band.Value.Runs >= 200).Select(band =>
        {
            double chance = Runner.ChanceOf(band.Key.Odds), expected = band.Value.Runs * chance;
            return (band.Key.Odds, Error: (band.Value.Wins - expected) / Math.Sqrt(expected * (1 - chance)));
        }).ToArray();
        var (odds, error) = measured.MaxBy(band => Math.Abs(band.Error));
        return (measured.Count(band => Math.Abs(band.Error) > 2), measured.Length, $"{odds} by {error:+0.0;-0.0}");
    }

    /// <param name="results">By place.</param>
    private void Add(IEnumerable<HorseResult> results, HorseResult own)
    {
        HorseResult[] order = [.. results.OrderBy(result => result.FinishPosition)];
        _races++;
        _board += order.Sum(result => Runner.ChanceOf(result.Odds!));
        foreach (HorseResult result in order)
        {
            var (runs, wins) = _bands.GetValueOrDefault((result == own, result.Odds!));
            _bands[(result == own, result.Odds!)] = (runs + 1, wins + (result.FinishPosition == 1 ? 1 : 0));
        }
        double[][] times = [.. order.Select(result => result.FurlongTimes)];
        bool changes = Enumerable.Range(1, 2).Any(toGo => times.Min(run => run.SkipLast(toGo).Sum()) < times[0].SkipLast(toGo).Sum());
        if (changes) _leadChanges++;
        if (changes || times[1].Sum() - times[0].Sum() < Neck) _exciting++;
        _slowdown += times.Average(run => run[^1] - run[1]);
    }

    public static RaceFigures AtHome(RuleBook rules, int races)
    {
        var figures = new RaceFigures();
        var cards = rules.Races.Values.OfType<MonthlyRaceEvent>().ToArray();
        for (int number = 0; number < races; number++)
        {
            Turn turn = Trial.TurnOf(rules, number);
            OfflineRaceEvent race = cards[turn.Random.Next(cards.Length)];
            List<Runner> field = Field.Assemble(turn, Trial.Racer(turn.Random, race.Opponents?.TargetGrade ?? 0), race);
            Runner[] order = FinishOrder.Draw(field, turn.Random);
            var results = RaceDay.Results(order, race, FurlongTimes.Run(order, race, rules.RaceValues, turn.Random));
            figures.Add(results.Values, results[turn.PublicToken]);
        }
        return figures;
    }

    public static RaceFigures Online(RuleBook rules, int races)
    {
        var figures = new RaceFigures();
        for (int number = 0; number < races; number++)
        {
            RaceDetails details = Trial.RunOnline(rules, number, random => Trial.Racer(random)).Details();
            figures.Add(details.Results.Values, details.Results[details.Player.Signature]);
        }
        return figures;
    }
}
