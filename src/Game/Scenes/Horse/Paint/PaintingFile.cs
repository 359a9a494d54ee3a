using System.Collections.Concurrent;
using System.IO.Compression;
using System.Runtime.InteropServices;
using Klavern.Engine;

namespace Klavern;

/// <summary>A cache file of what was painted from the horse's model: a byte or a colour for each texel.</summary>
internal static class PaintingFile
{
    /// <summary>A lock for each painting: who asks for one that another thread is at waits for it.</summary>
    private static readonly ConcurrentDictionary<string, Lock> Locks = new();

    public static void Load<T>(string name, Memory<T> into, Func<T[]> paint) where T : unmanaged
    {
        string path = Path.Combine(HorseModel.CacheFolder, name + ".painting");
        lock (Locks.GetOrAdd(name, _ => new Lock()))
        {
            if (MadeFiles.TryRead(path, reader => Unpack(reader, into.Span))) return;
            paint().CopyTo(into);
            MadeFiles.TryWrite(path, writer => Pack<T>(writer, into.Span));
        }
    }

    private static void Unpack<T>(BinaryReader reader, Span<T> painting) where T : unmanaged
    {
        using var unpacked = new DeflateStream(reader.BaseStream, CompressionMode.Decompress);
        unpacked.ReadExactly(MemoryMarshal.AsBytes(painting));
    }

    private static void Pack<T>(BinaryWriter writer, ReadOnlySpan<T> painting) where T : unmanaged
    {
        using var packer = new DeflateStream(writer.BaseStream, CompressionLevel.Fastest, leaveOpen: true);
        packer.Write(MemoryMarshal.AsBytes(painting));
    }
}
