using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record CompleteTutorialStepsRequest : SeasonRequest
{
    [JsonPropertyName("completed_steps")] public List<string>? CompletedSteps { get; set; }
}

public sealed record CompleteTutorialStepsResponse : StateResponse;
