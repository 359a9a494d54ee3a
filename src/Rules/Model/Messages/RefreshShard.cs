using System.Text.Json.Serialization;
using Klavern.Model.Online;

namespace Klavern.Model;

public sealed record RefreshShardRequest : SeasonRequest
{
    [JsonPropertyName("lobbyID")] public string? SubscriptionID { get; set; }
}

public sealed record RefreshShardResponse : StateResponse
{
    [JsonPropertyName("state")] public LobbyStates State { get; set; }
    [JsonPropertyName("shard")] public Shard Shard { get; set; } = null!;
}
