using System.IO.Compression;
using System.Net;
using System.Net.Http.Headers;

namespace Klavern.Engine;

/// <summary>The states of an HTTP request. Their names travel as failure types.</summary>
public enum HttpState { Initial, Queued, Processing, Finished, Error, Aborted, ConnectionTimedOut, TimedOut }

/// <summary>
/// One HTTP request with its response. Any HTTP status counts as finished. The very same request can be sent again unchanged. Completion arrives on
/// the main thread, never inside the sending call; a routine can yield the request to wait for it.
/// </summary>
public sealed class HttpRequest(HttpMethod method, Uri address) : Wait
{
    public static readonly TimeSpan DefaultTimeout = TimeSpan.FromSeconds(60);

    private static readonly List<HttpRequest> Running = [];
    private static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        ConnectTimeout = TimeSpan.FromSeconds(20),
        AutomaticDecompression = DecompressionMethods.None,
        PooledConnectionLifetime = TimeSpan.FromMinutes(5),
        Proxy = new OutboundProxy(),
    })
    { Timeout = System.Threading.Timeout.InfiniteTimeSpan };

    private CancellationTokenSource? _cancellation;
    private bool _isAborted;

    public HttpMethod Method { get; } = method;
    public Uri Address { get; } = address;

    /// <summary>Sent as they stand, "Host" and "Content-Type" included.</summary>
    public List<(string Name, string Value)> Headers { get; } = [];
    public byte[]? Body { get; set; }

    /// <summary>For the whole exchange.</summary>
    public TimeSpan Timeout { get; set; } = DefaultTimeout;

    /// <summary>An answer with more bytes fails: for addresses that other players or content name.</summary>
    public long LongestBody { get; set; } = long.MaxValue;

    public Action<HttpRequest>? OnCompleted { get; set; }

    /// <summary>Received and expected bytes; the latter is -1 when the server does not say.</summary>
    public Action<long, long>? OnProgress { get; set; }

    public HttpState State { get; private set; } = HttpState.Initial;
    public HttpResponse? Response { get; private set; }
    public Exception? Exception { get; private set; }

    public override bool IsOver => State >= HttpState.Finished;

    /// <summary>What went wrong when there was no HTTP answer at all; else null.</summary>
    public string? ErrorText => IsOver && State != HttpState.Finished ? Exception?.Message ?? State.ToString() : null;

    public HttpRequest Send()
    {
        if (State is HttpState.Queued or HttpState.Processing) throw new InvalidOperationException("The request is still running.");
        State = HttpState.Queued;
        Response = null;
        Exception = null;
        _isAborted = false;
        _cancellation = new CancellationTokenSource();
        Running.Add(this);
        var cancellation = _cancellation;
        if (Lockstep.IsOn) Lockstep.After(Timeout, () => { if (_cancellation == cancellation) cancellation.Cancel(); });
        else cancellation.CancelAfter(Timeout);
        var exchange = Task.Run(() => Exchange(cancellation));
        Lockstep.Await(exchange).ContinueWith(_ => MainThread.Post(exchange.Result), TaskContinuationOptions.ExecuteSynchronously);
        return this;
    }

    public void Abort()
    {
        _isAborted = true;
        _cancellation?.Cancel();
    }

    /// <summary>Every running request completes as aborted.</summary>
    public static void AbortAll()
    {
        foreach (var request in Running.ToArray()) request.Abort();
    }

    /// <summary>Nobody waits for the running requests any more. For tests, where one process stands for many.</summary>
    internal static void ForgetAll()
    {
        foreach (var request in Running) request.OnCompleted = null;
        AbortAll();
        Running.Clear();
    }

    /// <returns>What the main thread does to complete the request.</returns>
    private async Task<Action> Exchange(CancellationTokenSource cancellation)
    {
        var (state, response, exception) = (HttpState.Finished, (HttpResponse?)null, (Exception?)null);
        State = HttpState.Processing;
        try
        {
            response = await Receive(cancellation.Token);
        }
        catch (Exception e)
        {
            exception = e;
            state = _isAborted ? HttpState.Aborted
                : cancellation.IsCancellationRequested ? HttpState.TimedOut
                : e is TaskCanceledException ? HttpState.ConnectionTimedOut
                : HttpState.Error;
        }
        return () =>
        {
            Running.Remove(this);
            _cancellation = null;
            cancellation.Dispose();
            (Response, Exception) = (response, exception);
            State = state;
            OnCompleted?.Invoke(this);
        };
    }

    private async Task<HttpResponse> Receive(CancellationToken token)
    {
        using var message = new HttpRequestMessage(Method, Address);
        if (Body != null) message.Content = new ByteArrayContent(Body);
        foreach (var (name, value) in Headers)
            if (!message.Headers.TryAddWithoutValidation(name, value)) message.Content?.Headers.TryAddWithoutValidation(name, value);

        using var answer = await Client.SendAsync(message, HttpCompletionOption.ResponseHeadersRead, token);
        byte[] wire = await Download(answer.Content, token);
        return new HttpResponse
        {
            Status = (int)answer.StatusCode,
            ReasonPhrase = answer.ReasonPhrase ?? "",
            Body = Decode(wire, answer.Content.Headers),
            WireLength = wire.Length,
            Address = answer.RequestMessage?.RequestUri ?? Address,
            Headers = answer.Headers.Concat(answer.Content.Headers)
                .ToDictionary(header => header.Key, header => string.Join(", ", header.Value), StringComparer.OrdinalIgnoreCase),
        };
    }

    private async Task<byte[]> Download(HttpContent content, CancellationToken token)
    {
        long expected = content.Headers.ContentLength ?? -1;
        RefuseBeyondLimit(expected);
        using var received = new MemoryStream();
        await using var stream = await content.ReadAsStreamAsync(token);
        var buffer = new byte[32 * 1024];
        for (int count; (count = await stream.ReadAsync(buffer, token)) > 0;)
        {
            received.Write(buffer, 0, count);
            RefuseBeyondLimit(received.Length);
            if (OnProgress is not { } report) continue;
            long sum = received.Length;
            MainThread.Post(() => report(sum, expected));
        }
        return received.ToArray();
    }

    private byte[] Decode(byte[] wire, HttpContentHeaders headers)
    {
        string encoding = headers.ContentEncoding.LastOrDefault() ?? "";
        if (wire.Length == 0 || encoding is not ("gzip" or "deflate" or "br")) return wire;
        using var source = new MemoryStream(wire);
        using Stream decoder = encoding switch
        {
            "gzip" => new GZipStream(source, CompressionMode.Decompress),
            "br" => new BrotliStream(source, CompressionMode.Decompress),
            _ => new ZLibStream(source, CompressionMode.Decompress),
        };
        using var decoded = new MemoryStream();
        var buffer = new byte[32 * 1024];
        for (int count; (count = decoder.Read(buffer)) > 0;)
        {
            decoded.Write(buffer, 0, count);
            RefuseBeyondLimit(decoded.Length);
        }
        return decoded.ToArray();
    }

    private void RefuseBeyondLimit(long length)
    {
        if (length > LongestBody) throw new HttpRequestException("The answer is larger than allowed.");
    }
}
