/*
 * Computes the signature of a request from its parts, without any state. Compute hashes a
 * canonical form of the request, puts that hash into a text with date and scope, and signs the
 * text with a key derived from the secret.
 */
using System.Security.Cryptography;
using System.Text;

namespace Klavern.Server;

/// <summary>The signature that every game request carries (AWS Signature Version 4, five signed headers).</summary>
public static class RequestSignature
{
    public const string Algorithm = "AWS4-HMAC-SHA256";
    /// <summary>
    /// Identities also puts this before each identity id, so changing it changes the ids of all
    /// players.
    /// </summary>
    public const string Region = "us-east-1";
    public const string Service = "execute-api";
    public const string DateFormat = "yyyyMMdd'T'HHmmss'Z'";
    public const string SignedHeaders = "content-type;host;x-amz-content-sha256;x-amz-date;x-amz-security-token";

    /// <summary>
    /// The first eight characters of DateFormat are the day; a shorter text throws.
    /// </summary>
    public static string Scope(string requestDate) => $"{requestDate[..8]}/{Region}/{Service}/aws4_request";

    public static string BodyHash(ReadOnlySpan<byte> body) => Convert.ToHexStringLower(SHA256.HashData(body));

    /// <summary>The signature over a POST without a query; the header values in the order of <see cref="SignedHeaders"/>.</summary>
    public static string Compute(string secretKey, string path, string contentType, string host, string bodyHash, string requestDate, string sessionToken)
    {
        // Line order must match SignedHeaders, and the empty line after the path stands for the
        // missing query. A single differing character changes the result.
        string canonical = $"POST\n{path}\n\ncontent-type:{contentType.Trim()}\nhost:{host.Trim()}\nx-amz-content-sha256:{bodyHash}\n"
            + $"x-amz-date:{requestDate}\nx-amz-security-token:{sessionToken.Trim()}\n\n{SignedHeaders}\n{bodyHash}";
        string toSign = $"{Algorithm}\n{requestDate}\n{Scope(requestDate)}\n{Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(canonical)))}";
        byte[] key = Encoding.UTF8.GetBytes("AWS4" + secretKey);
        // Each result is the key of the next step, in the same order as in Scope.
        foreach (string step in (string[])[requestDate[..8], Region, Service, "aws4_request"]) key = Hmac(key, step);
        return Convert.ToHexStringLower(Hmac(key, toSign));
    }

    private static byte[] Hmac(byte[] key, string text) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(text));
}
