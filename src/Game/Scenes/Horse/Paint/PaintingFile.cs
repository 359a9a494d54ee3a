using System.IO.Compression;
using System.Runtime.InteropServices;
using Klavern.Engine;

namespace Klavern;

/// <summary>What was painted from the horse's model, on disk: a byte or a colour for each texel.</summary>
internal static class PaintingFile
{
    public static T[] Load<T>(string name, Func<T[]> paint) where T : unmanaged
    {
        string path = Path.Combine(HorseModel.CacheFolder, name + ".painting");
        if (MadeFiles.TryRead(path, Unpack<T>) is { } known) return known;
        var painting = paint();
        MadeFiles.TryWrite(path, writer => Pack<T>(writer, painting));
        return painting;
    }

    private static T[] Unpack<T>(BinaryReader reader) where T : unmanaged
    {
        var painting = new T[reader.ReadInt32()];
        using var unpacked = new DeflateStream(reader.BaseStream, CompressionMode.Decompress);
        unpacked.ReadExactly(MemoryMarshal.AsBytes(painting.AsSpan()));
        return painting;
    }

    private static void Pack<T>(BinaryWriter writer, ReadOnlySpan<T> painting) where T : unmanaged
    {
        writer.Write(painting.Length);
        using var packer = new DeflateStream(writer.BaseStream, CompressionLevel.Fastest, leaveOpen: true);
        packer.Write(MemoryMarshal.AsBytes(painting));
    }
}
