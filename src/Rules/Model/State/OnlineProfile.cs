/*
 * Holds the name, picture and flag of the player's online profile as the content of its data hunk;
 * each can be null.
 */
using System.Text.Json.Serialization;

namespace Klavern.Model;

public sealed record OnlineProfile
{
    [JsonPropertyName("stableName")] public string? UserName { get; set; }
    [JsonPropertyName("pictureURL")] public string? PictureURL { get; set; }
    [JsonPropertyName("flagCode")] public string? FlagCode { get; set; }
}
