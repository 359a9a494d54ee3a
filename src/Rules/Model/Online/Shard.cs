using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

/// <summary>One run of a lobby's race, with the players placed in it.</summary>
public sealed record Shard
{
    [JsonPropertyName("id")] public uint ShardID { get; set; }
    [JsonPropertyName("sub")] public string SubscriptionID { get; set; } = null!;

    /// <summary>By entrant key, as the results.</summary>
    [JsonPropertyName("entrants")] public OrderedDictionary<string, RegistrationData> Entrants { get; set; } = null!;

    /// <summary>Null until the race is decided.</summary>
    [JsonPropertyName("results")] public OrderedDictionary<string, HorseResult>? Results { get; set; }

    /// <summary>The entrant key of the player who asked.</summary>
    [JsonPropertyName("requesterSignature")] public string RequesterSignature { get; set; } = null!;
}
