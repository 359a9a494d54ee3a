using Klavern.Engine;

namespace Klavern.PublisherSdk;

/// <summary>A view on the <see cref="SystemLayer"/>; it stands on the root of its layout.</summary>
public abstract class SystemView : Component
{
    /// <summary>Raised once, however it was closed.</summary>
    public event Action? Closed;

    public void Close()
    {
        if (!IsAlive) return;
        Node.Destroy();
        Closed?.Invoke();
    }

    /// <summary>Escape was pressed while it lay on top.</summary>
    protected internal virtual void OnBack() => Close();
}
