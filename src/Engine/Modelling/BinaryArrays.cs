using System.Runtime.InteropServices;

namespace Klavern.Engine.Modelling;

/// <summary>Whole arrays of plain values in binary files: model caches load in a few milliseconds this way.</summary>
public static class BinaryArrays
{
    public static void WriteArray<T>(this BinaryWriter writer, ReadOnlySpan<T> values) where T : unmanaged
    {
        writer.Write(values.Length);
        writer.Write(MemoryMarshal.AsBytes(values));
    }

    public static T[] ReadArray<T>(this BinaryReader reader) where T : unmanaged
    {
        var values = new T[reader.ReadInt32()];
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.AsSpan()));
        return values;
    }

    /// <summary>The same into memory that goes back to the system once it is disposed, for what is only passed on.</summary>
    public static Scratch<T> ReadScratch<T>(this BinaryReader reader) where T : unmanaged
    {
        var values = new Scratch<T>(reader.ReadInt32());
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(values.Memory.Span));
        return values;
    }
}
