namespace Klavern.Engine;

/// <summary>
/// A large array, lent from a pool until it is disposed. It holds whatever its last user left in it. Unlike the runtime's pool, which
/// keeps an array for each thread, this one keeps nothing alive: what lies in it goes with the next full collection.
/// </summary>
public sealed class Scratch<T> : IDisposable where T : unmanaged
{
    private static readonly List<WeakReference<T[]>> Pool = [];

    private T[]? _items;

    public Scratch(int length) => _items = Take(length) ?? GC.AllocateUninitializedArray<T>(length);

    public T[] Items => _items ?? throw new ObjectDisposedException(nameof(Scratch<>));

    public void Dispose()
    {
        if (_items == null) return;
        lock (Pool) Pool.Add(new WeakReference<T[]>(_items));
        _items = null;
    }

    private static T[]? Take(int length)
    {
        lock (Pool)
        {
            for (int i = Pool.Count - 1; i >= 0; i--)
            {
                if (Pool[i].TryGetTarget(out var items) && items.Length != length) continue;
                Pool.RemoveAt(i);
                if (items != null) return items;
            }
            return null;
        }
    }
}
