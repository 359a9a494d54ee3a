using System.Text.Json.Serialization;

namespace Klavern.Server;

/// <summary>Temporary credentials as the identity service hands them out.</summary>
public sealed record Credentials(
    [property: JsonPropertyName("identityId")] string IdentityId,
    [property: JsonPropertyName("accessKeyId")] string AccessKeyId,
    [property: JsonPropertyName("secretKey")] string SecretKey,
    [property: JsonPropertyName("sessionToken")] string SessionToken,
    [property: JsonPropertyName("expiration")] DateTime Expiration);
