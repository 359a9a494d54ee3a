using System.Net;
using System.Net.Sockets;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Http;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Klavern.Server;

/// <summary>
/// All remote services of the game on one port of this machine. Runs inside the game's process or alone; only programs
/// on this machine can reach it.
/// </summary>
public sealed class LocalServer : IAsyncDisposable
{
    private const long LargestBody = 1024 * 1024;
    private const int PortAttempts = 10;

    /// <summary>How long to wait for the data folder: a server that was just stopped may still be saving.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(5);

    private readonly IDisposable _claim;
    private readonly WebApplication _web;
    private readonly ServerSettings _settings;
    private readonly ServerLog _log;
    private readonly ServerClock _clock;
    private readonly ContentHost _content;
    private readonly PublisherBackend _publisher;
    private readonly PretendStore _store;
    private readonly PartnerBackend _partners;
    private readonly SocialNetworks _social;
    private readonly AdBackend _ads;
    private readonly ProfanityService _profanity;
    private readonly Identities _identities;
    private readonly ReturnedDevices _returned;
    private readonly SignatureCheck _signatures;
    private readonly GameApi _game;
    private readonly Disturbances _disturbances;
    private readonly ChatService _chat;
    private readonly SideServices _sideServices = new();

    public int Port { get; }
    public Uri BaseAddress => new($"http://{OwnHost}:{Port}/");

    /// <summary>What this machine's programs call it by: its address, since the name "localhost" is not known everywhere.</summary>
    private static string OwnHost { get; } = IsThere(IPAddress.Loopback) ? "127.0.0.1" : "[::1]";

    /// <summary>An HTTP client for programs on this machine: a proxy could not reach the server.</summary>
    public static HttpClient NewClient() => new(new SocketsHttpHandler { UseProxy = false });

    /// <summary>Starts the server and returns once it answers. A port of 0 takes any free one.</summary>
    /// <exception cref="DamagedDataException">A key to the saved players is lost.</exception>
    /// <exception cref="IOException">The folder cannot be written, or another server is at work in it.</exception>
    /// <exception cref="NoPortException">This machine's programs could not reach the server.</exception>
    public static LocalServer Start(string dataFolder, ServerSettings? settings = null, int port = 0)
    {
        IDisposable claim = FolderClaim.TryTake(dataFolder, Patience) ?? throw new IOException($"Another server is at work in {dataFolder}.");
        try
        {
            for (int attempt = 1; ; attempt++)
            {
                var server = new LocalServer(claim, dataFolder, settings ?? new ServerSettings(), port == 0 ? FreePort() : port);
                try
                {
                    server._web.StartAsync().GetAwaiter().GetResult();
                    return server;
                }
                catch (Exception problem) when (problem is IOException or SocketException)
                {
                    // Another program may take the port between our finding and our using it.
                    server._web.DisposeAsync().AsTask().GetAwaiter().GetResult();
                    server._log.Dispose();
                    if (port != 0 || attempt == PortAttempts) throw new NoPortException(server.Port, problem);
                }
            }
        }
        catch
        {
            claim.Dispose();
            throw;
        }
    }

