namespace Klavern.Engine;

/// <summary>What one file, or one instance of a template, knows while it is built: its nodes, templates and nested files.</summary>
internal sealed class LayoutScope(Node root)
{
    private readonly HashSet<Node> _nested = [];
    private readonly Dictionary<Node, List<Template>> _templates = [];

    public void AddNested(Node root) => _nested.Add(root);

    public void AddTemplate(Node parent, Template template)
    {
        if (!_templates.TryGetValue(parent, out var list)) _templates[parent] = list = [];
        list.Add(template);
    }

    /// <summary>
    /// The thing a field asks for by its name: first below the component's own node, then further out. Nested files
    /// and nodes whose own component has a field of that name keep theirs to themselves.
    /// </summary>
    public object? Find(Component asker, string name, Type type)
    {
        Node? from = null;
        for (Node? at = asker.Node; at != null; from = at, at = at == root ? null : at.Parent)
        {
            if (FindBelow(at, from, name, type) is { } found) return found;
            if (at != asker.Node && at.Name == name && As(at, type) is { } itself) return itself;
        }
        return asker.Node.Name == name ? As(asker.Node, type) : null;
    }

    /// <summary>Anywhere in the file, for "@Name".</summary>
    public object? Find(string name, Type type) =>
        root.Name == name && As(root, type) is { } itself ? itself : FindBelow(root, null, name, type, isExplicit: true);

    public static object? As(Node node, Type type) =>
        type.IsAssignableFrom(typeof(Node)) ? node
        : type.IsAssignableFrom(typeof(UiRect)) ? node.Rect
        : node.Components.FirstOrDefault(type.IsInstanceOfType);

    private object? FindBelow(Node at, Node? except, string name, Type type, bool isExplicit = false)
    {
        if (type == typeof(Template))
        {
            if (_templates.GetValueOrDefault(at)?.Find(template => template.Name == name) is { } template) return template;
        }
        foreach (var child in at.Children)
        {
            if (child == except) continue;
            if (child.Name == name && As(child, type) is { } found) return found;
            if (_nested.Contains(child) || !isExplicit && KeepsItsOwn(child, name)) continue;
            if (FindBelow(child, null, name, type, isExplicit) is { } below) return below;
        }
        return null;
    }

    private static bool KeepsItsOwn(Node node, string name)
    {
        foreach (var component in node.Components)
            if (LayoutMember.Of(component.GetType()).TryGetValue(name, out var member) && member.IsBoundByName) return true;
        return false;
    }
}
