using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

public class OfflineRaceEvent : RaceEvent
{
    [JsonPropertyName("opp")] public RaceOpponents? Opponents { get; set; }
}
