using System.IO.Compression;
using System.Text.Json;

namespace Klavern.Server;

/// <summary>Compressed JSON, for the bulky parts of a save that few requests read.</summary>
internal static class PackedJson
{
    public static byte[] Pack<T>(T value, CompressionLevel level)
    {
        using var packed = new MemoryStream();
        using (var stream = new DeflateStream(packed, level)) JsonSerializer.Serialize(stream, value, KlavernJson.Options);
        return packed.ToArray();
    }

    public static T Unpack<T>(byte[] packed)
    {
        using var stream = new DeflateStream(new MemoryStream(packed), CompressionMode.Decompress);
        return JsonSerializer.Deserialize<T>(stream, KlavernJson.Options)!;
    }
}
