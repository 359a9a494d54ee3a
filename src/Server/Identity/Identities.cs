using System.Globalization;
using System.Security.Cryptography;
using System.Text;

namespace Klavern.Server;

/// <summary>
/// The identity service. A device proves itself with its secret and gets credentials for an hour; identity, credentials and public token are all
/// computed from the installation's key, so a restart forgets nobody and nothing secret is stored.
/// </summary>
public sealed class Identities(Installation installation)
{
    public static readonly TimeSpan Lifetime = TimeSpan.FromHours(1);

    /// <summary>The id shown on screen and in mails; knowing it grants nothing.</summary>
    public string IdentityOf(string deviceSecret)
    {
        string secretHash = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(deviceSecret)));
        return $"{RequestSignature.Region}:{new Guid(installation.Hash("identity", secretHash).AsSpan(0, 16))}";
    }

    /// <summary>How other players know this one: entrant key, leaderboard token and chat user id.</summary>
    public string PublicToken(string identityId) => Convert.ToHexStringLower(installation.Hash("public", identityId).AsSpan(0, 8));

    public Credentials Issue(string identityId, DateTime utcNow)
    {
        DateTime expiration = new(utcNow.Ticks - utcNow.Ticks % TimeSpan.TicksPerSecond + Lifetime.Ticks, DateTimeKind.Utc);
        string accessKey = "KT" + Convert.ToHexString(RandomNumberGenerator.GetBytes(9));
        string claims = $"{identityId}|{accessKey}|{expiration.Ticks.ToString(CultureInfo.InvariantCulture)}";
        string token = $"{Convert.ToBase64String(Encoding.UTF8.GetBytes(claims))}.{Convert.ToHexStringLower(installation.Hash("token", claims))}";
        return new Credentials(identityId, accessKey, SecretKey(claims), token, expiration);
    }

    /// <summary>The credentials that a session token stands for, or null when this server never issued it or it has expired.</summary>
    public Credentials? Find(string sessionToken, DateTime utcNow)
    {
        string[] halves = sessionToken.Split('.');
        if (halves.Length != 2) return null;
        Span<byte> buffer = stackalloc byte[512];
        if (!Convert.TryFromBase64String(halves[0], buffer, out int length)) return null;
        string claims = Encoding.UTF8.GetString(buffer[..length]);
        string expected = Convert.ToHexStringLower(installation.Hash("token", claims));
        if (!SameText(expected, halves[1])) return null;
        string[] parts = claims.Split('|');
        var expiration = new DateTime(long.Parse(parts[2], CultureInfo.InvariantCulture), DateTimeKind.Utc);
        return utcNow > expiration ? null : new Credentials(parts[0], parts[1], SecretKey(claims), sessionToken, expiration);
    }

    /// <summary>Comparison that takes equally long wherever the texts differ.</summary>
    public static bool SameText(string one, string other) =>
        CryptographicOperations.FixedTimeEquals(Encoding.UTF8.GetBytes(one), Encoding.UTF8.GetBytes(other));

    private string SecretKey(string claims) => Convert.ToBase64String(installation.Hash("secret", claims));
}
