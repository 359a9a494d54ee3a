using System.Buffers;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>
/// A large buffer outside the managed heap, which goes back to the system as soon as it is disposed. In an array, the megabytes of a picture would stay
/// until the next full collection, which a game that has loaded everything may never need. It begins with whatever lay there.
/// </summary>
public sealed unsafe class Scratch<T>(int length) : MemoryManager<T> where T : unmanaged
{
    private T* _items = (T*)NativeMemory.Alloc((nuint)length, (nuint)sizeof(T));

    public override Span<T> GetSpan() => _items != null ? new Span<T>(_items, length) : throw new ObjectDisposedException(nameof(Scratch<>));

    public override MemoryHandle Pin(int elementIndex = 0) => new(_items + elementIndex);

    public override void Unpin() { }

    public void Dispose() => ((IDisposable)this).Dispose();

    protected override void Dispose(bool disposing)
    {
        NativeMemory.Free(_items);
        _items = null;
    }
}
