namespace Klavern;

/// <summary>
/// An event whose subscribers are called in the order they subscribed. A subscriber that fails is
/// logged and never stops the others or reaches the raiser. Subscribe methods, not lambdas: only a
/// method can be unsubscribed again, and only its component is known to be gone once destroyed.
/// </summary>
public sealed class BkEvent
{
    public delegate void TheDelegate();

    private TheDelegate? theEvent;

    public static BkEvent operator +(BkEvent source, TheDelegate? handler)
    {
        HandlerList.Add(ref source.theEvent, handler);
        return source;
    }

    public static BkEvent operator -(BkEvent source, TheDelegate? handler)
    {
        HandlerList.Remove(ref source.theEvent, handler);
        return source;
    }

    public void Raise() => RaiseFrom(null);

    /// <summary>
    /// Raises the event for one row, button or tile of a list: of all views that listen, only those that hold the sender are called, so a tap counts
    /// where it was made. A listener that is no component hears every row.
    /// </summary>
    public void RaiseFrom(INested? sender) => HandlerList.Raise(ref theEvent, 0, static (handler, _) => handler(), sender);
}
