using System.Security.Cryptography;

namespace Klavern.Server;

/// <summary>One rule file as it is offered: its type, its address under the content root and the hash of its bytes.</summary>
public sealed record ConfigurationFile(string Type, string Address, string Signature, byte[] Bytes)
{
    /// <summary>The kind is ".json" or ".csv".</summary>
    public static ConfigurationFile Of(string type, string kind, byte[] bytes)
    {
        string signature = Convert.ToHexStringLower(SHA1.HashData(bytes));
        return new ConfigurationFile(type, $"{type}/{signature}{kind}", signature, bytes);
    }
}
