/*
 * Carries one value to its subscribers: += and -= swap the delegate in theEvent through
 * HandlerList, and both ways of raising end in HandlerList.Raise, which logs a handler's exception
 * and goes on.
 */
namespace Klavern;

/// <inheritdoc cref="BkEvent"/>
public sealed class BkEvent<T>
{
    public delegate void TheDelegate(T value);

    private TheDelegate? theEvent;

    public static BkEvent<T> operator +(BkEvent<T> source, TheDelegate? handler)
    {
        HandlerList.Add(ref source.theEvent, handler);
        return source;
    }

    public static BkEvent<T> operator -(BkEvent<T> source, TheDelegate? handler)
    {
        HandlerList.Remove(ref source.theEvent, handler);
        return source;
    }

    /// <summary>
    /// A null sender switches off the row check, so listeners are called wherever they sit.
    /// </summary>
    public void Raise(T value) => RaiseFrom(null, value);

    /// <inheritdoc cref="BkEvent.RaiseFrom"/>
    public void RaiseFrom(INested? sender, T value) =>
        HandlerList.Raise(ref theEvent, value, static (handler, given) => handler(given), sender);
}
