using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Klavern.Pilot;

/// <summary>The save that the server has written of the only player, value by value: every hunk and the server's own notes.</summary>
internal sealed partial class SavedPlayer
{
    private readonly Dictionary<string, string> _values = [];

    public SavedPlayer(string dataFolder)
    {
        string file = Directory.GetFiles(Path.Combine(dataFolder, "server", "players"), "*.json").Single();
        var document = JsonNode.Parse(File.ReadAllText(file))!;
        Add("notes", document["Notes"]);
        foreach (var (name, hunk) in document["Hunks"]!.AsObject()) Add(name, JsonNode.Parse((string)hunk!["Content"]!));
    }

    /// <summary>Null when both hold the same.</summary>
    public string? DifferencesFrom(SavedPlayer earlier)
    {
        var differences = _values.Keys.Union(earlier._values.Keys).Where(path => At(path) != earlier.At(path)).ToList();
        return differences.Count == 0 ? null : string.Join("; ", differences.Take(8).Select(path => $"{path} is {At(path)}, but was {earlier.At(path)}"));
    }

    private string At(string path) => _values.GetValueOrDefault(path, "missing");

    private void Add(string path, JsonNode? node)
    {
        if (node is JsonObject members)
            foreach (var (name, member) in members) Add($"{path}.{name}", member);
        else if (node is JsonArray items)
            for (int i = 0; i < items.Count; i++) Add($"{path}[{i}]", items[i]);
        else _values[path] = Minutes().Replace(node?.ToJsonString() ?? "null", "");
    }

    /// <summary>A detour takes its seconds, so times and time spans count to the hour.</summary>
    [GeneratedRegex(@"(?<=\d\d):\d\d:\d\d(\.\d+)?")]
    private static partial Regex Minutes();
}
