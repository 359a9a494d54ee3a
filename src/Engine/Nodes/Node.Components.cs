namespace Klavern.Engine;

/// <summary>Lookups below, on and above a node. Searches by type see active nodes only.</summary>
public sealed partial class Node
{
    private readonly List<Component> _components = [];

    public IReadOnlyList<Component> Components => _components;

    public T AddComponent<T>() where T : Component, new() => (T)AddComponent(new T());

    /// <summary>The creation callback runs inside the call when the node is active, else at its first activation.</summary>
    public Component AddComponent(Component component)
    {
        component.Attach(this);
        _components.Add(component);
        if (TakesPartInLayout(component)) OnLayoutChanged();
        if (ActiveInHierarchy) component.OnNodeActivated();
        return component;
    }

    internal void RemoveComponent(Component component)
    {
        _components.Remove(component);
        if (TakesPartInLayout(component)) OnLayoutChanged();
    }

    private static bool TakesPartInLayout(Component component) => component is IMeasured or IArranger or SelfSizing or LayoutElement;

    public T? GetComponent<T>() where T : class
    {
        foreach (var component in _components)
            if (component is T found) return found;
        return null;
    }

    public T GetOrAddComponent<T>() where T : Component, new() => GetComponent<T>() ?? AddComponent<T>();

    /// <summary>On this node or below it, depth-first, itself first.</summary>
    public T? GetComponentInChildren<T>(bool includeInactive = false) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return null;
        if (GetComponent<T>() is { } own) return own;
        foreach (var child in _children)
            if (child.GetComponentInChildren<T>(includeInactive) is { } found) return found;
        return null;
    }

    public List<T> GetComponentsInChildren<T>(bool includeInactive = false) where T : class
    {
        var found = new List<T>();
        Collect(found, includeInactive);
        return found;
    }

    internal void Collect<T>(List<T> found, bool includeInactive) where T : class
    {
        if (!includeInactive && !ActiveInHierarchy) return;
        foreach (var component in _components)
            if (component is T match) found.Add(match);
        foreach (var child in _children) child.Collect(found, includeInactive);
    }

    /// <summary>On this node or above it, nearest first.</summary>
    public T? GetComponentInParent<T>() where T : class
    {
        for (Node? node = this; node != null; node = node._parent)
            if (node.GetComponent<T>() is { } found) return found;
        return null;
    }

    /// <summary>This node and all below it, inactive ones included, depth-first.</summary>
    public IEnumerable<Node> Subtree()
    {
        yield return this;
        foreach (var child in _children)
            foreach (var node in child.Subtree())
                yield return node;
    }
}
