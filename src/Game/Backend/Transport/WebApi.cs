/*
 * Routes its public forms into one Request method, which builds an HttpRequest, sends it and
 * handles completion in a callback. A completed request with a response goes to the success
 * handler whatever its status; one without a response is described, logged and either sent again
 * or handed to the failure handler. The typed forms wrap that success handler: InspectStatusCode
 * sorts the status first, then HandleStandardJsonResponse turns the body into a record. Failures
 * therefore come from three stages, transport, status and JSON, but only the transport stage uses
 * up retries. Addresses pass through WebAddress.ForLog before they enter a message.
 */
using System.Diagnostics;
using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

/// <summary>
/// The game's HTTP client. Failures arrive as a type and a message; what a retry may repair is sent again first, exactly as it was. A reply with any
/// HTTP status counts as an answer; the typed forms look at the status.
/// </summary>
public static class WebApi
{
    /// <summary>
    /// A body of 1000 bytes or fewer draws no compression warning; an excerpt keeps up to 50
    /// characters from each end.
    /// </summary>
    private const int LongUncompressed = 1000, ExcerptLength = 50;
    private static readonly TimeSpan Timeout = TimeSpan.FromSeconds(90);
    private static readonly EngineLogger Log = new("BkWebApi");

    public static void Get(string url,
        Action<HttpRequest, HttpResponse>? success, Action<string, string> failure, int retries, Action<long, long>? progress = null) =>
        Request(HttpMethod.Get, url, null, null, success, failure, retries, progress);

    public static void Put(string url, IReadOnlyDictionary<string, string> headers, byte[] body,
        Action<HttpRequest, HttpResponse>? success, Action<string, string> failure, int retries) =>
        Request(HttpMethod.Put, url, body, headers, success, failure, retries);

    public static void Get<T>(string url, Action<T>? success, Action<string, string> failure, int retries) where T : class =>
        Request(HttpMethod.Get, url, null, null, success, failure, retries);

    public static void Post<T>(string url, byte[] body, IReadOnlyDictionary<string, string> headers,
        Action<T>? success, Action<string, string> failure, int retries) where T : class =>
        Request(HttpMethod.Post, url, body, headers, success, failure, retries);

    /// <summary>Posts the record as JSON.</summary>
    /// <param name="key">For services that ask for one.</param>
    public static void Call<T>(string url, object request, Action<T>? success, Action<string, string> failure, int retries, string? key = null)
        where T : class
    {
        // The declared type of the request is object, so the serializer writes the properties of
        // its runtime type. The bytes are made once, and a retry sends the same ones.
        var headers = new Dictionary<string, string> { ["Content-Type"] = "application/json" };
        // Only null leaves the header out; an empty key is still sent.
        if (key != null) headers["x-api-key"] = key;
        Post(url, JsonSerializer.SerializeToUtf8Bytes(request, KlavernJson.Options), headers, success, failure, retries);
    }

    /// <exception cref="UriFormatException">The address is none; nothing was sent.</exception>
    public static void Request(HttpMethod method, string url, byte[]? body, IReadOnlyDictionary<string, string>? headers,
        Action<HttpRequest, HttpResponse>? success, Action<string, string> failure, int retries, Action<long, long>? progress = null)
    {
        // Logged from the raw string, before Uri parses it, so that an address which then throws
        // is already in the log.
        Log.Debug($"Making web {method} to {WebAddress.ForLog(url)}");
        // Taken once, outside the callback: the duration reported on success includes the failed
        // attempts before it.
        long begin = Stopwatch.GetTimestamp();
        var request = new HttpRequest(method, new Uri(url)) { Body = body, Timeout = Timeout, OnProgress = progress };
        foreach (var (name, value) in headers ?? new Dictionary<string, string>()) request.Headers.Add((name, value));
        // The callback captures the retries parameter and counts it down across attempts, since a
        // resend uses this same request and runs this same callback.
        request.OnCompleted = _ =>
        {
            // A 500 has a response too, so it ends here without a retry; the plain forms must look
            // at the status themselves.
            if (request.Response is { } response)
            {
                Report(response, retries, Stopwatch.GetElapsedTime(begin));
                success?.Invoke(request, response);
                return;
            }
            var (type, message) = Describe(request, retries);
            Log.Error(message);
            // Only the player's own patience aborts a request, and he has read that it is given up.
            if (retries-- >= 1 && request.State != HttpState.Aborted) request.Send();
            else failure(type, message);
        };
        request.Send();
    }

