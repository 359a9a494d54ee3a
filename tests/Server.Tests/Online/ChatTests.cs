using System.Net.WebSockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model.Online;
using Klavern.Server;
using static Klavern.Tests.OnlinePlayer;

namespace Klavern.Tests;

public class ChatTests
{
    [Fact]
    public async Task TwoPlayersHearEachOtherAsTheServerKnowsThem()
    {
        await using var player = await Arrive(601, "online veteran");
        SignedClient other = await player.Fixture.Join();
        await other.Do<Model.JoinLobbyResponse>(Model.GameActions.JoinLobby, new Model.JoinLobbyRequest { LobbyID = LobbyAt(605), HorseID = Expert });
        Shard shard = await player.Join(LobbyAt(605));
        using Chat mine = await Chat.Open(player, player.Client.Credentials.SessionToken, shard),
            theirs = await Chat.Open(player, other.Credentials.SessionToken, shard);

        await mine.Send(new
        {
            type = "publish",
            message = new Dictionary<string, string> { ["msg"] = "<b>Hello</b>\n", ["UserSig"] = "another", ["StableName"] = "Another" }
        });

        foreach (Chat chat in (Chat[])[theirs, mine])
        {
            JsonNode line = (await chat.ReadUntil(message => (string?)message["message"]?["msg"] == "<b>Hello</b>"))[^1]["message"]!;
            Assert.Equal((shard.RequesterSignature, "Morning Gallops"), ((string?)line["UserSig"], (string?)line["StableName"]));
        }
    }

    [Fact]
    public async Task SessionSeatSizeAndRateAreTheServersToDecide()
    {
        await using var player = await Arrive(601);
        SignedClient stranger = await player.Fixture.Join();
        Shard shard = await player.Join(LobbyAt(605));
        foreach (var (token, reason) in ((string?, string)[])[(null, "token"), ("bWFkZSB1cA==.00", "token"), (stranger.Credentials.SessionToken, "seat")])
        {
            using Chat refused = await Chat.Open(player, token, shard);
            Assert.Equal(("refused", reason), ((string?)refused.Answer["type"], (string?)refused.Answer["reason"]));
        }

        using Chat chat = await Chat.Open(player, player.Client.Credentials.SessionToken, shard);
        foreach (string msg in Enumerable.Repeat("Go", 30).Prepend(new string('x', 201))) await chat.Send(new { type = "publish", message = new { msg } });
        Assert.Equal(["size", "rate"], (await chat.Sync()).Select(message => (string?)message["reason"]).OfType<string>().Distinct());
        await chat.Send(new { type = "publish", message = new { msg = new string('x', 4096) } });
        await chat.ReadUntil(message => (string?)message["type"] == "refused");
    }

    [Fact]
    public async Task EveryRivalIsAnnouncedAsItArrivesAndLinesKeepTheirIdsOverARestart()
    {
        await using var player = await Arrive(600.1);
        Shard shard = await player.Join(LobbyAt(605));
        using Chat chat = await Chat.Open(player, player.Client.Credentials.SessionToken, shard);
        List<JsonNode> lines = [.. chat.Answer["lines"]!.AsArray().OfType<JsonNode>()];
        Assert.InRange(Announced().Count(), shard.Entrants.Count - 1, 10);

        await player.GoTo(604);
        lines.AddRange((await chat.Sync()).SkipLast(1));
        Assert.Equal((await player.Look(shard)).Shard.Entrants.Keys.Except([shard.RequesterSignature]).Order(), Announced().Order());
        Assert.Contains(lines, line => line["message"]!["msg"] is not null);

        await player.Restart(604.1);
        await Assert.ThrowsAsync<WebSocketException>(chat.Sync);
        using Chat again = await Chat.Open(player, player.Client.Credentials.SessionToken, shard);
        Assert.Equal(lines.Select(Text), again.Answer["lines"]!.AsArray().Select(Text));

        IEnumerable<string> Announced() =>
            lines.Where(line => line["message"]!["chat-joined"] is not null).Select(line => (string)line["message"]!["UserSig"]!);
        static string Text(JsonNode? line) => $"{line!["id"]} {line["message"]}";
    }

    [Fact]
    public async Task ARivalAnswersAPlayersFirstWordsAndOnlyThose()
    {
        await using var player = await Arrive(604);
        Shard shard = await player.Join(LobbyAt(605));
        using Chat chat = await Chat.Open(player, player.Client.Credentials.SessionToken, shard);
        for (int line = 0; line < 2; line++)
        {
            await chat.Send(new { type = "publish", message = new { msg = "Good evening" } });
            await chat.Sync();
            await player.GoTo(604.2 + line / 5.0);
            var answers = (await chat.Sync()).Select(message => message["message"]).Where(said => ((string?)said?["msg"])?.Contains("answer") == true);
            Assert.Equal(1 - line, answers.Count(said => shard.RequesterSignature != (string?)said!["UserSig"] && said["chat-phrase"] is not null));
        }
    }

    private sealed class Chat : IDisposable
    {
        private readonly ClientWebSocket _socket = new() { Options = { Proxy = null } };
        private readonly CancellationTokenSource _patience = new(TimeSpan.FromMinutes(1));

        /// <summary>To the subscription, or the refusal before it.</summary>
        public JsonNode Answer { get; private set; } = null!;

        public static async Task<Chat> Open(OnlinePlayer player, string? token, Shard shard)
        {
            var chat = new Chat();
            await chat._socket.ConnectAsync(new UriBuilder(player.Fixture.Server.BaseAddress) { Scheme = "ws", Path = "chat" }.Uri, chat._patience.Token);
            await chat.Send(new { type = "hello", token });
            chat.Answer = await chat.Read();
            if ((string?)chat.Answer["type"] != "welcome") return chat;
            await chat.Send(new { type = "subscribe", channel = $"{shard.SubscriptionID}_{shard.ShardID}", history = 25 });
            chat.Answer = await chat.Read();
            return chat;
        }

        public Task Send(object message) => _socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(message), WebSocketMessageType.Text, true, _patience.Token);

        public async Task<List<JsonNode>> Sync()
        {
            await Send(new { type = "sync" });
            return await ReadUntil(message => (string?)message["type"] == "synced");
        }

        public async Task<List<JsonNode>> ReadUntil(Func<JsonNode, bool> isAwaited)
        {
            List<JsonNode> read = [await Read()];
            while (!isAwaited(read[^1])) read.Add(await Read());
            return read;
        }

        public void Dispose()
        {
            _socket.Dispose();
            _patience.Dispose();
        }

        private async Task<JsonNode> Read()
        {
            byte[] buffer = new byte[64 * 1024];
            for (int length = 0; ;)
            {
                var part = await _socket.ReceiveAsync(buffer.AsMemory(length), _patience.Token);
                length += part.Count;
                if (part.EndOfMessage) return JsonNode.Parse(buffer.AsSpan(0, length))!;
            }
        }
    }
}
