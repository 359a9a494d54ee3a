namespace Klavern.Engine;

/// <summary>
/// A node of the scene graph: a name, a tag, a render layer, a place in the tree, a transform and components. Interface nodes also have a
/// <see cref="Rect"/>. A destroyed node counts as absent at once: test references that are kept with <see cref="IsAlive"/>, never with null alone.
/// </summary>
public sealed partial class Node : ILiving
{
    private readonly List<Node> _children = [];
    private Node? _parent;
    private bool _isRoot;
    private bool _active = true;

    /// <summary>A node in the running scene; without a parent it becomes one of the scene's roots.</summary>
    public Node(string name, Node? parent = null, bool isInterface = false) : this(name, isInterface)
    {
        if (parent == null) World.AddRoot(this);
        else SetParent(parent, Placement.KeepLocal);
    }

    private Node(string name, bool isInterface)
    {
        Name = name;
        if (isInterface) Rect = new UiRect(this);
    }

    /// <summary>
    /// A node outside the scene. A subtree is built below it in peace; its creation callbacks run when
    /// <see cref="SetParent"/> or <see cref="World.AddRoot"/> brings it into the scene.
    /// </summary>
    public static Node Detached(string name, bool isInterface = false) => new(name, isInterface);

    public string Name { get; set; }
    public string Tag { get; set; } = "";
    public RenderLayer Layer { get; set; } = RenderLayer.Default;

    /// <summary>Puts the node and everything below it on a layer.</summary>
    public void SetLayer(RenderLayer layer)
    {
        foreach (var node in Subtree()) node.Layer = layer;
    }

    /// <summary>The rectangle of an interface node; null on every other node.</summary>
    public UiRect? Rect { get; }

    public Node? Parent => _parent;

    /// <summary>Whether the other is this node or one above it.</summary>
    public bool IsWithin(Node other)
    {
        for (Node? node = this; node != null; node = node._parent)
            if (node == other) return true;
        return false;
    }

    /// <summary>Living children in drawing order.</summary>
    public IReadOnlyList<Node> Children => _children;

    public bool IsAlive { get; private set; } = true;

    /// <summary>The node's own flag; whether it shows also depends on its parents.</summary>
    public bool Active => _active;

    public bool ActiveInHierarchy { get; private set; }

    internal bool SurvivesSceneLoad { get; set; }

    public void SetActive(bool active)
    {
        if (_active == active) return;
        _active = active;
        OnLayoutChanged();
        RefreshActivity();
    }

    /// <summary>Keeps the node when a scene replaces the running one. Only roots can survive.</summary>
    public void KeepAcrossScenes()
    {
        if (_parent != null) World.AddRoot(this);
        SurvivesSceneLoad = true;
    }

    /// <summary>Moves the node below another one. What comes below a destroyed node goes with it.</summary>
    public void SetParent(Node parent, Placement placement = Placement.KeepLocal)
    {
        if (parent == _parent || !IsAlive) return;
        if (!parent.IsAlive)
        {
            Destroy();
            return;
        }
        if (parent.IsWithin(this)) throw new InvalidOperationException($"'{Name}' cannot become a child of its own descendant '{parent.Name}'.");

        var world = placement == Placement.KeepWorld ? WorldMatrix : default;
        Leave();
        _parent = parent;
        parent._children.Add(this);
        ApplyPlacement(placement, world);
        OnLayoutChanged();
        RefreshActivity();
    }

    internal void EnterAsRoot()
    {
        _isRoot = true;
        Rect?.InvalidateSize();
        InvalidateWorld();
        OnLayoutChanged();
        RefreshActivity();
    }

    internal void Leave()
    {
        OnLayoutChanged();
        _parent?._children.Remove(this);
        _parent = null;
        if (_isRoot) World.RemoveRoot(this);
        _isRoot = false;
    }

    public int SiblingIndex
    {
        get => _parent?._children.IndexOf(this) ?? 0;
        set
        {
            if (_parent == null) return;
            _parent._children.Remove(this);
            _parent._children.Insert(Math.Clamp(value, 0, _parent._children.Count), this);
            OnLayoutChanged();
        }
    }

    public void SetAsFirstSibling() => SiblingIndex = 0;
    public void SetAsLastSibling() => SiblingIndex = int.MaxValue;

    /// <summary>
    /// The node and everything below it count as absent from this call on; their destroy callbacks
    /// run at the end of the frame.
    /// </summary>
    public void Destroy()
    {
        if (!IsAlive) return;
        Leave();
        MarkDead();
        World.QueueDestroyed(this);
    }

    private void MarkDead()
    {
        IsAlive = false;
        ActiveInHierarchy = false;
        foreach (var component in _components) component.MarkDead();
        foreach (var child in _children) child.MarkDead();
    }

    internal void RunDestroyCallbacks()
    {
        foreach (var component in _components.ToArray()) component.RunDestroyed();
        foreach (var child in _children.ToArray()) child.RunDestroyCallbacks();
        _children.Clear();
        _components.Clear();
    }

    /// <summary>Flags change in the whole subtree first, so that callbacks and their searches already see it as a whole.</summary>
    private void RefreshActivity()
    {
        bool active = IsAlive && _active && (_parent?.ActiveInHierarchy ?? _isRoot);
        if (active == ActiveInHierarchy) return;
        SetHierarchyFlag(active);
        if (active) RunActivated();
        else RunDeactivated();
    }

    private void SetHierarchyFlag(bool parentActive)
    {
        bool active = parentActive && _active;
        if (active == ActiveInHierarchy) return;
        ActiveInHierarchy = active;
        foreach (var child in _children) child.SetHierarchyFlag(active);
    }

    private void RunActivated()
    {
        if (!ActiveInHierarchy) return;
        foreach (var component in _components.ToArray())
            if (component.IsAlive && ActiveInHierarchy) component.OnNodeActivated();
        foreach (var child in _children.ToArray()) child.RunActivated();
    }

    private void RunDeactivated()
    {
        foreach (var component in _components.ToArray()) component.OnNodeDeactivated();
        foreach (var child in _children.ToArray()) child.RunDeactivated();
    }

    /// <summary>Tells the layout that this node came, went or wants another size: a group above it has to make room.</summary>
    internal void OnLayoutChanged()
    {
        if (Rect == null) return;
        Canvas.Invalidate();
        Rect.RequestLayout();
        if (_parent?.GetComponent<LayoutGroup>() != null || _parent?.GetComponent<FitContent>() != null) _parent.Rect?.RequestLayout();
    }

    public override string ToString() => _parent == null ? Name : $"{_parent}/{Name}";
}

/// <summary>What a node does with its transform when it gets a new parent.</summary>
public enum Placement
{
    /// <summary>Same numbers below the new parent.</summary>
    KeepLocal,
    /// <summary>Same place on screen or in the world.</summary>
    KeepWorld,
    /// <summary>Exactly where the new parent is.</summary>
    TakeParent,
}
