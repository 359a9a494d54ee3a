using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record ManageHorsesRequest : SeasonRequest
{
    /// <summary>One of <see cref="ManageHorseActions"/>.</summary>
    [JsonPropertyName("action")] public string? RequestedAction { get; set; }

    [JsonPropertyName("horse")] public string? HorseId { get; set; }
}

public sealed record ManageHorsesResponse : StateResponse;
