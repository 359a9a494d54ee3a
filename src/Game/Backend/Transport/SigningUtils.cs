using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Klavern;

/// <summary>Signs a request with temporary credentials (AWS Signature Version 4).</summary>
public static class SigningUtils
{
    private const string Algorithm = "AWS4-HMAC-SHA256", Terminator = "aws4_request";

    /// <summary>
    /// Adds date, token and signature to the headers, which are all signed. The date is the machine's own:
    /// the server compares it with real time, not with the game's.
    /// </summary>
    public static void AddHeaders(AwsCredentials credentials, string region, string service, string method, string canonicalUri,
        string payloadHash, DateTime utcNow, SortedDictionary<string, string> headers)
    {
        string date = utcNow.ToString("yyyyMMdd'T'HHmmss'Z'", CultureInfo.InvariantCulture), day = date[..8];
        headers.Add("x-amz-date", date);
        if (credentials.SessionToken.Length > 0) headers.Add("x-amz-security-token", credentials.SessionToken);

        string canonicalHeaders = string.Concat(headers.Select(header => $"{header.Key.ToLowerInvariant()}:{header.Value.Trim()}\n"));
        string signedHeaders = string.Join(';', headers.Keys.Select(name => name.ToLowerInvariant()));
        string scope = $"{day}/{region}/{service}/{Terminator}";
        string canonicalRequest = $"{method}\n{canonicalUri}\n\n{canonicalHeaders}\n{signedHeaders}\n{payloadHash}";
        string stringToSign = $"{Algorithm}\n{date}\n{scope}\n{Hash(Encoding.UTF8.GetBytes(canonicalRequest))}";

        string signature = Convert.ToHexStringLower(HmacSha256(stringToSign, GetSignatureKey(credentials.SecretKey, day, region, service)));
        headers.Add("Authorization", $"{Algorithm} Credential={credentials.AccessKeyId}/{scope}, SignedHeaders={signedHeaders}, Signature={signature}");
    }

    /// <summary>SHA-256 in lower-case hexadecimal.</summary>
    public static string Hash(byte[] data) => Convert.ToHexStringLower(SHA256.HashData(data));

    /// <summary>Percent-encoding, one byte a character.</summary>
    /// <exception cref="OverflowException">A character does not fit a byte.</exception>
    public static string UriEncode(string text, bool encodeSlash) => string.Concat(text.Select(letter =>
        char.IsAsciiLetterOrDigit(letter) || letter is '-' or '.' or '_' or '~' || (letter == '/' && !encodeSlash)
            ? letter.ToString() : $"%{checked((byte)letter):X2}"));

    private static byte[] GetSignatureKey(string secretKey, string day, string region, string service) =>
        new[] { day, region, service, Terminator }.Aggregate(Encoding.UTF8.GetBytes("AWS4" + secretKey), (key, part) => HmacSha256(part, key));

    private static byte[] HmacSha256(string data, byte[] key) => HMACSHA256.HashData(key, Encoding.UTF8.GetBytes(data));
}
