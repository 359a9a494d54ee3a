using System.Text.Json;
using Klavern.Engine;

namespace Klavern;

/// <summary>Sends a signed request to the game's server.</summary>
public static class ApiGateway
{
    private static readonly EngineLogger Log = new("ApiGateway");

    /// <param name="callId">The same for every repeat of one call, so that the server does its work once.</param>
    public static void Call<T>(string host, string canonicalUri, object request, string callId, Action<T> success, Action<string, string> failure,
        int retries, string scheme) where T : class =>
        AWSManager.Instance.RefreshCredentials(() =>
        {
            byte[] body;
            try { body = JsonSerializer.SerializeToUtf8Bytes(request, KlavernJson.Options); }
            catch (Exception e)
            {
                string problem = "Could not serialize request for " + canonicalUri;
                Log.Error(problem);
                Log.Exception(e);
                failure("DeserializationError", problem);
                return;
            }
            try { Post($"{scheme}://{host}{canonicalUri}?", body, Sign(host, canonicalUri, body, callId), success, failure, retries); }
            catch (UriFormatException e)
            {
                Log.Error($"This build has no server at '{host}'");
                failure(nameof(UriFormatException), e.Message);
            }
        }, _ =>
        {
            string problem = "Failed to refresh AWS credentials before web call to " + canonicalUri;
            Log.Error(problem);
            failure("AWSError", problem);
        });

    private static void Post<T>(string address, byte[] body, SortedDictionary<string, string> headers,
        Action<T> success, Action<string, string> failure, int retries)
        where T : class
    {
        if (ServerCache.MayBeBehind) headers.Add("x-held-hunks", string.Join(',', ServerCache.CachedHunkIds.Values));
        WebApi.Post(address, body, headers, success, (type, message) =>
        {
            ServerCache.MayBeBehind = true;
            failure(type, message);
        }, retries);
    }

    private static SortedDictionary<string, string> Sign(string host, string canonicalUri, byte[] body, string callId)
    {
        string payloadHash = SigningUtils.Hash(body);
        var headers = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["Content-Type"] = "application/json",
            ["Host"] = host,
            ["x-amz-content-sha256"] = payloadHash,
        };
        SigningUtils.AddHeaders(AWSManager.Instance.Credentials!, AWSManager.APIGatewayRegion,
            "execute-api", "POST", canonicalUri, payloadHash, Clock.UtcNow(), headers);
        headers.Add("x-call-id", callId);
        return headers;
    }
}
