using System.IO.Compression;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Klavern.Server;

/// <summary>A part of the save. What a newer version of the game has written there stays, whichever version saves next.</summary>
public abstract record SavedRecord
{
    [JsonExtensionData] public Dictionary<string, JsonElement>? Unknown { get; init; }
}

/// <summary>
/// The save: everything kept of one player, as one file. The hunks are stored as the very texts that the game receives, so a hunk that an action
/// never opens costs nothing and cannot change by accident.
/// </summary>
public sealed record PlayerDocument : SavedRecord
{
    /// <summary>Goes up when documents of before can no longer be read as they are.</summary>
    public const int NewestFormat = 1;

    public int Format { get; init; } = NewestFormat;
    public required string IdentityId { get; init; }
    public required Dictionary<string, StoredHunk> Hunks { get; init; }
    public required PlayerNotes Notes { get; init; }

    /// <summary>The last calls that changed something, oldest first.</summary>
    public List<RememberedCall> Calls { get; init; } = [];

    /// <summary>The hunks that changed while no reply could carry them; the next snapshot has them.</summary>
    public string[] Undelivered { get; init; } = [];
}

/// <summary>One version of a data hunk; the content is the hunk's record as JSON text.</summary>
public sealed record StoredHunk(long Version, string Content) : SavedRecord;

/// <summary>What the server needs to remember about a player and never sends.</summary>
public sealed record PlayerNotes : SavedRecord
{
    /// <summary>Running number of the player's actions; random results follow from it.</summary>
    public ulong ActionNumber { get; set; }
    public int LastHorseId { get; set; }
    public long LastEntryId { get; set; }

    /// <summary>When the current run of the recurring quest lists ends, by list type.</summary>
    public Dictionary<string, DateTime> QuestPeriods { get; set; } = [];

    /// <summary>The last runs that the player has left, the newest last. Replaced as a whole, never changed.</summary>
    public IReadOnlyList<QuestRun> QuestRuns { get; set; } = [];

    /// <summary>The progress on quests whose dates have passed, as JSON by quest id: a clock that is set back brings them as they were.</summary>
    public Dictionary<string, string> EndedQuests { get; set; } = [];

    /// <summary>The last days that have brought their gift. Replaced as a whole, never changed.</summary>
    public IReadOnlyList<DateTime> BonusDays { get; set; } = [];

    /// <summary>For prepared players: no popup shall stand in the way of what they are for.</summary>
    public bool GetsNoDailyBonus { get; set; }

    public OnlineNotes Online { get; set; } = new();

    /// <summary>By the id of their transaction.</summary>
    public Dictionary<string, RedeemedReceipt> Receipts { get; set; } = [];

    /// <summary>Replaced as a whole, never changed.</summary>
    public IReadOnlyList<AdView> AdViews { get; set; } = [];

    public PlayerNotes Copy() => this with { Receipts = new(Receipts), QuestPeriods = new(QuestPeriods), EndedQuests = new(EndedQuests) };
}

/// <summary>One day, week, month or season of a recurring quest list.</summary>
/// <param name="Progress">Of the quests that had any, as JSON.</param>
public sealed record QuestRun(string Type, DateTime End, string Progress) : SavedRecord;

/// <summary>
/// A call that was carried out, kept so that a repeat does no work twice: the reply's own members (packed) and the hunks it changed. The same call
/// sent again gets them once more, with the hunks as they stand by then.
/// </summary>
public sealed record RememberedCall(string Key, string Action, byte[] Reply, string[] ChangedHunks)
{
    public static RememberedCall Of(string key, string action, JsonObject reply, string[] changedHunks) =>
        new(key, action, PackedJson.Pack(reply, CompressionLevel.Fastest), changedHunks);

    public JsonObject UnpackReply() => PackedJson.Unpack<JsonNode>(Reply).AsObject();
}
