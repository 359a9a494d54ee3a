using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;

namespace Klavern.Tests;

/// <summary>A web server that answers as it is told and remembers what it was asked.</summary>
internal sealed class WebStub : IDisposable
{
    private readonly HttpListener _listener = new();

    public WebStub()
    {
        using var socket = new TcpListener(IPAddress.Loopback, 0);
        socket.Start();
        Address = $"http://localhost:{((IPEndPoint)socket.LocalEndpoint).Port}/";
        socket.Stop();
        _listener.Prefixes.Add(Address);
        _listener.Start();
        Task.Run(Listen);
    }

    public string Address { get; }
    public ConcurrentDictionary<string, byte[]> Files { get; } = [];
    public ConcurrentQueue<string> Asked { get; } = [];

    public string[] TakeAsked()
    {
        string[] asked = [.. Asked.Order()];
        Asked.Clear();
        return asked;
    }

    public void Dispose() => _listener.Close();

    private async Task Listen()
    {
        try
        {
            while (true)
            {
                var context = await _listener.GetContextAsync();
                string path = context.Request.Url!.AbsolutePath.TrimStart('/');
                Asked.Enqueue(path);
                if (Files.TryGetValue(path, out byte[]? file)) await context.Response.OutputStream.WriteAsync(file);
                else context.Response.StatusCode = 404;
                context.Response.Close();
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { }
    }
}
