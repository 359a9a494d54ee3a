/*
 * Serves the publisher's endpoints by path and keeps two logs in the data folder. Serve answers
 * the time and the legal texts to whoever asks, then demands the publisher key before it hands the
 * body to Register, StoreReceipt or Collect. Both collectors rely on CollectorLog to drop records
 * whose id is already known, so a sender may safely repeat itself.
 */
using System.Globalization;
using System.IO.Compression;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>The publisher's services: device registration, time, the analytics collector and the receipt collector.</summary>
public sealed class PublisherBackend(Installation installation, ServerSettings settings, ServerClock clock, string dataFolder)
{
    private const long LargestBatch = 8 * 1024 * 1024;

    private readonly CollectorLog _events = new(Path.Combine(dataFolder, "analytics.log"), "event_id");
    private readonly CollectorLog _receipts = new(Path.Combine(dataFolder, "receipts.log"), "transaction");

    public async Task Serve(HttpContext context, string path, byte[] body)
    {
        if (path == "time")
        {
            // Whole milliseconds since 1970 in invariant digits: one second after the epoch reads
            // "1000".
            await Text(context, clock.UtcNow.Subtract(DateTime.UnixEpoch).TotalMilliseconds.ToString("0", CultureInfo.InvariantCulture));
            return;
        }
        if (path is "privacy.txt" or "terms.txt")
        {
            await Text(context, path == "terms.txt"
                ? "Klavern Turf runs on your own computer. There is no service behind it and nothing to pay."
                : "Klavern Turf keeps everything it records on your own computer and sends nothing anywhere.");
            return;
        }
        if (!settings.AcceptsPublisherKey(context.Request))
        {
            context.Response.StatusCode = StatusCodes.Status403Forbidden;
            return;
        }
        if (path == "register") await Register(context, body);
        else if (path == "receipts") await StoreReceipt(context, body);
        else if (path.EndsWith("/v3", StringComparison.Ordinal)) await Collect(context, body);
        else context.Response.StatusCode = StatusCodes.Status404NotFound;
    }

    /// <summary>Registers a device. The same install gets the same device id, without a list of devices: the id is a keyed hash.</summary>
    private async Task Register(HttpContext context, byte[] body)
    {
        // The request is wrapped twice: "data" holds Base64 text, which decodes to a second JSON
        // object with the install's "primary_id". The reply is wrapped the same way.
        string data = JsonNode.Parse(body)?["data"]?.GetValue<string>() ?? "";
        string install = JsonNode.Parse(Convert.FromBase64String(data))?["primary_id"]?.GetValue<string>() ?? "";
        // A Guid takes exactly 16 bytes, hence the cut of the hash.
        var reply = new JsonObject
        {
            ["vtdid"] = new Guid(installation.Hash("device", install).AsSpan(0, 16)).ToString(),
            ["test_device"] = settings.Development.TestDevice,
            ["message"] = "",
            ["error"] = "",
        };
        string encoded = Convert.ToBase64String(Encoding.UTF8.GetBytes(reply.ToJsonString()));
        await Text(context, new JsonObject { ["data"] = encoded }.ToJsonString(), "application/json");
    }

    private async Task StoreReceipt(HttpContext context, byte[] body)
    {
        _receipts.Append([ReadObject(body)]);
        await Text(context, "{}", "application/json");
    }

    /// <summary>Batches are sent again until the reply names a "RecordId", so events come twice. Each line also names player and device.</summary>
    private async Task Collect(HttpContext context, byte[] body)
    {
        if (Unpack(context.Request, body) is not { } batch)
        {
            context.Response.StatusCode = StatusCodes.Status413PayloadTooLarge;
            return;
        }
        JsonObject content = ReadObject(batch);
        var sender = content["batch_data"] as JsonObject ?? [];
        // Array elements that are no objects are skipped. The sender's fields are then added to
        // each event, where TryAdd lets an event's own value win. DeepClone is needed because a
        // JsonNode can have only one parent.
        List<JsonObject> records = [.. (content["events"] as JsonArray ?? []).OfType<JsonObject>()];
        foreach (JsonObject record in records)
            foreach (var (key, value) in sender) record.TryAdd(key, value?.DeepClone());
        // Must come before the reply: if writing fails, no "RecordId" goes out and the sender
        // tries again.
        _events.Append(records);
        await Text(context, JsonSerializer.Serialize(new { RecordId = Guid.NewGuid().ToString() }), "application/json");
    }

    internal static JsonObject ReadObject(byte[] json) => JsonNode.Parse(json) as JsonObject ?? throw new JsonException("The body must be an object.");

    /// <summary>
    /// Returns the body as it came unless it is marked gzip, and null when the unpacked data would
    /// exceed LargestBatch. That limit applies to unpacked data only.
    /// </summary>
    private static byte[]? Unpack(HttpRequest request, byte[] body)
    {
        if (request.Headers.ContentEncoding != "gzip") return body;
        using var unpacked = new MemoryStream();
        using var stream = new GZipStream(new MemoryStream(body), CompressionMode.Decompress);
        byte[] buffer = new byte[64 * 1024];
        for (int read; (read = stream.Read(buffer)) > 0;)
        {
            // Tested before the write, so the buffer never grows past the limit; exactly 8,388,608
            // bytes still pass.
            if (unpacked.Length + read > LargestBatch) return null;
            unpacked.Write(buffer, 0, read);
        }
        return unpacked.ToArray();
    }

    private static Task Text(HttpContext context, string text, string type = "text/plain; charset=utf-8")
    {
        context.Response.ContentType = type;
        return context.Response.WriteAsync(text);
    }
}
