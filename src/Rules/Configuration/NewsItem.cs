/*
 * One news entry as JSON carries it: the id is marked required, while date, title and body may be
 * null, and the date stays unparsed text.
 */
using System.Text.Json.Serialization;

namespace Klavern.Configuration;

public sealed class NewsItem
{
    [JsonPropertyName("id"), Required] public string ID { get; set; } = "";
    [JsonPropertyName("date")] public string? Date { get; set; }
    [JsonPropertyName("title")] public string? Title { get; set; }
    [JsonPropertyName("body")] public string? Body { get; set; }
}
