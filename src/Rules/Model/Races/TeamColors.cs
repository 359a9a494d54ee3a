using System.Text.Json.Serialization;

namespace Klavern.Model;

/// <summary>A stable's racing silks, by names of the game's palette and patterns.</summary>
public sealed record TeamColors
{
    [JsonPropertyName("pattern")] public string Pattern { get; set; } = null!;
    [JsonPropertyName("jockey_base_color")] public string JockeyBaseColor { get; set; } = null!;
    [JsonPropertyName("jockey_crest_color")] public string JockeyCrestColor { get; set; } = null!;
    [JsonPropertyName("jockey_trim_color")] public string JockeyTrimColor { get; set; } = null!;
    [JsonPropertyName("is_editable_pattern")] public bool EditablePattern { get; set; }

    /// <summary>The name of the picture of this very shirt, for records that have room for a picture but not for its colours.</summary>
    public string PictureName() => $"{Pattern} {JockeyBaseColor} {JockeyCrestColor} {JockeyTrimColor}";
}
