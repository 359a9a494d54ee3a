using System.Collections.Concurrent;

namespace Klavern.Server;

/// <summary>Fault injection for developers: delays, refusals and lost replies on their way to the game. Players' calls pass untouched.</summary>
internal sealed class Disturbances(ServerSettings settings, ServerLog log)
{
    private readonly ConcurrentDictionary<string, int> _flakyTries = new();

    /// <summary>The answer, or null when the connection is to be dropped.</summary>
    public async Task<byte[]?> Around(byte[] call, string callKey, Func<Task<byte[]>> answer, CancellationToken abandoned)
    {
        var rules = settings.Development.Answers;
        if (rules.Count == 0 || !Envelope.TryRead(call, out string name, out _)) return await answer();
        if ((rules.GetValueOrDefault(name) ?? rules.GetValueOrDefault("*")) is not { } rule) return await answer();

        if (rule.Flaky)
        {
            int tries = _flakyTries.AddOrUpdate(callKey, 1, (_, before) => before + 1);
            rule = rule with { Refuse = tries == 1, LoseReply = tries == 2 };
            log.Write($"{name}: flaky try {tries}");
        }
        if (rule.DelaySeconds > 0)
        {
            log.Write($"{name}: held");
            await settings.Hold(TimeSpan.FromSeconds(rule.DelaySeconds), abandoned);
        }
        if (rule.Refuse) return null;
        if (rule.ErrorType is { } errorType) return Envelope.Failure(errorType, rule.ErrorMessage);
        byte[] reply = await answer();
        return rule.LoseReply ? null : reply;
    }
}
