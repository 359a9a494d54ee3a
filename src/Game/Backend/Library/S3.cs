/*
 * Uploads one local file with a signed PUT: it builds the bucket's host, signs the headers, sends
 * the bytes and turns the status code into success or failure.
 */
using Klavern.Engine;

namespace Klavern.Library;

/// <summary>Uploads to the file storage, signed like every other request.</summary>
public static class S3
{
    private const string Unsigned = "UNSIGNED-PAYLOAD";

    /// <param name="destinationPath">Begins with a slash and is encoded already (<see cref="SigningUtils.UriEncode"/>).</param>
    public static void PutFile(AwsCredentials credentials, string region, string bucket, string sourceFile, string destinationPath,
        Action? success, Action<string, string> failure, int retries)
    {
        string service = BuildSettings.Current.StorageService.Replace("://", $"://{bucket}.", StringComparison.Ordinal);
        var headers = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["content-type"] = "application/octet-stream",
            ["host"] = new Uri(service).Authority,
            ["x-amz-content-sha256"] = Unsigned,
        };
        // The hash argument must equal the x-amz-content-sha256 header, as the server recomputes
        // the signature from what it receives.
        SigningUtils.AddHeaders(credentials, region, "s3", "PUT", destinationPath, Unsigned, Clock.UtcNow(), headers);
        // Host had to be signed, but the HTTP client sets it from the address itself.
        headers.Remove("host");
        WebApi.Put($"{service}{destinationPath}?", headers, File.ReadAllBytes(sourceFile), (_, response) =>
            WebApi.InspectStatusCode(response, () => success?.Invoke(), (type, message) =>
            {
                EngineLog.Error("Got response: " + response.Text);
                failure(type, message);
            }), failure, retries);
    }
}
