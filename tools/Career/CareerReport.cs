using System.Collections.Concurrent;
using Klavern.Model;
using Klavern.Scheduling;
using Klavern.Server;

namespace Klavern.Career;

/// <summary>What many careers have in common; filled by all trainers at once.</summary>
public sealed class CareerReport
{
    private readonly Lock _lock = new();
    private readonly SortedDictionary<int, (double Cash, int Count, Dictionary<string, int> Tiers, double Trained)> _months = [];
    private readonly int[] _places = new int[9];
    private readonly SortedDictionary<RaceTiers, (int Races, int Wins, double Expected)> _classes = [];
    private readonly List<int> _monthsToExpert = [];
    private readonly SortedDictionary<uint, int> _firstWins = [];
    private readonly List<int> _firstRaces = [];
    private readonly HashSet<string> _excuses = [];
    private double _expectedWins, _variance, _expectedRivalWins, _prize, _leadChanges;
    private int _wins, _rivalWins, _races, _trainings, _tooDear;

    /// <summary>Values that must never have been sent, with their paths.</summary>
    public ConcurrentBag<string> Violations { get; } = [];

    public int Races => _races;

    /// <summary>What the odds promise of each purse, with the lower places, less the entry fees: prize money without its luck.</summary>
    public double PromisedPrizes { get; private set; }

    /// <summary>How many skills each stable's first three races revealed, on average.</summary>
    public double SkillsRevealed => _firstRaces.Average();

    /// <summary>What the jockeys of beaten horses blamed.</summary>
    public IReadOnlySet<string> Excuses => _excuses;

    /// <summary>How many stables had won by that start.</summary>
    public int FirstWinsBy(uint start) => _firstWins.Where(entry => entry.Key <= start).Sum(entry => entry.Value);
    public int RivalWins => _rivalWins;
    public double ExpectedRivalWins => _expectedRivalWins;

    /// <summary>How many standard deviations the wins are from what the odds promised.</summary>
    public double WinError => (_wins - _expectedWins) / Math.Sqrt(_variance);

    /// <param name="starts">The stable's before this one.</param>
    public void RaceRun(RaceResponse reply, RaceEvent race, uint starts, uint wins)
    {
        foreach (Violation violation in Validator.Check(reply, race)) Violations.Add(violation.ToString());
        HorseResult own = reply.Results[reply.UserSignature];
        lock (_lock)
        {
            PromisedPrizes += PromisedOf(reply, race) - race.EntryFee.Cash.Value;
            if (starts < 3) _firstRaces.Add(reply.LearnedSkills.Count);
            if (own.FinishPosition > 1) _excuses.Add(reply.StrongestEffect ?? "");
            if (wins == 0)
            {
                // The draw favours a stable that has never won, so its races say nothing about the odds.
                if (own.FinishPosition == 1) _firstWins[starts + 1] = _firstWins.GetValueOrDefault(starts + 1) + 1;
                return;
            }
            _races++;
            _places[own.FinishPosition]++;
            _prize += own.Winnings.Cash;
            _leadChanges += LeadChanges(reply.Results.Values);
            foreach (var (key, result) in reply.Results)
            {
                double chance = Runner.ChanceOf(result.Odds);
                if (key != reply.UserSignature)
                {
                    _expectedRivalWins += chance;
                    _rivalWins += result.FinishPosition == 1 ? 1 : 0;
                    continue;
                }
                var known = _classes.GetValueOrDefault(race.Tier);
                _classes[race.Tier] = (known.Races + 1, known.Wins + (result.FinishPosition == 1 ? 1 : 0), known.Expected + chance);
                _expectedWins += chance;
                _variance += chance * (1 - chance);
                _wins += result.FinishPosition == 1 ? 1 : 0;
            }
        }
    }

    private static double PromisedOf(RaceResponse reply, RaceEvent race)
    {
        double own = Runner.ChanceOf(reply.Results[reply.UserSignature].Odds!);
        double[] rivals = [.. reply.Results.Where(result => result.Key != reply.UserSignature).Select(result => Runner.ChanceOf(result.Value.Odds!))];
        return FromPlace(1, own / (1 - own) * rivals.Sum(), rivals);

        double FromPlace(int place, double weight, double[] others)
        {
            double all = weight + others.Sum(), prize = weight / all * PurseShares.Of(race.Purse, place).Cash.Value;
            return place == PurseShares.PaidPlaces ? prize
                : prize + others.Select((other, i) => other / all * FromPlace(place + 1, weight, [.. others[..i], .. others[(i + 1)..]])).Sum();
        }
    }

