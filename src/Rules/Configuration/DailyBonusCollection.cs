using System.Text.Json.Serialization;

namespace Klavern.Configuration;

/// <summary>A row of gifts, one for each day on which the player comes back.</summary>
public sealed class DailyBonusCollection
{
    [JsonPropertyName("configId"), Required] public string ID { get; set; } = "";
    [JsonPropertyName("bonusAwardIds"), Required] public List<string> GiftIDs { get; set; } = [];
    [JsonPropertyName("startDate")] public string? StartDate { get; set; }
    [JsonPropertyName("expirationDate")] public string? ExpirationDate { get; set; }
    [JsonPropertyName("localizedDescriptions")] public string? Description { get; set; }

    /// <summary>Whether it starts again after its last gift.</summary>
    [JsonPropertyName("looping"), Required] public bool Loops { get; set; }

    [JsonPropertyName("linkedInterstitialOfferId")] public string? LinkedInterstitialOfferId { get; set; }

    /// <summary>Both dates belong to the time in which it runs. A date that cannot be read ends it.</summary>
    public bool IsActive(BkDateTime now) =>
        (StartDate is null || (BkDateTime.TryParse(StartDate, out var start) && start <= now))
        && (ExpirationDate is null || (BkDateTime.TryParse(ExpirationDate, out var expiration) && expiration >= now));
}
