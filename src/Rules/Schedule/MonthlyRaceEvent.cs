using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

/// <summary>A race that comes every year in the same month.</summary>
public class MonthlyRaceEvent : OfflineRaceEvent
{
    [JsonPropertyName("mon")] public Months Month { get; set; }
}
