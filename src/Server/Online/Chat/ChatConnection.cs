/*
 * Runs one socket's exchange as a single flow: a hello with a token, a subscribe to a channel,
 * then publish and sync requests until the other side closes or sends anything else. Between
 * requests it polls the seat and the room on each tick, so nobody has to push lines to it. Only
 * one receive is pending at a time, because all of them fill the same buffer. Each send is awaited
 * before the next, as a WebSocket permits only one at once.
 */
using System.Net.WebSockets;
using System.Text.Json;

namespace Klavern.Server;

/// <summary>One game's WebSocket connection to the chat. It fetches new lines from its room by itself, so a slow reader holds nobody else up.</summary>
internal sealed class ChatConnection(ChatService service, WebSocket socket, CancellationToken closing)
{
    private const int LargestMessage = 4096, LongestLine = 200, MostPastLines = 25;
    private static readonly TimeSpan Tick = TimeSpan.FromMilliseconds(100), LongestSilence = TimeSpan.FromSeconds(30), Thinking = TimeSpan.FromSeconds(3);

    private readonly byte[] _buffer = new byte[LargestMessage];
    private int _lastOfRivals = -1, _lastOfPlayers = -1;

    /// <summary>When a rival answers what the player has said first.</summary>
    private DateTime? _answerDue;

    private sealed record Request(string? Type, string? Token, string? Channel, int? History, Dictionary<string, string?>? Message);

    public async Task Run()
    {
        // Silence beyond the limit throws a TimeoutException out of Run, without a refusal. Talk
        // sets no such limit.
        Request? hello = await Receive().WaitAsync(LongestSilence, closing);
        if (hello?.Type != "hello" || service.IdentityOf(hello.Token) is not { } identityId)
        {
            await End("token");
            return;
        }
        await Send(new { type = "welcome" });

        Request? subscribe = await Receive().WaitAsync(LongestSilence, closing);
        if (subscribe?.Type != "subscribe" || await service.Enter(identityId, subscribe.Channel) is not var (seat, room))
        {
            await End("seat");
            return;
        }
        // Taking moves the markers past all lines so far, so those cut off here are not sent later
        // either. A history of 100 gives at most 25 lines, 0 gives none.
        var past = TakeNewLines(seat, room).TakeLast(Math.Clamp(subscribe.History ?? MostPastLines, 0, MostPastLines));
        await Send(new { type = "subscribed", channel = seat.Channel, lines = past.Select(line => new { line.Id, line.Message }) });
        await Talk(seat, room);
    }

    private async Task Talk(ChatSeat seat, ChatRoom room)
    {
        // The same receive stays pending across ticks; a new one per tick would have two reads
        // writing into the buffer. The delay needs no token, since closing cancels the receive,
        // which ends the wait.
        for (Task<Request?> next = Receive(); ; next = Receive())
        {
            while (await Task.WhenAny(next, Task.Delay(Tick, CancellationToken.None)) != next) await SendNewLines(seat, room);
            Request? request = await next;
            if (request?.Type is not ("publish" or "sync")) break;
            if (request.Type == "publish" && Publish(seat, room, request.Message ?? []) is { } reason) await Send(new { type = "dropped", reason });
            await SendNewLines(seat, room);
            if (request.Type == "sync") await Send(new { type = "synced" });
        }
        await End("protocol");
    }

    /// <summary>
    /// Adds a player's line to the chat; null, or why it was dropped. Of a message only its text counts: who sent it is the server's to say.
    /// </summary>
    private string? Publish(ChatSeat seat, ChatRoom room, Dictionary<string, string?> message)
    {
        bool isJoining = message.ContainsKey("chat-joined");
        string text = string.Concat((message.GetValueOrDefault("msg") ?? "").Where(sign => !char.IsControl(sign))).Trim();
        if (!isJoining && text.Length is 0 or > LongestLine) return "size";
        // Asked before the line is added; afterwards the room would have heard the player already.
        bool isGreeting = !isJoining && !room.HasHeard(seat.Token);
        if (!room.TryAdd(isJoining ? seat.Join() : seat.Say(text), service.Now)) return "rate";
        if (isGreeting) _answerDue = service.Now + Thinking;
        return null;
    }

    private ChatLine[] TakeNewLines(ChatSeat seat, ChatRoom room)
    {
        DateTime now = service.Now;
        ChatLine[] ofRivals = [.. seat.RivalsLines.Where(line => line.Id > _lastOfRivals && line.At <= now)], ofPlayers = room.After(_lastOfPlayers);
        // Both arrays ascend by id, so the last line has the highest; an empty one leaves its
        // marker as it was.
        _lastOfRivals = ofRivals.LastOrDefault()?.Id ?? _lastOfRivals;
        _lastOfPlayers = ofPlayers.LastOrDefault()?.Id ?? _lastOfPlayers;
        return [.. ofRivals.Concat(ofPlayers).OrderBy(line => line.At)];
    }

    private async Task SendNewLines(ChatSeat seat, ChatRoom room)
    {
        // False while nothing is due. Before any rival has arrived, Answer gives null and the due
        // time stays, so the next tick tries again.
        if (service.Now >= _answerDue && seat.Answer(service.Now) is { } answer)
        {
            room.TryAdd(answer, service.Now);
            _answerDue = null;
        }
        foreach (ChatLine line in TakeNewLines(seat, room)) await Send(new { type = "line", line.Id, line.Message });
    }

    /// <summary>The next request; null when the other side closes, or sends what is too large or no request.</summary>
    private Task<Request?> Receive()
    {
        var request = Read();
        // Where the connection breaks while lines are sent, nobody waits for it any more.
        request.ContinueWith(static broken => broken.Exception, TaskContinuationOptions.OnlyOnFaulted);
        return request;
    }

    private async Task<Request?> Read()
    {
        // A message of exactly 4096 bytes still passes, as its end is seen before the length is
        // tested again. A close arrives as 0 bytes, which is no JSON and so gives null.
        for (int length = 0; length < _buffer.Length;)
        {
            var part = await socket.ReceiveAsync(_buffer.AsMemory(length), closing);
            length += part.Count;
            if (!part.EndOfMessage) continue;
            try { return JsonSerializer.Deserialize<Request>(_buffer.AsSpan(0, length), JsonSerializerOptions.Web); }
            catch (JsonException) { break; }
        }
        return null;
    }

    private Task Send(object message) =>
        socket.SendAsync(JsonSerializer.SerializeToUtf8Bytes(message, JsonSerializerOptions.Web), WebSocketMessageType.Text, true, closing);

    private async Task End(string reason)
    {
        // Once the other side has closed, the state is no longer Open: the reason goes unsent and
        // the close is a normal one.
        bool isRefusal = socket.State == WebSocketState.Open;
        if (isRefusal) await Send(new { type = "refused", reason });
        await socket.CloseOutputAsync(isRefusal ? WebSocketCloseStatus.PolicyViolation : WebSocketCloseStatus.NormalClosure, null, closing);
    }
}
