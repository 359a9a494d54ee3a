using System.Text.Json.Serialization;

namespace Klavern.Model.Online;

public sealed record LeaderboardEntry
{
    [JsonPropertyName("pos")] public uint Position { get; set; }
    [JsonPropertyName("nam")] public string Name { get; set; } = null!;
    [JsonPropertyName("sco")] public int Score { get; set; }
    [JsonPropertyName("img")] public string? ImagePath { get; set; }

    /// <summary>Names the player in requests for details.</summary>
    [JsonPropertyName("utk")] public string UserToken { get; set; } = null!;

    [JsonPropertyName("olv")] public uint OwnerLevel { get; set; }
    [JsonPropertyName("flg")] public string? FlagCode { get; set; }

    /// <summary>Empty for every player but the one who reads it.</summary>
    [JsonPropertyName("uid")] public string? UserId { get; set; }
}
