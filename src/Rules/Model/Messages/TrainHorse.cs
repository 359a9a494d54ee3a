using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record TrainHorseRequest : SeasonRequest, ITutorialRequest
{
    [JsonPropertyName("horse_id")] public string? HorseId { get; set; }

    /// <summary>One of <see cref="TrainingSurfaces"/>.</summary>
    [JsonPropertyName("surface")] public string? Surface { get; set; }

    /// <summary>One of <see cref="TrainingCompetitions"/>.</summary>
    [JsonPropertyName("competition")] public string? Competition { get; set; }

    /// <summary>One of <see cref="TrainingExertions"/>.</summary>
    [JsonPropertyName("exertion")] public string? Exertion { get; set; }

    /// <summary>The inventory entry of a training boost.</summary>
    [JsonPropertyName("itemUsedID")] public string? ItemUsedID { get; set; }

    [JsonPropertyName("tut_steps")] public List<string>? CompletedTutorialSteps { get; set; }
}

public sealed record TrainHorseResponse : StateResponse;
