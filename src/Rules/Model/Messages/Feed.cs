using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record FeedRequest : SeasonRequest
{
    [JsonPropertyName("horse_id")] public string? HorseId { get; set; }
    [JsonPropertyName("food")] public string? InventoryId { get; set; }
}

public sealed record FeedResponse : StateResponse;
