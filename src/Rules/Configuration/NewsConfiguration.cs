/*
 * Holds the news items, which JSON lists under "items"; without that key the list stays empty.
 */
using System.Text.Json.Serialization;

namespace Klavern.Configuration;

public sealed class NewsConfiguration : IConfiguration
{
    [JsonPropertyName("items")] public List<NewsItem> NewsItems { get; set; } = [];
}
