using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record UseActionPackRequest : SeasonRequest
{
    [JsonPropertyName("itemID")] public string? ItemID { get; set; }
}

public sealed record UseActionPackResponse : StateResponse;
