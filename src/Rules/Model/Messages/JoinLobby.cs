using System.Text.Json.Serialization;
using Klavern.Model.Online;

namespace Klavern.Model;

public sealed record JoinLobbyRequest : SeasonRequest
{
    [JsonPropertyName("raceID")] public string? LobbyID { get; set; }
    [JsonPropertyName("horseID")] public string? HorseID { get; set; }
}

public sealed record JoinLobbyResponse : IStateResponse
{
    [JsonPropertyName("snapshot")] public Snapshot? Snapshot { get; set; }
    [JsonPropertyName("UpdateCommands")] public List<SeasonStateUpdateCommand>? UpdateCommands { get; set; }
    [JsonPropertyName("shard")] public Shard Shard { get; set; } = null!;
}
