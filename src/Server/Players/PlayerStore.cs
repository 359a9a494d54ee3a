using System.Collections.Concurrent;
using System.Text.Json;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>
/// The store of the players' saves on the disk. Whatever <see cref="Save"/> has accepted is there after a crash; a document that cannot be read falls
/// back to its backup.
/// </summary>
public sealed class PlayerStore
{
    private readonly string _folder;
    private readonly Installation _installation;
    private readonly ServerLog _log;
    private readonly ConcurrentDictionary<string, PlayerFile> _players = new();

    public PlayerStore(string dataFolder, Installation installation, ServerLog log)
    {
        _folder = FolderIn(dataFolder);
        (_installation, _log) = (installation, log);
        Directory.CreateDirectory(_folder);
    }

    public static bool HasSaves(string dataFolder) => Directory.Exists(FolderIn(dataFolder)) && Directory.EnumerateFiles(FolderIn(dataFolder)).Any();

    /// <summary>The player of the only save; null when there is none.</summary>
    /// <exception cref="DamagedDataException">There are several, or the only save is lost.</exception>
    public string? OnlyPlayer(string lostKey)
    {
        string[] saves = [.. Directory.GetFiles(_folder).Select(file => Path.GetFileName(file).Split('.')[0]).Distinct()];
        if (saves.Length > 1) throw new DamagedDataException(lostKey, "is missing, though there are saved players");
        return saves is [var save] ? Load(new PlayerFile(Path.Combine(_folder, save + ".json")))?.IdentityId : null;
    }

    /// <summary>One player's place in memory. Hold it while reading and writing the document.</summary>
    public sealed class PlayerFile(string path)
    {
        private readonly SemaphoreSlim _gate = new(1, 1);

        public readonly string Path = path;
        public PlayerDocument? Document;

        /// <summary>Waits until nobody else holds it; disposing the result lets go of it.</summary>
        public async Task<IDisposable> Hold()
        {
            await _gate.WaitAsync();
            return new Held(_gate);
        }

        private sealed class Held(SemaphoreSlim gate) : IDisposable
        {
            public void Dispose() => gate.Release();
        }
    }

    public PlayerFile Open(string identityId) => _players.GetOrAdd(identityId, id => new PlayerFile(PathOf(id)));

    /// <summary>Whether there is a document of that player, readable or not.</summary>
    public bool Has(string identityId) => PathOf(identityId) is var path && (File.Exists(path) || File.Exists(SafeFile.BackupOf(path)));

    /// <summary>The document, read at the first call; null for a player without one.</summary>
    /// <exception cref="DamagedDataException">Neither it nor its backup can be used.</exception>
    public PlayerDocument? Load(PlayerFile player)
    {
        if (player.Document is not null) return player.Document;
        string backup = SafeFile.BackupOf(player.Path);
        if (!File.Exists(player.Path) && !File.Exists(backup)) return null;
        if (Read(player.Path) is { } newest) return player.Document = newest;
        PlayerDocument older = Read(backup) ?? throw new DamagedDataException(player.Path, "and its backup cannot be read");
        PrivateFiles.SetAside(player.Path); // else the next save would make it the backup
        return player.Document = older;
    }

    public void Save(PlayerFile player, PlayerDocument document)
    {
        SafeFile.Write(player.Path, SealedJson.Seal(JsonSerializer.SerializeToUtf8Bytes(document)));
        player.Document = document;
    }

    private string PathOf(string identityId) =>
        Path.Combine(_folder, Convert.ToHexStringLower(_installation.Hash("file", identityId).AsSpan(0, 16)) + ".json");

    private static string FolderIn(string dataFolder) => Path.Combine(dataFolder, "players");

    /// <summary>Null when it is missing or damaged. A file that is only held by another program is neither: that request fails.</summary>
    private PlayerDocument? Read(string path)
    {
        try
        {
            using JsonDocument json = JsonDocument.Parse(SealedJson.Unseal(File.ReadAllBytes(path)));
            if (json.RootElement.GetProperty(nameof(PlayerDocument.Format)).GetInt32() > PlayerDocument.NewestFormat)
                throw new DamagedDataException(path, "was saved by a newer version of the game");
            PlayerDocument document = json.Deserialize<PlayerDocument>()!;
            foreach (var (id, type) in DataHunkIDs.RecordTypes)
                _ = JsonSerializer.Deserialize(document.Hunks[id].Content, type, KlavernJson.Options)
                    ?? throw new InvalidDataException($"The hunk \"{id}\" is empty.");
            return document;
        }
        catch (Exception problem) when (problem is FileNotFoundException or not (IOException or UnauthorizedAccessException or DamagedDataException))
        {
            _log.Write($"{path} cannot be read: {problem.Message}");
            return null;
        }
    }
}
