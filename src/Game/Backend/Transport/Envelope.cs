using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>What every request to the game's server is wrapped in.</summary>
public sealed record Request(
    [property: JsonPropertyName("action")] string Action,
    [property: JsonPropertyName("payload")] object Payload)
{
    /// <summary>Never filled here: who asks is known by the signature.</summary>
    [JsonPropertyName("context")] public object? Context { get; init; }
}

/// <summary>What every reply comes in.</summary>
public sealed record Response
{
    /// <summary>One of <see cref="ErrorTypes"/>, or any other text for other errors.</summary>
    [JsonPropertyName("errorType")] public string? ErrorType { get; init; }
    [JsonPropertyName("errorMessage")] public string? ErrorMessage { get; init; }
    [JsonPropertyName("payload")] public JsonElement Payload { get; init; }
}

public static class ErrorTypes
{
    public const string Success = "SUCCESS";
    public const string Authentication = "AUTHENTICATION";
    public const string Authorization = "AUTHORIZATION";
    public const string InvalidAction = "INVALID_ACTION";
    public const string InvalidRequest = "INVALID_REQUEST";
    public const string MalformedRequest = "MALFORMED_REQUEST";
    public const string System = "SYSTEM";
}
