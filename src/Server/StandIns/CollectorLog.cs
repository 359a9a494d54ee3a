using System.Text.Json;
using System.Text.Json.Nodes;

namespace Klavern.Server;

/// <summary>
/// A readable log of JSON records, one a line, in which each id stands once. Senders repeat what was not confirmed, most of
/// all after a restart, so the known ids are read back from the file.
/// </summary>
internal sealed class CollectorLog(string path, string idKey)
{
    private const long LargestLog = 16 * 1024 * 1024;

    private readonly Lock _lock = new();
    private HashSet<string>? _known;

    private string OldPath => path + ".old";

    public void Append(IEnumerable<JsonObject> records)
    {
        lock (_lock)
        {
            _known ??= [.. ReadIds(OldPath), .. ReadIds(path)];
            var fresh = records.DistinctBy(IdOf).Where(record => !_known.Contains(IdOf(record))).ToList();
            if (fresh.Count == 0) return;
            if (File.Exists(path) && new FileInfo(path).Length > LargestLog) File.Move(path, OldPath, overwrite: true);
            File.AppendAllText(path, (EndsInMidLine() ? "\n" : "") + string.Concat(fresh.Select(record => record.ToJsonString() + "\n")));
            _known.UnionWith(fresh.Select(IdOf));
        }
    }

    /// <summary>The id that a record is known by: its content, where it has none.</summary>
    private string IdOf(JsonObject record) => record[idKey]?.ToString() is { Length: > 0 } id ? id : record.ToJsonString();

    private IEnumerable<string> ReadIds(string file) => File.Exists(file) ? File.ReadLines(file).Select(Parse).OfType<JsonObject>().Select(IdOf) : [];

    private static JsonNode? Parse(string line)
    {
        try { return JsonNode.Parse(line); }
        catch (JsonException) { return null; }
    }

    private bool EndsInMidLine()
    {
        if (new FileInfo(path) is not { Exists: true, Length: > 0 }) return false;
        using var file = File.OpenRead(path);
        file.Seek(-1, SeekOrigin.End);
        return file.ReadByte() != '\n';
    }
}
