using System.Runtime.InteropServices;

namespace Klavern.Engine.Modelling;

/// <summary>A lazy bitmap: whoever needs its pixels has them read anew, so that large pictures take no memory in between.</summary>
/// <param name="Read">Fills memory for that many pixels. May be called on any thread.</param>
public sealed record LazyBitmap(int Width, int Height, Action<Memory<Color32>> Read)
{
    public static implicit operator LazyBitmap(Bitmap picture) => new(picture.Width, picture.Height, into => picture.Pixels.CopyTo(into));

    public void Write(BinaryWriter writer)
    {
        using var pixels = new Scratch<Color32>(Width * Height);
        Read(pixels.Memory);
        writer.Write(Width);
        writer.WriteArray<Color32>(pixels.Memory.Span);
    }

    /// <summary>The picture that comes next in a file. Its pixels stay there, and the file stays open: who tidies the disk cannot take them away.</summary>
    public static LazyBitmap Find(BinaryReader reader)
    {
        int width = reader.ReadInt32(), count = reader.ReadInt32();
        var source = (FileStream)reader.BaseStream;
        var file = File.OpenHandle(source.Name, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete);
        long start = source.Position;
        source.Position += (long)count * Marshal.SizeOf<Color32>();
        return new LazyBitmap(width, count / width, into =>
        {
            var left = MemoryMarshal.AsBytes(into.Span);
            for (long at = start; left.Length > 0;)
            {
                int got = RandomAccess.Read(file, left, at);
                if (got == 0) throw new EndOfStreamException($"{source.Name} has become shorter.");
                at += got;
                left = left[got..];
            }
        });
    }
}
