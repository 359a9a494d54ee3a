/*
 * Writes 16-bit stereo samples as an uncompressed WAV file, a 44-byte header followed by the data.
 */
using System.Runtime.InteropServices;
using Klavern.Engine;

namespace Klavern.SoundSheet;

internal static class WaveFile
{
    public static void Write(string path, short[] samples)
    {
        using var writer = new BinaryWriter(File.Create(path));
        int length = samples.Length * sizeof(short);
        writer.Write("RIFF"u8);
        // Counts what follows this field: 36 bytes of header and the samples.
        writer.Write(36 + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(AudioClip.Rate);
        // Bytes a second, with two channels of two bytes each.
        writer.Write(AudioClip.Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(length);
        writer.Write(MemoryMarshal.AsBytes(samples.AsSpan()));
    }
}
