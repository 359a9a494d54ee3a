namespace Klavern.Engine;

/// <summary>Base of the layout groups: places the active children of its node, in their order, and wants to be as large as they are together.</summary>
public abstract class LayoutGroup : Component, IMeasured, IArranger
{
    private Edges _pad;
    private float _gap;
    private Align _align;
    private readonly List<UiRect> _members = [];

    protected LayoutGroup(Align align) => _align = align;

    /// <summary>Room between the edges and the children.</summary>
    public Edges Pad { get => _pad; set => Set(ref _pad, value); }

    /// <summary>Room between two children.</summary>
    public float Gap { get => _gap; set => Set(ref _gap, value); }

    /// <summary>Where the children stand when there is room to spare.</summary>
    public Align Align { get => _align; set => Set(ref _align, value); }

    public abstract Extent Measure(Axis axis);
    public abstract void Arrange(Axis axis);

    /// <summary>The children that take part. One list for each group, read again on each call.</summary>
    protected List<UiRect> Members()
    {
        _members.Clear();
        var children = Node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is { Active: true, Rect: { } rect } child && !LayoutElement.LeavesOut(child))
                _members.Add(rect);
        return _members;
    }

    protected void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        Node?.Rect?.RequestLayout();
    }
}
