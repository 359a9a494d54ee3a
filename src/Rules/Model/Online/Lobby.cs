/*
 * Describes one scheduled online race as JSON, with its season and two separate times, one for
 * opening and one for the run.
 */
using System.Text.Json.Serialization;
using Klavern.Scheduling;

namespace Klavern.Model.Online;

/// <summary>One scheduled online race.</summary>
public sealed record Lobby
{
    /// <summary>
    /// SeasonLog and SeasonProgress key their subscriptions by this id, so it must stay unique
    /// among lobbies.
    /// </summary>
    [JsonPropertyName("id")] public string ID { get; set; } = null!;
    [JsonPropertyName("ssn")] public uint SeasonNumber { get; set; }
    [JsonPropertyName("race")] public RaceEvent Race { get; set; } = null!;
    [JsonPropertyName("rtm")] public BkDateTime RaceTime { get; set; } = null!;
    [JsonPropertyName("otm")] public BkDateTime OpenTime { get; set; } = null!;
    [JsonPropertyName("rtk")] public bool RequiresTicket { get; set; }
}
