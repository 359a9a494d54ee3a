namespace Klavern.Server;

/// <summary>What players have written in one lobby. It lives in memory only.</summary>
internal sealed class ChatRoom(DateTime openedAt, DateTime closesAt)
{
    private const int LinesKept = 200, LinesInABurst = 5, FirstId = 1000;
    private static readonly TimeSpan Burst = TimeSpan.FromSeconds(10);

    private readonly List<ChatLine> _lines = [];

    public DateTime ClosesAt => closesAt;

    /// <summary>Adds a line to the room. False when its sender writes too fast.</summary>
    public bool TryAdd(OrderedDictionary<string, string> message, DateTime now)
    {
        lock (_lines)
        {
            if (_lines.Count(line => line.Message["UserSig"] == message["UserSig"] && (now - line.At).Duration() < Burst) >= LinesInABurst) return false;
            // Ids follow the clock, so a server that was started anew gives out none that a game knows already.
            int id = Math.Max(FirstId + (int)((now - openedAt).TotalSeconds * 100), _lines.Count == 0 ? FirstId : _lines[^1].Id + 1);
            _lines.Add(new ChatLine(id, now, message));
            if (_lines.Count > LinesKept) _lines.RemoveAt(0);
            return true;
        }
    }

    /// <summary>Whether that player has said anything yet.</summary>
    public bool HasHeard(string signature)
    {
        lock (_lines) return _lines.Exists(line => line.Message["UserSig"] == signature && line.Message.ContainsKey("msg"));
    }

    public ChatLine[] After(int id)
    {
        lock (_lines) return [.. _lines.Where(line => line.Id > id)];
    }
}
