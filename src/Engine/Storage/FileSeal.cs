using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

namespace Klavern.Engine;

/// <summary>The last bytes of a cache file, its length and checksum: a file that was damaged on the disk, or never got there whole, doesn't fit them.</summary>
internal static class FileSeal
{
    private const int Size = sizeof(long) + sizeof(uint), BlockSize = 1 << 18;

    public static void Append(SafeFileHandle file)
    {
        long length = RandomAccess.GetLength(file);
        Span<byte> seal = stackalloc byte[Size];
        BitConverter.TryWriteBytes(seal, length);
        BitConverter.TryWriteBytes(seal[sizeof(long)..], Checksum(file, length));
        RandomAccess.Write(file, seal, length);
    }

    public static bool Fits(SafeFileHandle file)
    {
        long length = RandomAccess.GetLength(file) - Size;
        Span<byte> seal = stackalloc byte[Size];
        return length >= 0 && RandomAccess.Read(file, seal, length) == Size
            && BitConverter.ToInt64(seal) == length && BitConverter.ToUInt32(seal[sizeof(long)..]) == Checksum(file, length);
    }

    /// <summary>The processor has an instruction for this one, which makes it as quick as reading.</summary>
    private static uint Checksum(SafeFileHandle file, long length)
    {
        byte[] block = ArrayPool<byte>.Shared.Rent(BlockSize);
        uint sum = uint.MaxValue;
        for (long done = 0; done < length;)
        {
            int count = RandomAccess.Read(file, block.AsSpan(0, (int)Math.Min(block.Length, length - done)), done);
            if (count == 0) break;
            var bytes = block.AsSpan(0, count);
            foreach (ulong eight in MemoryMarshal.Cast<byte, ulong>(bytes)) sum = BitOperations.Crc32C(sum, eight);
            foreach (byte one in bytes[(count & ~7)..]) sum = BitOperations.Crc32C(sum, one);
            done += count;
        }
        ArrayPool<byte>.Shared.Return(block);
        return sum;
    }
}
