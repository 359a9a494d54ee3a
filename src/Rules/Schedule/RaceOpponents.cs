using System.Text.Json.Serialization;

namespace Klavern.Scheduling;

/// <summary>How strong the opponents of an offline race are.</summary>
public sealed class RaceOpponents
{
    [JsonPropertyName("mod")] public float PercentAlongRangeModifier { get; set; }

    /// <summary>A grade value.</summary>
    [JsonPropertyName("tgr")] public int? TargetGrade { get; set; }
}
