using System.Text.Json.Serialization;

namespace Klavern;

public sealed record LeaseAward : Award
{
    [JsonPropertyName("numSlots"), Required] public uint NumberSlotsUnlocked { get; init; }
    [JsonPropertyName("duration"), Required] public uint DurationInMonths { get; init; }
}
