/*
 * Hands three values to its subscribers as one tuple through HandlerList, which also keeps the
 * subscriptions in theEvent.
 */
namespace Klavern;

/// <inheritdoc cref="BkEvent"/>
public sealed class BkEvent<T1, T2, T3>
{
    public delegate void TheDelegate(T1 first, T2 second, T3 third);

    private TheDelegate? theEvent;

    public static BkEvent<T1, T2, T3> operator +(BkEvent<T1, T2, T3> source, TheDelegate? handler)
    {
        HandlerList.Add(ref source.theEvent, handler);
        return source;
    }

    public static BkEvent<T1, T2, T3> operator -(BkEvent<T1, T2, T3> source, TheDelegate? handler)
    {
        // A null handler, or one that is not subscribed, changes nothing. Of a handler subscribed
        // twice only the last subscription goes, so it is still called once per raise.
        HandlerList.Remove(ref source.theEvent, handler);
        return source;
    }

    public void Raise(T1 first, T2 second, T3 third) => RaiseFrom(null, first, second, third);

    /// <inheritdoc cref="BkEvent.RaiseFrom"/>
    public void RaiseFrom(INested? sender, T1 first, T2 second, T3 third) =>
        HandlerList.Raise(ref theEvent, (first, second, third), static (handler, given) => handler(given.first, given.second, given.third), sender);
}
