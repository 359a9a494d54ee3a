/*
 * Holds the configured length of the online period, read from the JSON key opd.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public sealed record SeasonPeriodConfig
{
    [JsonPropertyName("opd")] public TimeSpan OnlinePeriodDuration { get; set; }
}
