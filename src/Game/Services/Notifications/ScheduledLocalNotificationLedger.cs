using System.Text.Json;
using System.Text.Json.Serialization;
using Klavern.Engine;

namespace Klavern;

/// <summary>The list of scheduled local notifications. Nobody tells when one was shown: an entry whose time has come counts as gone.</summary>
public sealed class ScheduledLocalNotificationLedger(string playerPrefLedgerKey)
{
    public sealed record LedgerEntry
    {
        [JsonPropertyName("id")] public int Id { get; init; }
        [JsonPropertyName("type")] public string? Type { get; init; }
        [JsonPropertyName("dt"), Required] public BkDateTime Time { get; init; } = BkDateTime.MinValue;
    }

    public sealed record Ledger
    {
        [JsonPropertyName("entries")] public List<LedgerEntry> Entries { get; init; } = [];
    }

    public void Add(int notifId, BkDateTime time, string? notifType)
    {
        var entries = Read();
        if (entries.Exists(entry => entry.Id == notifId)) return;
        entries.Add(new LedgerEntry { Id = notifId, Type = notifType, Time = time });
        Write(entries);
    }

    public void Remove(int notifId) => Write(Read().FindAll(entry => entry.Id != notifId));
    public void RemoveAll() => Write([]);
    public List<int> GetNotifIds() => [.. Read().Select(entry => entry.Id)];
    public List<int> GetNotifIds(string? notifType) => [.. Read().Where(entry => entry.Type == notifType).Select(entry => entry.Id)];

    private List<LedgerEntry> Read()
    {
        string text = Preferences.GetText(playerPrefLedgerKey);
        if (text.Length == 0) return [];
        try { return StillWaiting(KlavernJson.Read<Ledger>(text)?.Entries ?? []); }
        catch (JsonException)
        {
            Logger.Warning("The ledger of reminders cannot be read and counts as empty.");
            return [];
        }
    }

    private void Write(List<LedgerEntry> entries) =>
        Preferences.SetText(playerPrefLedgerKey, KlavernJson.Write(new Ledger { Entries = StillWaiting(entries) }));

    private static List<LedgerEntry> StillWaiting(List<LedgerEntry> entries)
    {
        var now = BkDateTime.Now;
        return entries.FindAll(entry => entry.Time > now);
    }
}
