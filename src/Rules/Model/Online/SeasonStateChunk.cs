/*
 * Supplies the season number that the derived season state records share.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public abstract record SeasonStateChunk
{
    [JsonPropertyName("ssn")] public uint SeasonNumber { get; set; }
}
