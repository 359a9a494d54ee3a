using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record ClaimQuestAwardRequest : SeasonRequest
{
    [JsonPropertyName("claimedQuestId")] public List<string>? questIds { get; set; }
}

public sealed record ClaimQuestAwardResponse : StateResponse
{
    [JsonPropertyName("gacha_results")] public List<RollResult> GachaResults { get; set; } = null!;

    /// <summary>What was paid, and nothing else.</summary>
    [JsonPropertyName("claimed")] public List<string> ClaimedQuestIDs { get; set; } = [];
}