    private static void Request<T>(HttpMethod method, string url, byte[]? body, IReadOnlyDictionary<string, string>? headers,
        Action<T>? success, Action<string, string> failure, int retries) where T : class =>
        Request(method, url, body, headers, (_, response) =>
            InspectStatusCode(response, () => HandleStandardJsonResponse(response, success, failure), failure), failure, retries);

    internal static void InspectStatusCode(HttpResponse response, Action success, Action<string, string> failure)
    {
        // HTTP/2 replies carry no reason phrase, so the body's text stands in for an empty one.
        string reason = response.ReasonPhrase.Length > 0 ? response.ReasonPhrase : response.Text;
        switch (response.Status)
        {
            case >= 200 and < 300 or 304: success(); break;
            // The gateway's and the server's timeouts get the same type as a timeout of the
            // request itself, so a caller needs one check for them. Unlike that one, they are not
            // sent again.
            case 408 or 504: failure(nameof(HttpState.TimedOut), reason); break;
            case 403: failure("Forbidden", response.Text); break;
            default: failure("Unknown", reason); break;
        }
    }

    private static void HandleStandardJsonResponse<T>(HttpResponse response, Action<T>? success, Action<string, string> failure) where T : class
    {
        string address = WebAddress.ForLog(response.Address), text = response.Text;
        T? record;
        // A blank body becomes null without an exception and is reported below as "Unknown Error";
        // text that cannot be parsed is reported with its exception instead.
        try { record = string.IsNullOrWhiteSpace(text) ? null : KlavernJson.Read<T>(text); }
        catch (Exception e)
        {
            Log.Error($"Failed to parse JSON response from {address}: {e.Message}");
            // Excerpt keeps a long body from flooding the log, while the full length still hints
            // at a reply that was cut short.
            Log.Error($"Bad JSON from {address} ({text.Length} chars): {Excerpt(text)}");
            failure("DeserializationError", $"Failed to parse JSON response from {address}: {e}");
            return;
        }
        if (record == null) failure("DeserializationError", $"Failed to parse JSON response from {address}: Unknown Error");
        else success?.Invoke(record);
    }

    /// <summary>
    /// 100 characters come back whole; of 300, the first 50 and the last 50 remain, joined by dots.
    /// </summary>
    private static string Excerpt(string text) =>
        text.Length <= 2 * ExcerptLength ? text : $"{text[..ExcerptLength]} ... {text[^ExcerptLength..]}";

    /// <summary>
    /// Turns the request's final state into the pair for the failure handler. The arm for an Error
    /// with an exception must stand before the plain Error, or the exception's class name, which
    /// becomes the type, and its message would be lost.
    /// </summary>
    private static (string Type, string Message) Describe(HttpRequest request, int retries)
    {
        string place = $"(uri = {WebAddress.ForLog(request.Address)}, retries = {retries})";
        return request.State switch
        {
            HttpState.Aborted => (nameof(HttpState.Aborted), $"Request aborted {place}"),
            HttpState.ConnectionTimedOut => (nameof(HttpState.ConnectionTimedOut), $"Connection timed out {place}"),
            HttpState.TimedOut => (nameof(HttpState.TimedOut), $"Request timed out {place}"),
            HttpState.Error when request.Exception is { } e => (e.GetType().Name, $"Request finished with exception: {e.Message} {place}"),
            HttpState.Error => (nameof(HttpState.Error), $"Request finished with error {place}"),
            var state => (state.ToString(), $"Unknown error {place}"),
        };
    }

    /// <summary>Logs an answer, and warns of a long one that was sent uncompressed. Its text is not logged: it can hold credentials.</summary>
    private static void Report(HttpResponse response, int retries, TimeSpan duration)
    {
        // Whole percent saved on the wire: 500 bytes received for a body of 2000 give 100 - 25 =
        // 75. An empty body gives 0, which also avoids a division by zero, and so does a wire
        // length of 0, which would otherwise read as 100%.
        long length = response.Body.Length, saved = length == 0 || response.WireLength == 0 ? 0 : 100 - response.WireLength * 100L / length;
        string address = WebAddress.ForLog(response.Address), compression = $"compression: {saved}% ({response.WireLength:N0} vs {length:N0})";
        Log.Info($"Request finished successfully (uri = {address}, retries = {retries}, {compression}) in {duration.TotalMilliseconds:N} milliseconds");
        // Loopback traffic, short bodies and 304 replies are exempt; the warning needs a saving of
        // exactly 0.
        if (response.Address.IsLoopback || saved != 0 || length <= LongUncompressed || response.Status == 304) return;
        Log.Warning($"Request should have compressed (uri = {address}, {compression})");
    }
}
