using System.Security.Cryptography;
using System.Text;

namespace Klavern;

/// <summary>A checksum as the last member of a stored JSON object: a wrong byte inside a value is still good JSON, but no longer good data.</summary>
public static class SealedJson
{
    private const int Digits = 64;

    private static ReadOnlySpan<byte> Before => ",\"sha256\":\""u8;
    private static ReadOnlySpan<byte> After => "\"}"u8;

    /// <param name="json">An object, without blanks around it.</param>
    public static byte[] Seal(byte[] json) => json.Length <= "{}".Length ? json : [.. json.AsSpan(..^1), .. Before, .. Checksum(json), .. After];

    /// <summary>The object without its checksum. One that never had any passes as it is.</summary>
    /// <exception cref="InvalidDataException">The checksum does not fit.</exception>
    public static byte[] Unseal(byte[] file)
    {
        int end = file.Length - Before.Length - Digits - After.Length;
        if (end < 0 || !file.AsSpan(end).StartsWith(Before)) return file;
        byte[] json = [.. file.AsSpan(..end), (byte)'}'];
        return file.AsSpan(end + Before.Length, Digits).SequenceEqual(Checksum(json)) ? json : throw new InvalidDataException("The checksum does not fit.");
    }

    private static byte[] Checksum(byte[] json) => Encoding.ASCII.GetBytes(Convert.ToHexStringLower(SHA256.HashData(json)));
}
