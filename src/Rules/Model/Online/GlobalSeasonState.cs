using System.Text.Json.Serialization;
using Klavern.Offers;

namespace Klavern.Model.Online;

public sealed record GlobalSeasonState : SeasonStateChunk
{
    [JsonPropertyName("sss")] public BkDateTime SeasonStart { get; set; } = null!;
    [JsonPropertyName("sse")] public BkDateTime SeasonEnd { get; set; } = null!;
    [JsonPropertyName("lbs")] public List<Lobby> Lobbies { get; set; } = null!;
    [JsonPropertyName("sol")] public OfferModule? SeasonalOfferList { get; set; }
    [JsonPropertyName("dol")] public OrderedDictionary<DayOfWeek, OfferModule> DailyOfferList { get; set; } = null!;

    /// <summary>By final rank.</summary>
    [JsonPropertyName("rrw")] public OrderedDictionary<uint, Gift> RankRewards { get; set; } = null!;
}
