namespace Klavern;

/// <summary>
/// The subscriptions of one event: an immutable delegate that is replaced in one atomic step,
/// so that a raise in progress keeps the list it began with.
/// </summary>
internal static class HandlerList
{
    public static void Add<T>(ref T? list, T? handler) where T : Delegate =>
        Replace(ref list, handler, Delegate.Combine);

    public static void Remove<T>(ref T? list, T? handler) where T : Delegate =>
        Replace(ref list, handler, Delegate.Remove);

    /// <summary>False for a method of a component that has been destroyed since it subscribed.</summary>
    public static bool CanCall(Delegate handler) => handler.Target is not ILiving { IsAlive: false };

    private static void Replace<T>(ref T? list, T? handler, Func<Delegate?, Delegate?, Delegate?> change) where T : Delegate
    {
        if (handler is null) return;
        T? seen, current = list;
        do
        {
            seen = current;
            current = Interlocked.CompareExchange(ref list, (T?)change(seen, handler), seen);
        } while (!ReferenceEquals(current, seen));
    }
}
