/*
 * Describes one entrant: the owner, the looks and the horse. Shard keeps these values by entrant
 * key, so a changed copy must be written back to the dictionary to take effect.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>One entrant of a race. A value: handing it on copies it.</summary>
public record struct RegistrationData
{
    /// <summary>
    /// Null in a default value, because a struct can exist without its members being set.
    /// </summary>
    [JsonPropertyName("signature")] public string Signature { get; set; }
    [JsonPropertyName("stableName")] public string UserName { get; set; }
    [JsonPropertyName("ownerLevel")] public uint OwnerLevel { get; set; }
    [JsonPropertyName("profilePicture")] public string? ProfilePicture { get; set; }
    [JsonPropertyName("postPosition")] public int PostPosition { get; set; }
    [JsonPropertyName("flagCode")] public string? FlagCode { get; set; }
    /// <summary>
    /// A reference, so copies of the entrant share one TeamColors object and a change to it shows
    /// in all of them.
    /// </summary>
    [JsonPropertyName("colors")] public TeamColors Colors { get; set; }
    [JsonPropertyName("horse")] public Horse Horse { get; set; }
}
