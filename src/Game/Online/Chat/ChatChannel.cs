using Klavern.Engine;
using Payload = System.Collections.Generic.Dictionary<string, string?>;

namespace Klavern;

/// <summary>The chat history of one lobby, oldest first, under the server's ids.</summary>
public sealed class ChatChannel(string name)
{
    /// <summary>Raised with a player's signature each time the lines are read; also for those who are blocked.</summary>
    public static BkEvent<string> OnNewUserJoined = new();

    public string Name => name;
    public OrderedDictionary<int, Payload> History { get; } = [];

    /// <summary>The lines to show: all but the reported ones and those of blocked players.</summary>
    public OrderedDictionary<int, BkChatMessage> ChatMessageDictionary(IReadOnlySet<int> blockedMessageIds, string localUserId)
    {
        OrderedDictionary<int, BkChatMessage> lines = [];
        foreach (var (id, payload) in History)
        {
            string? signature = payload.GetValueOrDefault(ChatMetadata.UserSig);
            string text = payload.GetValueOrDefault(ChatMetadata.Message) ?? "";
            if (payload.ContainsKey(ChatMetadata.ChatPhrase)) text = BkLoc.T(text);
            if (payload.ContainsKey(ChatMetadata.ChatJoined))
            {
                text = BkLoc.T("chat-joined", new BkLocHash("player", MetadataString(payload, ChatMetadata.HorseName)));
                OnNewUserJoined.Raise(MetadataString(payload, ChatMetadata.UserSig));
            }
            if (blockedMessageIds.Contains(id) || BkProfanityFilter.IsUserBlocked(signature ?? "")) continue;
            string picture = payload.GetValueOrDefault(ChatMetadata.PictureURL) ?? "";
            lines[id] = new BkChatMessage(id, signature ?? "", NameIn(payload), text, picture, signature == localUserId);
        }
        return lines;
    }

    private static string NameIn(Payload payload)
    {
        if (payload.GetValueOrDefault(ChatMetadata.UserName) is not { } stable) return "";
        if (payload.GetValueOrDefault(ChatMetadata.HorseName) is not { } horse) return stable;
        return payload.GetValueOrDefault(ChatMetadata.HorseGrade) is { } grade ? $"{stable} ({grade} - {horse})" : $"{stable} ({horse})";
    }

    private static string MetadataString(Payload payload, string key) => payload.GetValueOrDefault(key) ?? key + "-not-found";
}
