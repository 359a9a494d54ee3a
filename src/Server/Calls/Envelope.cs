using System.Text.Json;
using System.Text.Json.Nodes;

namespace Klavern.Server;

/// <summary>The envelope of every request and reply of the game API.</summary>
internal static class Envelope
{
    public static bool TryRead(byte[] body, out string action, out JsonElement payload)
    {
        (action, payload) = ("", default);
        try
        {
            JsonElement envelope = JsonSerializer.Deserialize<JsonElement>(body);
            if (envelope.ValueKind != JsonValueKind.Object || !envelope.TryGetProperty("action", out JsonElement name)) return false;
            if (name.ValueKind != JsonValueKind.String || !envelope.TryGetProperty("payload", out payload)) return false;
            action = name.GetString()!;
            return payload.ValueKind == JsonValueKind.Object;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    public static byte[] Success(JsonObject payload) => Wrap("SUCCESS", "", payload);

    public static byte[] Failure(string type, string message) => Wrap(type, message, []);

    private static byte[] Wrap(string errorType, string errorMessage, JsonObject payload) => JsonSerializer.SerializeToUtf8Bytes(new JsonObject
    {
        ["errorType"] = errorType, ["errorMessage"] = errorMessage, ["payload"] = payload, ["httpStatus"] = null,
    }, KlavernJson.Options);
}
