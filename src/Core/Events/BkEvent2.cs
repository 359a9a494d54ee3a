/*
 * Hands two values to its subscribers by packing them into one tuple, since HandlerList.Raise
 * takes a single value; the static lambda unpacks them and captures nothing.
 */
namespace Klavern;

/// <inheritdoc cref="BkEvent"/>
public sealed class BkEvent<T1, T2>
{
    public delegate void TheDelegate(T1 first, T2 second);

    private TheDelegate? theEvent;

    public static BkEvent<T1, T2> operator +(BkEvent<T1, T2> source, TheDelegate? handler)
    {
        HandlerList.Add(ref source.theEvent, handler);
        // The same instance comes back, so += on a field assigns the event it already held; only
        // theEvent inside has changed.
        return source;
    }

    public static BkEvent<T1, T2> operator -(BkEvent<T1, T2> source, TheDelegate? handler)
    {
        HandlerList.Remove(ref source.theEvent, handler);
        return source;
    }

    public void Raise(T1 first, T2 second) => RaiseFrom(null, first, second);

    /// <inheritdoc cref="BkEvent.RaiseFrom"/>
    public void RaiseFrom(INested? sender, T1 first, T2 second) =>
        HandlerList.Raise(ref theEvent, (first, second), static (handler, given) => handler(given.first, given.second), sender);
}
