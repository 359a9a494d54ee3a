/*
 * Ties a stall to at most one horse and keeps the state and end of its lease.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>One stall of the stable.</summary>
public sealed record StableSlot
{
    /// <summary>
    /// Null when no horse stands here.
    /// </summary>
    [JsonPropertyName("horse")] public string? OccupyingHorseId { get; set; }
    [JsonPropertyName("leasableState")] public LeasableSlotStates State { get; set; }
    [JsonPropertyName("isleased")] public bool IsLeasable { get; set; }
    /// <summary>
    /// A month number and not a date.
    /// </summary>
    [JsonPropertyName("lease_ends")] public uint LeaseEndMonth { get; set; }
}
