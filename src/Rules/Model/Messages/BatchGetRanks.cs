using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record BatchGetRanksRequest
{
    [JsonPropertyName("ssn")] public uint SeasonNumber { get; set; }
    [JsonPropertyName("tok")] public List<string>? UserTokens { get; set; }
}

public sealed record BatchGetRanksResponse
{
    [JsonPropertyName("rnk")] public OrderedDictionary<string, uint> Ranks { get; set; } = null!;
}
