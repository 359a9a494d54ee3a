using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record RejuvenateHorseRequest : SeasonRequest
{
    [JsonPropertyName("horse_id")] public string? HorseId { get; set; }
    [JsonPropertyName("item_id")] public string? InventoryId { get; set; }
}

public sealed record RejuvenateHorseResponse : StateResponse;
