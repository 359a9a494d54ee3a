using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Klavern.Server;

/// <summary>
/// The secrets and the seed of this installation, made at random at the first start. Everything that the server
/// derives (identities, credentials, public tokens, rivals) follows from them, so it needs no second store.
/// </summary>
public sealed class Installation
{
    public string Key { get; set; } = "";
    public ulong Seed { get; set; }

    public static Installation LoadOrCreate(string dataFolder)
    {
        Directory.CreateDirectory(dataFolder);
        string path = Path.Combine(dataFolder, "installation.json");
        if (File.Exists(path))
        {
            return JsonSerializer.Deserialize<Installation>(File.ReadAllText(path))
                ?? throw new InvalidDataException("The installation file is empty.");
        }
        var created = new Installation
        {
            Key = Convert.ToBase64String(RandomNumberGenerator.GetBytes(32)),
            Seed = BitConverter.ToUInt64(RandomNumberGenerator.GetBytes(8)),
        };
        SafeFile.Write(path, JsonSerializer.SerializeToUtf8Bytes(created));
        return created;
    }

    /// <summary>A keyed hash; the purpose keeps hashes of the same text for different uses apart.</summary>
    public byte[] Hash(string purpose, string text) =>
        HMACSHA256.HashData(Convert.FromBase64String(Key), Encoding.UTF8.GetBytes(purpose + "\n" + text));
}
