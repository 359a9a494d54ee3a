namespace Klavern;

/// <summary>
/// The subscriptions of one event: an immutable delegate that is replaced in one atomic step,
/// so that a raise in progress keeps the list it began with.
/// </summary>
internal static class HandlerList
{
    /// <summary>
    /// Adds a subscriber and drops those that were destroyed: an event that is seldom raised would keep every screen that ever listened to it.
    /// </summary>
    public static void Add<T>(ref T? list, T? handler) where T : Delegate
    {
        foreach (var earlier in Delegate.EnumerateInvocationList(list))
            if (IsGone(earlier)) Remove(ref list, earlier);
        Replace(ref list, handler, Delegate.Combine);
    }

    public static void Remove<T>(ref T? list, T? handler) where T : Delegate =>
        Replace(ref list, handler, Delegate.Remove);

    /// <summary>
    /// Calls all present subscribers, but no method of a component that has been destroyed since: that is dropped, so a screen need not unsubscribe.
    /// Whoever fails is logged.
    /// </summary>
    /// <param name="sender">Components that do not hold it are passed over.</param>
    public static void Raise<T, TValues>(ref T? list, TValues values, Action<T, TValues> call, INested? sender = null) where T : Delegate
    {
        foreach (var handler in Delegate.EnumerateInvocationList(list))
        {
            if (IsGone(handler))
            {
                Remove(ref list, handler);
                continue;
            }
            if (sender != null && handler.Target is INested listener && !sender.IsWithin(listener)) continue;
            try
            {
                call(handler, values);
            }
            catch (Exception e)
            {
                Logger.Exception(e, "");
            }
        }
    }

    private static bool IsGone(Delegate handler) => handler.Target is ILiving { IsAlive: false };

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
