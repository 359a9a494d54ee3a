namespace Klavern;

public static class RowEvents
{
    /// <summary>Raises an event that hands over the row itself.</summary>
    /// <inheritdoc cref="BkEvent.RaiseFrom"/>
    public static void RaiseFrom<TRow>(this BkEvent<TRow> rowEvent, TRow sender) where TRow : INested => rowEvent.RaiseFrom(sender, sender);
}
