using System.Diagnostics;
using System.Globalization;
using System.Net.Http.Headers;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Klavern.Model;

namespace Klavern.Server;

/// <summary>An answer of the game API: the error type is "SUCCESS" or says what went wrong.</summary>
public sealed record Answer(string ErrorType, string ErrorMessage, JsonObject Payload)
{
    public bool IsSuccess => ErrorType == "SUCCESS";
}

/// <summary>
/// An API client that talks to the server like the game does, for tests and simulations: signs in with a device secret, signs each call, and keeps
/// the data hunks of every reply.
/// </summary>
public sealed class SignedClient : IGameClient, IDisposable
{
    private readonly HttpClient _http;
    private readonly Uri _server;
    private readonly Dictionary<string, (string Signature, object Record)> _read = [];

    /// <summary>The newest content of each data hunk, by hunk id.</summary>
    public Dictionary<string, (string Signature, string Content)> Hunks { get; } = [];
    public Credentials Credentials { get; }
    public string Secret { get; }

    /// <summary>The newest update of each kind of season state.</summary>
    public Dictionary<string, Model.Online.SeasonStateUpdateCommand> SeasonState { get; } = [];

    /// <summary>How long each call took.</summary>
    public List<TimeSpan> AnswerTimes { get; } = [];

    private SignedClient(HttpClient http, Uri server, string secret, Credentials credentials) =>
        (_http, _server, Secret, Credentials) = (http, server, secret, credentials);

    /// <summary>Signs in; the same secret always gives the same player.</summary>
    /// <param name="key">The server's <see cref="ServerSettings.PublisherApiKey"/>, which a new player needs.</param>
    public static async Task<SignedClient> Connect(Uri server, string? secret = null, string? key = null)
    {
        HorseGenes.Register();
        var http = LocalServer.NewClient();
        if (key != null) http.DefaultRequestHeaders.Add("x-api-key", key);
        secret ??= Convert.ToBase64String(RandomNumberGenerator.GetBytes(32));
        return new SignedClient(http, server, secret, await SignIn(http, server, secret));
    }

    /// <summary>The newest record of a data hunk; read once for each version.</summary>
    public T Read<T>(string hunkId)
    {
        var (signature, content) = Hunks[hunkId];
        if (!_read.TryGetValue(hunkId, out var known) || known.Signature != signature)
            _read[hunkId] = known = (signature, KlavernJson.Read<T>(content)!);
        return (T)known.Record;
    }

    /// <summary>Sends an action; a call id makes a repeat of the same call recognisable.</summary>
    public async Task<Answer> Call(string action, object payload, string? callId = null)
    {
        if (payload is ISeasonRequest { UpdateTimeStamps: { } stamps })
            foreach (var (target, update) in SeasonState) stamps.TryAdd(target, update.TimeStamp);
        byte[] body = JsonSerializer.SerializeToUtf8Bytes(new Dictionary<string, object?>
        {
            ["action"] = action, ["payload"] = payload, ["context"] = null,
        }, KlavernJson.Options);
        long start = Stopwatch.GetTimestamp();
        using HttpResponseMessage reply = await Send(Sign(body, DateTime.UtcNow, callId ?? Guid.NewGuid().ToString("N")));
        string text = await reply.Content.ReadAsStringAsync();
        AnswerTimes.Add(Stopwatch.GetElapsedTime(start));
        if (!reply.IsSuccessStatusCode) return new Answer($"HTTP {(int)reply.StatusCode}", text, []);

        JsonObject envelope = JsonNode.Parse(text)!.AsObject();
        var payloadNode = envelope["payload"] as JsonObject ?? [];
        envelope["payload"] = null;
        KeepHunks(payloadNode);
        var updates = payloadNode["updateCommands"] ?? payloadNode["UpdateCommands"];
        foreach (var update in updates.Deserialize<List<Model.Online.SeasonStateUpdateCommand>>(KlavernJson.Options) ?? [])
            SeasonState[update.UpdateTarget] = update;
        return new Answer((string?)envelope["errorType"] ?? "", (string?)envelope["errorMessage"] ?? "", payloadNode);
    }

    /// <summary>Starts a session as the game does, telling which hunks are here already.</summary>
    public Task<InitializeSessionResponse> StartSession(string language = "English") =>
        Do<InitializeSessionResponse>(GameActions.InitializeSession, new InitializeSessionRequest
        {
            DemographicUpdates = new() { [DemographicKeys.Language] = language },
            DataHunkIds = Hunks.ToDictionary(hunk => hunk.Key, hunk => hunk.Value.Signature),
            Version = "1",
        });

    /// <summary>Sends an action that must succeed and reads its reply.</summary>
    public async Task<T> Do<T>(string action, object payload)
    {
        Answer answer = await Call(action, payload);
        if (!answer.IsSuccess) throw new InvalidOperationException($"{action}: {answer.ErrorType} {answer.ErrorMessage}");
        return answer.Payload.Deserialize<T>(KlavernJson.Options)!;
    }

    public HttpRequestMessage Sign(byte[] body, DateTime utc, string callId)
    {
        string date = utc.ToString(RequestSignature.DateFormat, CultureInfo.InvariantCulture);
        string hash = RequestSignature.BodyHash(body), host = _server.Authority;
        string signature = RequestSignature.Compute(Credentials.SecretKey, "/game", "application/json", host, hash, date, Credentials.SessionToken);
        var message = new HttpRequestMessage(HttpMethod.Post, new Uri(_server, "game?")) { Content = new ByteArrayContent(body) };
        message.Content.Headers.ContentType = new MediaTypeHeaderValue("application/json");
        message.Headers.Host = host;
        message.Headers.Add("x-amz-content-sha256", hash);
        message.Headers.Add("x-amz-date", date);
        message.Headers.Add("x-amz-security-token", Credentials.SessionToken);
        message.Headers.Add("x-call-id", callId);
        message.Headers.TryAddWithoutValidation("Authorization",
            $"{RequestSignature.Algorithm} Credential={Credentials.AccessKeyId}/{RequestSignature.Scope(date)}, "
            + $"SignedHeaders={RequestSignature.SignedHeaders}, Signature={signature}");
        return message;
    }

    public Task<HttpResponseMessage> Send(HttpRequestMessage message) => _http.SendAsync(message);

    public void Dispose() => _http.Dispose();

    private static async Task<Credentials> SignIn(HttpClient http, Uri server, string secret)
    {
        string body = new JsonObject { ["secret"] = secret, ["logins"] = new JsonObject() }.ToJsonString();
        using HttpResponseMessage reply = await http.PostAsync(new Uri(server, "identity"), new StringContent(body, Encoding.UTF8, "application/json"));
        reply.EnsureSuccessStatusCode();
        return JsonSerializer.Deserialize<Credentials>(await reply.Content.ReadAsStreamAsync())!;
    }

    private void KeepHunks(JsonObject payload)
    {
        if (payload["snapshot"]?["data_hunks"] is not JsonArray hunks) return;
        foreach (JsonNode? hunk in hunks)
        {
            Hunks[(string)hunk!["id"]!] = ((string)hunk["signature"]!, (string)hunk["content"]!);
        }
    }
}
