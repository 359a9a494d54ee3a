using System.Collections.Concurrent;
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;

namespace Klavern.Engine;

/// <summary>A WebSocket for text messages. It connects, writes and reads on workers; the main thread takes what has come, and never waits.</summary>
public sealed class TextSocket : IDisposable
{
    private const int LongestMessage = 256 * 1024;
    private static readonly TimeSpan ConnectTimeout = TimeSpan.FromSeconds(20), KeepAlive = TimeSpan.FromSeconds(15);

    private readonly ConcurrentQueue<string> _received = new();
    private readonly Channel<string> _toSend = Channel.CreateUnbounded<string>();
    private readonly CancellationTokenSource _closing = new();
    private readonly TaskCompletionSource _opened = new();
    private readonly Task _running;
    private volatile Awaited? _awaited;

    /// <summary>What the frames of a piloted run wait for. Until they have it, nothing new shows.</summary>
    private Task _holding;

    private sealed record Awaited(Func<string, bool> IsIt, TaskCompletionSource Arrival);

    public TextSocket(Uri address)
    {
        _running = Task.Run(() => Run(address));
        _holding = Lockstep.Await(Task.WhenAny(_opened.Task, _running));
    }

    public bool HasOpened => _holding.IsCompleted && _opened.Task.IsCompleted;

    /// <summary>It has closed or never opened, and all that came has been taken.</summary>
    public bool IsOver => _holding.IsCompleted && _running.IsCompleted && _received.IsEmpty;

    /// <summary>Why it is over; null after an orderly close.</summary>
    public string? Problem { get; private set; }

    public void Send(string text) => _toSend.Writer.TryWrite(text);

    public string? Take() => _holding.IsCompleted && _received.TryDequeue(out string? text) ? text : null;

    /// <summary>
    /// In a piloted run the next frame waits for that message, or for the end, and this frame takes no more. Call it before sending the question.
    /// </summary>
    public void HoldFramesUntil(Func<string, bool> isAnswer)
    {
        if (!Lockstep.IsOn) return;
        _awaited?.Arrival.TrySetResult();
        _awaited = new Awaited(isAnswer, new TaskCompletionSource());
        _holding = Lockstep.Await(Task.WhenAny(_awaited.Arrival.Task, _running));
    }

    public void Dispose() => _closing.Cancel();

    private async Task Run(Uri address)
    {
        using var socket = new ClientWebSocket();
        (socket.Options.Proxy, socket.Options.KeepAliveInterval, socket.Options.KeepAliveTimeout) = (new OutboundProxy(), KeepAlive, KeepAlive);
        Task[] ways = [];
        try
        {
            await socket.ConnectAsync(address, _closing.Token).WaitAsync(ConnectTimeout);
            _opened.SetResult();
            ways = [Write(socket), Read(socket)];
            await await Task.WhenAny(ways);
        }
        catch (Exception e) when (e is WebSocketException or IOException or OperationCanceledException or TimeoutException)
        {
            Problem = e.Message;
        }
        await _closing.CancelAsync();
        await Task.WhenAll(ways).ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing); // the other way ends with the first
    }

    private async Task Write(WebSocket socket)
    {
        await foreach (string text in _toSend.Reader.ReadAllAsync(_closing.Token))
            await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, _closing.Token);
    }

    private async Task Read(WebSocket socket)
    {
        byte[] buffer = new byte[LongestMessage];
        for (int length = 0; length < buffer.Length;)
        {
            var part = await socket.ReceiveAsync(buffer.AsMemory(length), _closing.Token);
            if (part.MessageType == WebSocketMessageType.Close) return;
            length += part.Count;
            if (!part.EndOfMessage) continue;
            string text = Encoding.UTF8.GetString(buffer, 0, length);
            length = 0;
            var awaited = _awaited;
            _received.Enqueue(text);
            if (awaited?.IsIt(text) == true) awaited.Arrival.TrySetResult();
        }
        throw new IOException("A message is too long.");
    }
}
