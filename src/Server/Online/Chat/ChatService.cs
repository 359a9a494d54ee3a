using System.Collections.Concurrent;
using System.Net.WebSockets;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>The chat of the lobbies, over WebSockets. Its messages are described in docs/server.md.</summary>
internal sealed class ChatService(GameApi game, Identities identities, ServerClock clock, ServerSettings settings)
{
    private readonly ConcurrentDictionary<string, ChatRoom> _rooms = new();
    private readonly CancellationTokenSource _closing = new();

    public DateTime Now => clock.UtcNow;

    public async Task Serve(HttpContext context)
    {
        if (!context.WebSockets.IsWebSocketRequest)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        using WebSocket socket = await context.WebSockets.AcceptWebSocketAsync();
        try
        {
            await new ChatConnection(this, socket, _closing.Token).Run();
        }
        catch (Exception problem) when (problem is WebSocketException or OperationCanceledException or TimeoutException)
        {
            context.Abort(); // one side has gone
        }
    }

    /// <summary>Drops every connection: the server would wait for them as it stops.</summary>
    public void Close() => _closing.Cancel();

    /// <summary>The player behind a session token. Any web page can open a socket to this machine, so nothing counts without a session.</summary>
    public string? IdentityOf(string? sessionToken) => identities.Find(sessionToken ?? "", settings.MachineClock())?.IdentityId;

    public async Task<(ChatSeat Seat, ChatRoom Room)?> Enter(string identityId, string? channel)
    {
        foreach (var over in _rooms.Where(room => room.Value.ClosesAt < Now)) _rooms.TryRemove(over);
        if (await game.FindSeat(identityId, channel ?? "") is not { } seat || seat.ClosesAt < Now) return null;
        return (seat, _rooms.GetOrAdd(seat.Channel, _ => new ChatRoom(seat.OpenedAt, seat.ClosesAt)));
    }
}
