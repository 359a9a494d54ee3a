using System.Globalization;
using Microsoft.AspNetCore.Http;

namespace Klavern.Server;

/// <summary>Authenticates a request by its signature alone.</summary>
public sealed class SignatureCheck(Identities identities)
{
    private static readonly TimeSpan Tolerance = TimeSpan.FromMinutes(5);

    public readonly record struct Outcome(string? IdentityId, string Signature, string Problem);

    /// <summary>
    /// The signing clock is the machine's, never the game's, which tests may shift. The text "Signature expired" drives the
    /// player's hint to set the clock, so it is said only for a request that is good but for its date.
    /// </summary>
    public Outcome Check(HttpRequest request, ReadOnlySpan<byte> body, DateTime utcNow)
    {
        string authorization = request.Headers.Authorization.ToString();
        string date = Header("x-amz-date"), token = Header("x-amz-security-token"), hash = Header("x-amz-content-sha256");
        if (!DateTime.TryParseExact(date, RequestSignature.DateFormat, CultureInfo.InvariantCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out DateTime signedAt)) return Refused("No valid date");
        if (identities.Find(token, utcNow) is not { } credentials) return Refused("Unknown or outdated session token");
        if (!Identities.SameText(hash, RequestSignature.BodyHash(body))) return Refused("The body does not match its hash");

        string signature = RequestSignature.Compute(credentials.SecretKey, request.Path.Value ?? "", Header("Content-Type"), Header("Host"), hash, date, token);
        string expected = $"{RequestSignature.Algorithm} Credential={credentials.AccessKeyId}/{RequestSignature.Scope(date)}, "
            + $"SignedHeaders={RequestSignature.SignedHeaders}, Signature={signature}";
        if (!Identities.SameText(expected, authorization)) return Refused("The signature does not match");
        if ((utcNow - signedAt).Duration() > Tolerance) return Refused($"Signature expired: {date} is not within 5 minutes of the server's clock");
        return new Outcome(credentials.IdentityId, signature, "");

        string Header(string name) => request.Headers[name].ToString();
        static Outcome Refused(string problem) => new(null, "", problem);
    }
}