    private LocalServer(IDisposable claim, string dataFolder, ServerSettings settings, int port)
    {
        _claim = claim;
        HorseGenes.Register();
        Port = port;
        _settings = settings;
        _clock = new ServerClock(settings.MachineClock);
        _clock.StartAt(settings.Development.Calendar);
        Installation installation = Installation.LoadOrCreate(dataFolder);
        _log = new ServerLog(dataFolder);
        _identities = new Identities(installation);
        _returned = new ReturnedDevices(dataFolder);
        _signatures = new SignatureCheck(_identities);
        _content = new ContentHost(settings.ContentFolder);
        _publisher = new PublisherBackend(installation, settings, _clock, dataFolder);
        _store = new PretendStore(installation, settings, _clock);
        _profanity = new ProfanityService(settings.ContentFolder);
        _disturbances = new Disturbances(settings, _log);
        _game = new GameApi(installation, settings, _clock, _identities, _content, _log, dataFolder, $"{BaseAddress}content/");
        _chat = new ChatService(_game, _identities, _clock, settings);
        _partners = new PartnerBackend(installation, settings, dataFolder);
        _social = new SocialNetworks(installation, settings, dataFolder);
        _ads = new AdBackend(settings, _clock, _game);

        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.ListenLocalhost(port);
            kestrel.AddServerHeader = false;
            kestrel.Limits.MaxRequestBodySize = LargestBody;
        });
        builder.Services.AddSingleton<IHostLifetime, NoLifetime>();
        builder.Services.Configure<HostOptions>(host => host.ShutdownTimeout = TimeSpan.FromSeconds(2));
        _web = builder.Build();
        _web.UseWebSockets();
        _web.Run(Answer);
    }

    /// <summary>
    /// A device comes with a new secret: where there is a saved player, it has lost its own and goes on as him. Only the owner of the data folder can
    /// ask for this; no request does.
    /// </summary>
    /// <param name="lostKey">The file that held the secret.</param>
    /// <exception cref="DamagedDataException">There are several saved players.</exception>
    public void Welcome(string deviceSecret, string lostKey)
    {
        if (_game.OnlyPlayer(lostKey) is { } player) _returned.LeadBack(_identities.IdentityOf(deviceSecret), player);
    }

    /// <summary>Ends once a browser has fetched that page of "pages/".</summary>
    public Task PageServed(string name) => _content.PageServed(name);

    public Task StopAsync()
    {
        _chat.Close();
        return _web.StopAsync();
    }

    public async ValueTask DisposeAsync()
    {
        _chat.Close();
        await _web.DisposeAsync();
        _log.Dispose();
        _claim.Dispose();
    }

    /// <summary>A port that was free a moment ago: another program may take it before you do.</summary>
    /// <exception cref="NoPortException">The machine has no connection to itself.</exception>
    public static int FreePort()
    {
        // A machine may have only one of the two.
        try { return FreePort(IsThere(IPAddress.Loopback) ? IPAddress.Loopback : IPAddress.IPv6Loopback); }
        catch (SocketException problem) { throw new NoPortException(null, problem); }
    }

    private static bool IsThere(IPAddress loopback)
    {
        try { return FreePort(loopback) > 0; }
        catch (SocketException) { return false; }
    }

    private static int FreePort(IPAddress loopback)
    {
        using var socket = new Socket(loopback.AddressFamily, SocketType.Stream, ProtocolType.Tcp);
        socket.Bind(new IPEndPoint(loopback, 0));
        return ((IPEndPoint)socket.LocalEndPoint!).Port;
    }

    private async Task Answer(HttpContext context)
    {
        try
        {
            if (!IsOurHost(context.Request.Host)) context.Response.StatusCode = StatusCodes.Status403Forbidden;
            else await Route(context);
        }
        catch (BadHttpRequestException problem)
        {
            context.Response.StatusCode = problem.StatusCode;
        }
        catch (Exception problem) when (!context.RequestAborted.IsCancellationRequested)
        {
            // Whatever is not the disk's fault comes from reading a body that is not what its address expects, and any web page can send such a body.
            bool isOurs = problem is IOException or UnauthorizedAccessException;
            _log.Write($"{context.Request.Method} {Shortened(context.Request.Path.Value ?? "")}: {(isOurs ? problem.ToString() : Shortened(problem.Message))}");
            if (!context.Response.HasStarted) context.Response.StatusCode = isOurs ? StatusCodes.Status500InternalServerError : StatusCodes.Status400BadRequest;
        }
    }

    private static string Shortened(string text)
    {
        const int most = 100;
        return (text.Length > most ? text[..most] + "…" : text).ReplaceLineEndings(" ");
    }

    /// <summary>A web page can reach this port under a name of its own; such a name is not ours.</summary>
    private bool IsOurHost(HostString host) => host.Port == Port && host.Host is "localhost" or "127.0.0.1" or "[::1]";

    private async Task Route(HttpContext context)
    {
        string method = context.Request.Method, path = (context.Request.Path.Value ?? "/").TrimStart('/');
        string service = path.Split('/')[0], rest = path.Length > service.Length ? path[(service.Length + 1)..] : "";
        switch (method, service)
        {
            case ("GET", ""): await context.Response.WriteAsync("Klavern Turf"); break;
            case ("POST", "game"): await AnswerGame(context); break;
            case ("POST", "awards" or "leaderboard" or "tapjoy" or "test"): await AnswerSideService(context, service); break;
            case ("POST", "identity"): await AnswerIdentity(context); break;
            case ("GET", "content"): await _content.Serve(context, rest); break;
            case ("GET", "chat"): await _chat.Serve(context); break;
            case ("GET", "pages"): await _content.ServePage(context, rest); break;
            case (_, "publisher"): await _publisher.Serve(context, rest, await ReadBody(context)); break;
            case ("POST", "store"): await _store.Serve(context, rest, await ReadBody(context)); break;
            case ("POST", "partners"): await _partners.Serve(context, rest, await ReadBody(context)); break;
            case (_, "social"): await _social.Serve(context, rest, await ReadBody(context)); break;
            case ("POST", "ads"): await _ads.Serve(context, rest, await ReadBody(context)); break;
            case ("GET", "services"): await _profanity.Serve(context); break;
            case ("POST", "control"): await AnswerControl(context, rest); break;
            default: context.Response.StatusCode = StatusCodes.Status404NotFound; break;
        }
    }

    private async Task AnswerGame(HttpContext context)
    {
        byte[] body = await ReadBody(context);
        if (await CheckSignature(context, body) is not { IdentityId: not null } caller) return;
        string callId = context.Request.Headers["x-call-id"].ToString();
        var held = context.Request.Headers.TryGetValue("x-held-hunks", out var signatures) ? signatures.ToString().Split(',').ToHashSet() : null;
        string callKey = callId.Length > 0 ? callId : caller.Signature;
        if (await _disturbances.Around(body, callKey, () => _game.Answer(caller.IdentityId, callKey, body, held), context.RequestAborted) is not { } reply)
        {
            context.Abort();
            return;
        }
        context.Response.ContentType = "application/json";
        context.Response.ContentLength = reply.Length;
        await context.Response.Body.WriteAsync(reply);
    }

    private async Task AnswerSideService(HttpContext context, string service)
    {
        byte[] body = await ReadBody(context);
        if (await CheckSignature(context, body) is not { IdentityId: { } caller }) return;
        context.Response.ContentType = "application/json";
        await context.Response.Body.WriteAsync(_sideServices.Answer(caller, service, body));
    }

    /// <summary>Authenticates the caller. An outcome without an identity has been answered with its refusal.</summary>
    private async Task<SignatureCheck.Outcome> CheckSignature(HttpContext context, byte[] body)
    {
        SignatureCheck.Outcome caller = _signatures.Check(context.Request, body, _settings.MachineClock());
        if (caller.IdentityId is not null) return caller;
        context.Response.StatusCode = StatusCodes.Status403Forbidden;
        await context.Response.WriteAsync(caller.Problem);
        return caller;
    }

    private async Task AnswerIdentity(HttpContext context)
    {
        JsonNode? request = JsonNode.Parse(await ReadBody(context));
        string secret = request?["secret"]?.GetValue<string>() ?? "";
        if (secret.Length is < 32 or > 256)
        {
            context.Response.StatusCode = StatusCodes.Status400BadRequest;
            return;
        }
        var logins = request!["logins"]?.Deserialize<Dictionary<string, string>>() ?? [];
        string device = _returned.PlayerOf(_identities.IdentityOf(secret));
        // Each new player takes room on the disk, and every user of the machine can reach the port.
        bool isWelcome = _game.HasSaved(device) || _settings.AcceptsPublisherKey(context.Request);
        if (!isWelcome || _social.PlayerOf(device, logins) is not { } player)
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        Credentials credentials = _identities.Issue(player, _settings.MachineClock());
        context.Response.ContentType = "application/json";
        await context.Response.Body.WriteAsync(JsonSerializer.SerializeToUtf8Bytes(credentials));
    }

    private async Task AnswerControl(HttpContext context, string what)
    {
        string token = context.Request.Headers["x-control-token"].ToString();
        if (_settings.ControlToken is not { } expected || !Identities.SameText(expected, token) || what != "settings")
        {
            context.Response.StatusCode = StatusCodes.Status404NotFound;
            return;
        }
        DevelopmentSettings changed = JsonSerializer.Deserialize<DevelopmentSettings>(await ReadBody(context), JsonSerializerOptions.Web)
            ?? throw new JsonException("Settings must be an object.");
        if (changed.Calendar != _settings.Development.Calendar) _clock.StartAt(changed.Calendar);
        _settings.Development = changed;
        _game.ApplySettings();
    }

    private static async Task<byte[]> ReadBody(HttpContext context)
    {
        using var body = new MemoryStream((int)(context.Request.ContentLength is > 0 and <= LargestBody and var length ? length : 0));
        await context.Request.Body.CopyToAsync(body);
        return body.ToArray();
    }
}
