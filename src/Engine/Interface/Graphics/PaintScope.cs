namespace Klavern.Engine;

/// <summary>Changes how a node and everything below it is drawn: its alpha, what is clipped.</summary>
public abstract class PaintScope : Component
{
    /// <summary>False leaves the node's own graphics as they are, as a clip does.</summary>
    protected internal virtual bool CoversOwnGraphics => true;

    protected internal abstract void Begin(Painter painter);

    /// <summary>Takes back what <see cref="Begin"/> pushed.</summary>
    protected internal abstract void End(Painter painter);
}
