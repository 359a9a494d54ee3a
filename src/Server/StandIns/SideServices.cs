using System.Collections.Concurrent;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Klavern.Server;

/// <summary>
/// The services beside the game's own, which the game does not call: score boards that last as long as the server runs, and an echo.
/// Prizes and offerwall rewards go to the inbox here, so none ever wait in these.
/// </summary>
internal sealed class SideServices
{
    private readonly ConcurrentDictionary<(long Shard, string Player), ScoreUpdate> _scores = [];

    private sealed record ScoreUpdate(long Shard, long Score, string? Country, string? Metadata);
    private sealed record Asked(long Shard, List<ScoreUpdate>? Scores, string? Info);

    /// <param name="caller">By the signature: the "userId" in a request counts for nothing.</param>
    public byte[] Answer(string caller, string service, byte[] body)
    {
        if (!Envelope.TryRead(body, out string action, out JsonElement payload)) return Envelope.Failure("MALFORMED_REQUEST", "The body is no request.");
        Asked asked = payload.Deserialize<Asked>(KlavernJson.Options)!;
        object? reply = (service, action) switch
        {
            ("awards", "getpendingawards") => new { awards = Array.Empty<object>() },
            ("tapjoy", "getpendingrewards") => new { pendingRewards = Array.Empty<object>() },
            ("awards", "claimawards") or ("tapjoy", "markrewardsclaimed") => new { },
            ("leaderboard", "getleaderboards") => Boards(caller, [asked.Shard]),
            ("leaderboard", "postscores") => Post(caller, asked.Scores ?? []),
            ("test", "test-action") => new { asked.Info },
            _ => null,
        };
        return reply == null
            ? Envelope.Failure("INVALID_ACTION", $"There is no action \"{action}\".")
            : Envelope.Success((JsonObject)JsonSerializer.SerializeToNode(reply, KlavernJson.Options)!);
    }

    private object Post(string caller, List<ScoreUpdate> scores)
    {
        foreach (ScoreUpdate score in scores) _scores[(score.Shard, caller)] = score;
        return Boards(caller, scores.Select(score => score.Shard).Distinct());
    }

    private object Boards(string caller, IEnumerable<long> shards) => new { leaderboards = shards.Select(shard => Board(caller, shard)) };

    private object Board(string caller, long shard)
    {
        var entries = _scores.Where(pair => pair.Key.Shard == shard).OrderByDescending(pair => pair.Value.Score)
            .Select(pair => new
            {
                score = pair.Value.Score, isOwnEntry = pair.Key.Player == caller, country = pair.Value.Country, metadata = pair.Value.Metadata,
            })
            .ToList();
        return new { shard, ownRecord = entries.Find(entry => entry.isOwnEntry), entries };
    }
}
