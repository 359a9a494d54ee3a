using System.Collections.Concurrent;
using System.Text.Json;

namespace Klavern.Server;

/// <summary>
/// The players' documents on the disk. Whatever <see cref="Save"/> has accepted is there after a crash; a document that
/// cannot be read falls back to its backup.
/// </summary>
public sealed class PlayerStore
{
    private readonly string _folder;
    private readonly Installation _installation;
    private readonly ServerLog _log;
    private readonly ConcurrentDictionary<string, PlayerFile> _players = new();

    public PlayerStore(string dataFolder, Installation installation, ServerLog log)
    {
        _folder = Path.Combine(dataFolder, "players");
        (_installation, _log) = (installation, log);
        Directory.CreateDirectory(_folder);
    }

    /// <summary>One player's place in memory. Hold the gate while reading and writing the document.</summary>
    public sealed class PlayerFile(string path)
    {
        public readonly SemaphoreSlim Gate = new(1, 1);
        public readonly string Path = path;
        public PlayerDocument? Document;
    }

    public PlayerFile Open(string identityId) => _players.GetOrAdd(identityId, id =>
        new PlayerFile(Path.Combine(_folder, Convert.ToHexStringLower(_installation.Hash("file", id).AsSpan(0, 16)) + ".json")));

    /// <summary>The document, read at the first call; null for a player without one.</summary>
    public PlayerDocument? Load(PlayerFile player)
    {
        if (player.Document is not null) return player.Document;
        string backup = SafeFile.BackupOf(player.Path);
        if (!File.Exists(player.Path) && !File.Exists(backup)) return null;
        return player.Document = Read(player.Path) ?? Read(backup)
            ?? throw new InvalidDataException($"Neither {player.Path} nor its backup can be read.");
    }

    public void Save(PlayerFile player, PlayerDocument document)
    {
        SafeFile.Write(player.Path, JsonSerializer.SerializeToUtf8Bytes(document));
        player.Document = document;
    }

    private PlayerDocument? Read(string path)
    {
        try
        {
            return JsonSerializer.Deserialize<PlayerDocument>(File.ReadAllBytes(path));
        }
        catch (Exception problem) when (problem is JsonException or IOException)
        {
            _log.Write($"{path} cannot be read: {problem.Message}");
            return null;
        }
    }
}
