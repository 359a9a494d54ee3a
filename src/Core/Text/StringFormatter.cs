/*
 * Writes each byte as two lowercase hex digits: 10 becomes 0a.
 */
namespace Klavern;

public static class StringFormatter
{
    public static string ToLowerCaseHex(byte[] data) => Convert.ToHexStringLower(data);
}
