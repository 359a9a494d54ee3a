using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Klavern.Server;

namespace Klavern;

/// <summary>
/// The server's development settings as a developer types them: "player" = "rich", "answers.race.delaySeconds" = "5".
/// </summary>
internal sealed class DevelopmentSettingsText
{
    private static readonly JsonSerializerOptions Strict = new(JsonSerializerOptions.Web) { UnmappedMemberHandling = JsonUnmappedMemberHandling.Disallow };

    private JsonObject _settings = [];

    /// <summary>Changes a setting. Null on success; else what is wrong with the name or the value, and everything stays as it was.</summary>
    public string? Set(string name, string value)
    {
        var changed = (JsonObject)_settings.DeepClone();
        var place = changed;
        string[] path = name.Split('.');
        foreach (string part in path[..^1])
        {
            if (place[part] is not JsonObject inner) place[part] = inner = [];
            place = inner;
        }
        place[path[^1]] = Parse(value);
        try { changed.Deserialize<DevelopmentSettings>(Strict); }
        catch (JsonException e) { return $"'{name}' cannot be '{value}': {e.Message}"; }
        _settings = changed;
        return null;
    }

    public DevelopmentSettings Read() => _settings.Deserialize<DevelopmentSettings>(Strict)!;
    public override string ToString() => _settings.ToJsonString();

    /// <summary>Numbers and truth values as they stand, anything else as a text.</summary>
    private static JsonNode? Parse(string value)
    {
        try { return JsonNode.Parse(value); }
        catch (JsonException) { return JsonValue.Create(value); }
    }
}
