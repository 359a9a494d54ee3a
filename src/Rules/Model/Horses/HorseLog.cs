using System.Text.Json.Serialization;
using Klavern.Genes;

namespace Klavern.Model;

/// <summary>A horse that has left the stable, as the logbook keeps it.</summary>
public sealed record HorseLog
{
    [JsonPropertyName("version")] public int Version { get; set; }
    [JsonPropertyName("name")] public string Name { get; set; } = null!;
    [JsonPropertyName("horseID")] public string ID { get; set; } = null!;
    [JsonPropertyName("letterGrade")] public string LetterGrade { get; set; } = null!;
    [JsonPropertyName("genome")] public Genome Genome { get; set; } = null!;
    [JsonPropertyName("run")] public string? Runstyle { get; set; }
    [JsonPropertyName("parentOneID")] public string? ParentOneID { get; set; }
    [JsonPropertyName("parentTwoID")] public string? ParentTwoID { get; set; }
}
