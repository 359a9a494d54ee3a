/*
 * Turns text into UTF-8 bytes and packs bytes with gzip in memory, for the body of a batch.
 */
using System.IO.Compression;
using System.Text;

namespace Klavern.PublisherSdk;

public static class VtGZipUtil
{
    public static byte[] EncodeString(string text) => Encoding.UTF8.GetBytes(text);

    public static byte[] Compress(byte[] bytes)
    {
        using var packed = new MemoryStream();
        // The stream must be closed before ToArray, because closing writes the end of the gzip
        // data.
        using (var stream = new GZipStream(packed, CompressionMode.Compress)) stream.Write(bytes);
        return packed.ToArray();
    }
}
