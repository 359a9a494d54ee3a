using System.Text.Json.Serialization;
using Klavern.Configuration;

namespace Klavern.Scheduling;

/// <summary>A named, dated list of races.</summary>
public sealed class ScheduleModule : Module
{
    public ScheduleModule() { }

    public ScheduleModule(string name) : base(name) { }

    [JsonPropertyName("rcs")] public List<RaceEvent> Races { get; init; } = [];
}