    public void TrainingDone() => Interlocked.Increment(ref _trainings);
    public void TrainingTooDear() => Interlocked.Increment(ref _tooDear);

    public void BecameExpert(int months)
    {
        lock (_lock) _monthsToExpert.Add(months);
    }

    public void MonthPassed(int month, Stable stable, GameState game)
    {
        Horse horse = stable.Horses[0];
        var rating = horse.Rating();
        lock (_lock)
        {
            var sum = _months.TryGetValue(month, out var known) ? known : (0, 0, [], 0);
            sum.Cash += game.CashBalance;
            sum.Count++;
            sum.Trained += (rating.Value - rating.Minimum) / (double)(rating.Maximum - rating.Minimum);
            sum.Tiers[horse.RaceTier] = sum.Tiers.GetValueOrDefault(horse.RaceTier) + 1;
            _months[month] = sum;
        }
    }

    public void Validate(SignedClient client, RuleBook rules, DateTime now)
    {
        var validator = new Validator(new ValidationContext
        {
            Now = new BkDateTime(now), StudIds = rules.Studs.BreedersByID.Keys, QuestIds = rules.QuestIds,
        });
        foreach (var (id, hunk) in client.Hunks)
            foreach (Violation violation in validator.CheckContent(id, hunk.Content)) Violations.Add(violation.ToString());
    }

    public void Print(TextWriter output)
    {
        output.WriteLine($"Races              {_races}");
        output.WriteLine($"Wins               {_wins}, the odds promised {_expectedWins:0.0} ({WinError:+0.0;-0.0} standard deviations); "
            + $"one race of {(double)_races / _wins:0.0}");
        output.WriteLine(
            $"Rivals' wins       {_rivalWins}, their odds promised {_expectedRivalWins:0.0} ({100.0 * _rivalWins / _expectedRivalWins - 100:+0;-0} %)");
        string places = string.Join("  ", _places.Skip(1).Select(count => $"{100.0 * count / _races:0}%"));
        output.WriteLine($"Places 1 to 8      {places}; first four {100.0 * _places.Skip(1).Take(4).Sum() / _races:0}%");
        output.WriteLine($"Prize money        {_prize / _races:0} a race");
        output.WriteLine($"Changes of lead    {_leadChanges / _races:0.0} a race");
        output.WriteLine($"Trainings          {_trainings}, too dear {_tooDear}");
        output.WriteLine($"Validator          {(Violations.IsEmpty ? "no findings" : $"{Violations.Count} findings")}");
        foreach (string violation in Violations.Distinct().Take(10)) output.WriteLine("  " + violation);
        output.WriteLine();
        output.WriteLine("Class         Races    Won  Promised");
        foreach (var (tier, runs) in _classes)
            output.WriteLine($"{tier,-13} {runs.Races,5} {100.0 * runs.Wins / runs.Races,5:0.0}% {100 * runs.Expected / runs.Races,8:0.0}%");
        if (_monthsToExpert.Count > 0)
            output.WriteLine($"EXPERT after      {_monthsToExpert.Average():0} months, for the {_monthsToExpert.Count} stables that came so far");
        output.WriteLine();
        output.WriteLine("Month     Cash  Trained  Tiers");
        foreach (var (month, sum) in _months.Where(entry => entry.Key % 6 == 5 || entry.Key == 0))
        {
            var tiers = sum.Tiers.OrderByDescending(tier => tier.Value).Select(tier => $"{tier.Key} {100 * tier.Value / sum.Count}%");
            output.WriteLine($"{month + 1,5} {sum.Cash / sum.Count,8:0} {100 * sum.Trained / sum.Count,7:0}%  {string.Join(", ", tiers)}");
        }
    }

    private static int LeadChanges(IReadOnlyCollection<HorseResult> results)
    {
        double[][] times = [.. results.Select(result => result.FurlongTimes)];
        double[] run = new double[times.Length];
        int leader = -1, changes = 0;
        for (int furlong = 0; furlong < times[0].Length; furlong++)
        {
            for (int i = 0; i < run.Length; i++) run[i] += times[i][furlong];
            int first = Array.IndexOf(run, run.Min());
            if (leader >= 0 && first != leader) changes++;
            leader = first;
        }
        return changes;
    }
}
