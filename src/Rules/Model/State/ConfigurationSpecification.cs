using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>One configuration file of the session.</summary>
public sealed record ConfigurationSpecification
{
    /// <summary>SHA-1 of the file, in lower-case hexadecimal.</summary>
    [JsonPropertyName("sig")] public string Signature { get; set; } = null!;

    /// <summary>Absolute, or relative to the session's configuration root.</summary>
    [JsonPropertyName("url")] public string Url { get; set; } = null!;

    [JsonPropertyName("type")] public string Type { get; set; } = null!;
}
