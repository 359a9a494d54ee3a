using System.IO.Compression;
using Klavern.Engine;

namespace Klavern;

/// <summary>Painted coat patterns on disk, one byte per texel.</summary>
internal static class CoatMaskFile
{
    public static byte[] Load(string name, Func<byte[]> paint)
    {
        string path = Path.Combine(HorseModel.CacheFolder, name + ".mask");
        try
        {
            if (File.Exists(path))
                return Read(path);
            byte[] mask = paint();
            Write(path, mask);
            return mask;
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException)
        {
            EngineLog.Exception(e, $"The coat pattern '{name}' cannot be kept");
            return paint();
        }
    }

    private static byte[] Read(string path)
    {
        using var unpacked = new DeflateStream(File.OpenRead(path), CompressionMode.Decompress);
        using var mask = new MemoryStream();
        unpacked.CopyTo(mask);
        return mask.ToArray();
    }

    private static void Write(string path, byte[] mask)
    {
        using var packed = new MemoryStream();
        using (var packer = new DeflateStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            packer.Write(mask);
        DataFolder.Replace(path, packed.GetBuffer().AsSpan(0, (int)packed.Length));
    }
}
