using System.Text.Json.Nodes;
using Klavern.Engine;

namespace Klavern;

/// <summary>Compares what has reached the collector with what was played.</summary>
internal sealed class AnalyticsPilotAid : PilotAid
{
    public override Dictionary<string, Func<string, string?>> Checks => new() { ["reported-money"] = CompareMoney, ["reported-steps"] = CompareSteps };

    private static IEnumerable<JsonNode> Collected =>
        DataFolder.PathOf("server", "analytics.log") is var log && File.Exists(log) ? File.ReadAllLines(log).Select(line => JsonNode.Parse(line)!) : [];

    /// <param name="start">Cash, horseshoes and, where none came back meanwhile, action points at the script's start.</param>
    private static string? CompareMoney(string start)
    {
        // A daily gift is told of when it reaches the inbox, and again when it is claimed: only that moves money.
        var deltas = Collected.Where(record => record["milestone_type"]?.ToString() != "daily_reward")
            .Select(record => record["economy_delta"]?.ToString()).OfType<string>().Select(delta => JsonNode.Parse(delta)!).ToList();
        string implied = $"{User.Wallet.Cash - Sum(EconomyDelta.SOFT_CURRENCY)},{User.Wallet.Horseshoes - Sum(EconomyDelta.HARD_CURRENCY)}";
        if (start.Count(',') > 1) implied += $",{User.Wallet.Actions - Sum(EconomyDelta.ACTIONS)}";
        return implied == start ? null : $"by the reports the wallet began with {implied}";

        long Sum(string currency) => deltas.Sum(delta => delta[currency]?.GetValue<long>() ?? 0);
    }

    /// <param name="numbers">Of the tutorial's steps, in the order in which they must have been reported.</param>
    private static string? CompareSteps(string numbers)
    {
        string reported = string.Join(',',
            Collected.Where(record => record["milestone_type"]?.ToString() == "Ftue").Select(record => record["milestone_level"]));
        return reported == numbers ? null : $"the reported steps are {reported}";
    }
}
