/*
 * Carries the identity service's JSON reply, which AWSManager keeps and renews shortly before
 * Expiration.
 */
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>The temporary credentials from the identity service. Never logged.</summary>
public sealed record AwsCredentials
{
    [JsonPropertyName("identityId"), Required] public string IdentityId { get; init; } = "";
    [JsonPropertyName("accessKeyId"), Required] public string AccessKeyId { get; init; } = "";
    [JsonPropertyName("secretKey"), Required] public string SecretKey { get; init; } = "";
    [JsonPropertyName("sessionToken")] public string SessionToken { get; init; } = "";
    [JsonPropertyName("expiration"), Required] public DateTime Expiration { get; init; }

    /// <summary>
    /// The ToString generated for a record would print each public property, keys included; this
    /// one prints the identity id alone.
    /// </summary>
    public override string ToString() => $"credentials of {IdentityId}";
}
