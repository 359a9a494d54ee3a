namespace Klavern;

/// <summary>A callback for when a flow is done, with its price in action points for whoever wants to show it; the server charges.</summary>
public sealed class BkAction(Action? action, uint cost = 0)
{
    public Actions ActionCost { get; } = new(cost);

    public void Execute() => action?.Invoke();
}
