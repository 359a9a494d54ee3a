using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record SetTeamColorsRequest : SeasonRequest, ITutorialRequest
{
    [JsonPropertyName("horse_id")] public string? HorseId { get; set; }
    [JsonPropertyName("horse_name")] public string? HorseName { get; set; }
    [JsonPropertyName("team_colors")] public TeamColors? TeamColors { get; set; }
    [JsonPropertyName("tut_steps")] public List<string>? CompletedTutorialSteps { get; set; }
}

public sealed record SetTeamColorsResponse : StateResponse;
