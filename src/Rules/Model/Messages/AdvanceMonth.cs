using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record AdvanceMonthRequest : ISeasonRequest, ITutorialRequest
{
    [JsonPropertyName("tut_steps")] public List<string>? CompletedTutorialSteps { get; set; }
    [JsonPropertyName("updateTimestamps"), Required] public Dictionary<string, BkDateTime>? UpdateTimeStamps { get; set; }
}

public sealed record AdvanceMonthResponse : StateResponse
{
    [JsonPropertyName("adults")] public List<string> MaturedHorseIds { get; set; } = null!;
    [JsonPropertyName("retirees")] public List<string> RetiredHorseIds { get; set; } = null!;
}
