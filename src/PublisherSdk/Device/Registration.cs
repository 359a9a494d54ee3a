/*
 * Defines what a device sends to register, what comes back, and the envelope for both. Wrap turns
 * a record into JSON, then base64, then a second JSON object with the text under "data"; Unwrap
 * undoes these steps in reverse. Both use KlavernJson, and the property names given here are the
 * names on the wire, so renaming a C# property leaves the format alone.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern.PublisherSdk;

/// <summary>The record with which a device registers at the publisher.</summary>
public sealed record RegistrationData
{
    [JsonPropertyName("vtdid")] public string Vtdid { get; init; } = "";
    [JsonPropertyName("primary_id")] public string PrimaryId { get; init; } = "";
    [JsonPropertyName("secondary_id")] public string SecondaryId { get; init; } = "";
    [JsonPropertyName("install_key")] public string InstallKey { get; init; } = "";
    [JsonPropertyName("platform")] public string Platform { get; init; } = "android";
    [JsonPropertyName("device_name")] public string DeviceName { get; init; } = "";
    [JsonPropertyName("device_model")] public string DeviceModel { get; init; } = "";
}

/// <summary>
/// Fields missing from the answer stay null, and TestDevice false. Duration is left out of the JSON
/// in both directions and has to be set by the code that measures it.
/// </summary>
public sealed record RegistrationResponse
{
    [JsonPropertyName("vtdid")] public string? Vtdid { get; init; }
    [JsonPropertyName("test_device")] public bool TestDevice { get; init; }
    [JsonPropertyName("message")] public string? Message { get; init; }
    [JsonPropertyName("error")] public string? Error { get; init; }

    /// <summary>Seconds from the question to the answer.</summary>
    [JsonIgnore] public double Duration { get; init; }
}

/// <summary>The envelope of both directions: a record as JSON in base64.</summary>
public sealed record TransmitRegData([property: JsonPropertyName("data")] string? Data)
{
    public static byte[] Wrap<T>(T record)
    {
        string data = Convert.ToBase64String(JsonSerializer.SerializeToUtf8Bytes(record, KlavernJson.Options));
        return JsonSerializer.SerializeToUtf8Bytes(new TransmitRegData(data), KlavernJson.Options);
    }

    /// <summary>Null when the text is no such envelope.</summary>
    public static T? Unwrap<T>(string text) where T : class
    {
        // An envelope whose data is "e30=" decodes to "{}" and gives a T with its defaults.
        // Missing or empty data gives null, as do broken base64 and broken JSON in either layer;
        // other exceptions reach the caller.
        try
        {
            string? data = KlavernJson.Read<TransmitRegData>(text)?.Data;
            return string.IsNullOrEmpty(data) ? null : KlavernJson.Read<T>(Encoding.UTF8.GetString(Convert.FromBase64String(data)));
        }
        catch (Exception e) when (e is JsonException or FormatException)
        {
            return null;
        }
    }
}
