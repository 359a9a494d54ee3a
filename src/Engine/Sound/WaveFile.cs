using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>Writes stereo samples to a WAV file, for tools. It can be heard at any moment, also when its writer is cut off.</summary>
public sealed class WaveFile : IDisposable
{
    private const int HeaderLength = 44, FrameLength = 4;

    private readonly BinaryWriter _writer;
    private int _length;

    public WaveFile(string path)
    {
        _writer = new BinaryWriter(File.Create(path));
        WriteHeader();
    }

    public void Write(ReadOnlySpan<short> samples)
    {
        _length += samples.Length * sizeof(short);
        _writer.Write(MemoryMarshal.AsBytes(samples));
        _writer.Seek(0, SeekOrigin.Begin);
        WriteHeader();
        _writer.Seek(0, SeekOrigin.End);
    }

    public void Dispose() => _writer.Dispose();

    private void WriteHeader()
    {
        _writer.Write("RIFF"u8);
        _writer.Write(HeaderLength - 8 + _length);
        _writer.Write("WAVEfmt "u8);
        _writer.Write(16);
        _writer.Write((short)1);
        _writer.Write((short)2);
        _writer.Write(AudioClip.Rate);
        _writer.Write(AudioClip.Rate * FrameLength);
        _writer.Write((short)FrameLength);
        _writer.Write((short)16);
        _writer.Write("data"u8);
        _writer.Write(_length);
    }
}
