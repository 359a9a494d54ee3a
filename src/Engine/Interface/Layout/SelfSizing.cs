namespace Klavern.Engine;

/// <summary>A component that decides its node's own size, before the children get their places.</summary>
public abstract class SelfSizing : Component
{
    internal abstract void SizeSelf(Axis axis);

    protected bool IsPlacedByGroup =>
        Node.Parent?.GetComponent<LayoutGroup>() is { Enabled: true } && !LayoutElement.LeavesOut(Node);
}
