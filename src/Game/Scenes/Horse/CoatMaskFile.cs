/*
 * Keeps painted masks as compressed files, so that a mask is painted only when no file can be read
 * for its name. Load returns the fresh mask whether or not it could be written.
 */
using System.IO.Compression;
using Klavern.Engine;

namespace Klavern;

/// <summary>Painted coat patterns on disk, one byte per texel.</summary>
internal static class CoatMaskFile
{
    public static byte[] Load(string name, Func<byte[]> paint)
    {
        string path = Path.Combine(HorseModel.CacheFolder, name + ".mask");
        if (MadeFiles.TryRead(path, Unpack) is { } known) return known;
        byte[] mask = paint();
        MadeFiles.TryWrite(path, writer => Pack(writer, mask));
        return mask;
    }

    private static byte[] Unpack(BinaryReader reader)
    {
        using var unpacked = new DeflateStream(reader.BaseStream, CompressionMode.Decompress);
        using var mask = new MemoryStream();
        unpacked.CopyTo(mask);
        return mask.ToArray();
    }

    private static void Pack(BinaryWriter writer, byte[] mask)
    {
        // Disposing the packer writes out its last block, while leaveOpen keeps the stream usable
        // for the writer that owns it.
        using var packer = new DeflateStream(writer.BaseStream, CompressionLevel.Fastest, leaveOpen: true);
        packer.Write(mask);
    }
}
