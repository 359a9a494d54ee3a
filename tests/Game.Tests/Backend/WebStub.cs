using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Runtime.CompilerServices;
using Klavern.Engine;

namespace Klavern.Tests;

/// <summary>A stub web server that answers as it is told and remembers what it was asked.</summary>
internal sealed class WebStub : IDisposable
{
    private readonly HttpListener _listener;

    public WebStub()
    {
        while (!TryListen(FreePort(), out _listener)) { }
        Address = _listener.Prefixes.Single();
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

    /// <summary>Runs the game, no faster than life, until the answers have done their work.</summary>
    public static void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string awaited = "")
    {
        for (int i = 0; i < 20000 && !condition(); i++) Frame();
        Assert.True(condition(), $"Waited in vain for {awaited}");
    }

    public static void Frame()
    {
        Thread.Sleep(2);
        GameLoop.Frame(0.002);
    }

    public void Dispose() => _listener.Close();

    private static int FreePort()
    {
        using var socket = new TcpListener(IPAddress.Loopback, 0);
        socket.Start();
        return ((IPEndPoint)socket.LocalEndpoint).Port;
    }

    /// <summary>Another program can have taken the port meanwhile.</summary>
    private static bool TryListen(int port, out HttpListener listener)
    {
        listener = new HttpListener { Prefixes = { $"http://localhost:{port}/" } };
        try
        {
            listener.Start();
            return true;
        }
        catch (HttpListenerException) { return false; }
    }

    private async Task Listen()
    {
        while (_listener.IsListening)
        {
            try { await Answer(await _listener.GetContextAsync()); }
            catch (Exception e) when (e is HttpListenerException or ObjectDisposedException) { } // whoever asked has gone, or the test is over
        }
    }

    private async Task Answer(HttpListenerContext context)
    {
        string path = context.Request.Url!.AbsolutePath.TrimStart('/');
        Asked.Enqueue(path);
        if (Files.TryGetValue(path, out byte[]? file)) await context.Response.OutputStream.WriteAsync(file);
        else context.Response.StatusCode = 404;
        context.Response.Close();
    }
}
