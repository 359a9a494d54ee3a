using System.Text.Json;
using System.Text.Json.Serialization;

namespace Klavern;

/// <summary>The envelope of every request to the game's server.</summary>
public sealed record Request
{
    [JsonPropertyName("action"), Required] public required string Action { get; init; }
    [JsonPropertyName("payload"), Required] public required object Payload { get; init; }

    /// <summary>Who sends the request. The game never fills it: the server knows the player by the signature.</summary>
    [JsonPropertyName("context")] public RequestContext? Context { get; init; }

    public sealed record RequestContext(
        [property: JsonPropertyName("userId")] string? UserId,
        [property: JsonPropertyName("ipAddress")] string? IpAddress,
        [property: JsonPropertyName("isInternalRequest")] bool IsInternalRequest);
}

/// <summary>The envelope of every reply.</summary>
public sealed record Response
{
    /// <summary>One of <see cref="ErrorTypes"/>, or any other text for other errors.</summary>
    [JsonPropertyName("errorType")] public string? ErrorType { get; init; }
    [JsonPropertyName("errorMessage")] public string? ErrorMessage { get; init; }
    [JsonPropertyName("payload")] public JsonElement Payload { get; init; }

    /// <summary>The HTTP status that a server may attach to an error. The game goes by the error type alone.</summary>
    [JsonPropertyName("httpStatus")] public int? HttpStatus { get; init; }

    public static Response CreateSuccess() => CreateSuccess(new { });

    public static Response CreateSuccess<T>(T record) =>
        new() { ErrorType = ErrorTypes.Success, ErrorMessage = "", Payload = JsonSerializer.SerializeToElement(record, KlavernJson.Options) };

    public static Response CreateError(string errorType, string? errorMessage = null, int? httpStatus = null) => errorType == ErrorTypes.Success
        ? throw new ArgumentException("Error specified with success")
        : CreateSuccess() with { ErrorType = errorType, ErrorMessage = errorMessage ?? "", HttpStatus = httpStatus };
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
    public const string Unsaved = "UNSAVED";
}
