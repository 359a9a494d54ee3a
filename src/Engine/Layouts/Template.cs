using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>
/// A layout template, not a node: each instance is built anew and starts as it is written. A component gets one from a &lt;Template&gt; element of
/// its field's name or from a layout's path.
/// </summary>
public sealed class Template
{
    private readonly LayoutFile _file;
    private readonly XElement _element;
    private readonly Node? _standsIn;

    internal Template(string name, LayoutFile file, XElement element, Node? standsIn)
    {
        Name = name;
        _file = file;
        _element = element;
        _standsIn = standsIn;
    }

    public string Name { get; }

    /// <summary>Under an active parent the creation callbacks have run when this returns.</summary>
    public Node Instantiate(Node parent)
    {
        var node = Build(Layouts.Log, parent.Rect != null);
        node.SetParent(parent);
        return node;
    }

    /// <summary>The instance's component of that type, which must be there.</summary>
    public T Instantiate<T>(Node parent) where T : class =>
        Instantiate(parent).GetComponentInChildren<T>(includeInactive: true)
        ?? throw new InvalidOperationException($"The template '{Name}' has no {typeof(T).Name}.");

    internal Node Build(Action<LayoutProblem> report, bool isInterface)
    {
        var node = new LayoutBuilder(_file, report, _standsIn).Build(_element, isInterface);
        if (_element.Attribute("name") == null) node.Name = Name;
        return node;
    }
}
