using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record ClaimQuestAwardRequest : SeasonRequest
{
    [JsonPropertyName("claimedQuestId")] public List<string>? questIds { get; set; }
}

public sealed record ClaimQuestAwardResponse : StateResponse
{
    [JsonPropertyName("gacha_results")] public List<RollResult> GachaResults { get; set; } = null!;

    /// <summary>The quests that this claim paid, and no others.</summary>
    [JsonPropertyName("claimed")] public List<string> ClaimedQuestIDs { get; set; } = [];
}
