using System.Security.Cryptography;
using System.Text;

namespace Klavern.Server;

/// <summary>
/// The secrets and the seed of this installation, made at random at the first start. Everything that the server
/// derives (identities, credentials, public tokens, rivals) follows from them, so it needs no second store.
/// </summary>
public sealed class Installation
{
    private const int KeyLength = 32;

    public string Key { get; set; } = "";
    public ulong Seed { get; set; }

    /// <exception cref="DamagedDataException">The key is lost. A new one would leave every saved player unreachable.</exception>
    public static Installation LoadOrCreate(string dataFolder)
    {
        string path = Path.Combine(dataFolder, "installation.json");
        return KeyFile.LoadOrCreate(path, HasKey, () => PlayerStore.HasSaves(dataFolder)
            ? throw new DamagedDataException(path, "is missing, though there are saved players")
            : new Installation
            {
                Key = Convert.ToBase64String(RandomNumberGenerator.GetBytes(KeyLength)),
                Seed = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8))
            });

        static bool HasKey(Installation read) => Convert.TryFromBase64String(read.Key ?? "", new byte[KeyLength], out int length) && length == KeyLength;
    }

    /// <summary>A keyed hash; the purpose keeps hashes of the same text for different uses apart.</summary>
    public byte[] Hash(string purpose, string text) =>
        HMACSHA256.HashData(Convert.FromBase64String(Key), Encoding.UTF8.GetBytes(purpose + "\n" + text));
}
