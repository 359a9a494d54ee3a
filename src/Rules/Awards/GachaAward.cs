using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>Rolls of a card pack, which the server performs when the award is given.</summary>
public sealed record GachaAward : Award
{
    [JsonPropertyName("rollIDs"), Required] public IReadOnlyList<string> RollIDs { get; init; } = [];
}
