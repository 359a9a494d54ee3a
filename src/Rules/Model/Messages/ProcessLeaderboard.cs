using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record ProcessLeaderboardRequest
{
    [JsonPropertyName("stp")] public uint[]? SegmentsToProcess { get; set; }
    [JsonPropertyName("id")] public string? ProcessorID { get; set; }
    [JsonPropertyName("lfn")] public string? WorkerFunctionName { get; set; }
    [JsonPropertyName("lfq")] public string? WorkerFunctionQualifier { get; set; }
    [JsonPropertyName("ver")] public long WorkerVersion { get; set; }
}

public sealed record ProcessLeaderboardResponse;
