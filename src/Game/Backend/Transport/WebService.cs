using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

/// <summary>The services of the game's server: an action with its record goes out, the reply's record or an error comes back.</summary>
public static class WebService
{
    /// <summary>The error type when a sound reply holds no record that this game knows: the game is too old.</summary>
    public const string UnknownRecord = "DESERIALIZATIONERROR";

    private static readonly EngineLogger Log = new("WebService");
    private static string _scheme = "", _host = "", _basePath = "";

    public static void Initialize(string scheme, string host, string servicesBasePath) => (_scheme, _host, _basePath) = (scheme, host, servicesBasePath);

    public static void Call<T>(string service, string action, object request, string callId, Action<T>? success, Action<string?, string?> failure, int retries)
        where T : class =>
        RawCall(_host, _basePath + service, action, request, callId, success, failure, retries, _scheme);

    public static void RawCall<T>(string host, string uri, string action, object request, string callId, Action<T>? success, Action<string?, string?> failure,
        int retries, string scheme) where T : class
    {
        Log.Info($"Calling webservice '{action}' at host: {host} url: {uri}", "green");
        ApiGateway.Call<Response>(host, uri, new Request { Action = action, Payload = request }, callId, response =>
        {
            if (response.ErrorType != ErrorTypes.Success) failure(response.ErrorType, response.ErrorMessage);
            else if (Read<T>(response.Payload, uri) is { } record) Succeed(success, record, uri);
            else failure(UnknownRecord, "Could not parse response to service: " + uri);
        }, failure, retries, scheme);
    }

    private static T? Read<T>(JsonElement payload, string uri) where T : class
    {
        try { return payload.Deserialize<T>(KlavernJson.Options); }
        catch (Exception e)
        {
            Log.Error("Could not parse response to service: " + uri);
            Log.Exception(e);
            return null;
        }
    }

    /// <summary>Calls the success handler. Its exception is no failure of the call: the server has done its work.</summary>
    private static void Succeed<T>(Action<T>? success, T record, string uri)
    {
        try { success?.Invoke(record); }
        catch (Exception e)
        {
            Log.Error($"Success callback for {uri} threw exception");
            Log.Exception(e);
        }
    }
}
