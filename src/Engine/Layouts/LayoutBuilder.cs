using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>Builds one file, or one instance of a template, outside the scene; then ties up references and events.</summary>
/// <param name="standsIn">For a template, the node in whose place it stands: references and handlers may lead there.</param>
internal sealed class LayoutBuilder(LayoutFile file, Action<LayoutProblem> report, Node? standsIn)
{
    /// <summary>
    /// Left by Fill for Bind: the component, the members that its attributes named, and the element
    /// whose line a missing reference is reported at.
    /// </summary>
    private readonly List<(Component Component, HashSet<string> Set, XElement Element)> _bound = [];
    /// <summary>
    /// Work put off until the tree stands; the attribute is kept so that a late failure still has
    /// its line.
    /// </summary>
    private readonly List<(Node Node, XAttribute Attribute, Action Apply)> _references = [];
    private LayoutScope _scope = null!;
    /// <summary>
    /// The files being built around this one, outermost first, by which Nest recognises a circle.
    /// </summary>
    private IReadOnlyList<LayoutFile> _outer = [];

    /// <summary>Templates are built where they stand too, so that their mistakes are found.</summary>
    public bool ChecksOnly { get; init; }

    /// <summary>The optional references that layouts can fill, and whether any layout does.</summary>
    public Dictionary<string, bool>? FieldsInUse { get; init; }

    /// <summary>Fields of the root that the file around this one sets.</summary>
    private HashSet<string> Overridden { get; init; } = [];

    public Node Build(XElement element, bool isInterface)
    {
        // Writing out frames changes the tree in place and can rename this very element, so it has
        // to come before the name is looked at.
        file.WriteOutFrames();
        string? nested = Elements.LayoutOf(element, file);
        var root = Node.Detached(element.Name.LocalName, isInterface && element.Name != "Object");
        _scope = new LayoutScope(root);
        if (nested != null) Nest(root, element, nested);
        else Fill(root, element);
        // Attributes go before Bind, which leaves alone each member that an attribute named or
        // that already holds a value.
        foreach (var (_, attribute, apply) in _references) Try(attribute, apply);
        foreach (var (component, set, at) in _bound) Bind(component, set, at);
        // When the element is itself a nested layout, the root made above only held it, and the
        // real node is its first child. If Nest refused the layout there is no child, and the
        // empty root is returned.
        return nested != null && root.Children.Count > 0 ? root.Children[0] : root;
    }

    /// <summary>
    /// "on-click" becomes "OnClick" and "text-size" becomes "TextSize". Only the first letter of a
    /// word is raised, and an empty word from a doubled hyphen adds nothing.
    /// </summary>
    public static string Pascal(string name) =>
        string.Concat(name.Split('-').Select(word => word.Length == 0 ? "" : char.ToUpperInvariant(word[0]) + word[1..]));

    private void Fill(Node node, XElement element)
    {
        // The steps build on each other: Prepare needs the components, and its defaults, such as
        // "fill" or a button's gap, must be in place before the attributes, or they would
        // overwrite what the layout asks for.
        if (element.Attribute("name")?.Value is { } name) node.Name = name;
        var components = AddComponents(node, element);
        var set = components.ToDictionary(component => component, _ => new HashSet<string>(StringComparer.Ordinal));
        Elements.Prepare(node, element);
        foreach (var attribute in Elements.InOrder(element)) Try(attribute, () => Apply(node, components, set, attribute));
        foreach (var component in components) _bound.Add((component, set[component], element));
        foreach (var child in Elements.ShortContentOf(element)) AddShort(node, element, child);
        foreach (var child in element.Elements()) AddChild(node, child);
        // Elements.Apply accepts "active" without acting on it, so it takes effect here, after the
        // children are added.
        if (element.Attribute("active")?.Value == "false") node.SetActive(false);
    }

    private void AddChild(Node parent, XElement element)
    {
        // LayoutOf gives null inside the control's own file. A Switch element in "Controls/Switch"
        // is therefore built as the component by Add and does not nest itself without end.
        if (element.Name == "Template") AddTemplate(parent, element);
        else if (Elements.LayoutOf(element, file) is { } path) Nest(parent, element, path);
        else Add(parent, element);
    }

    private void Add(Node parent, XElement element)
    {
        // The parent's rectangle decides, not the file, whether the node belongs to the interface;
        // "Object" leaves it even below a rectangle.
        var node = Node.Detached(element.Name.LocalName, parent.Rect != null && element.Name != "Object");
        node.SetParent(parent);
        Fill(node, element);
    }

    /// <summary>Adds what an element writes in short, as its icon and label. Mistakes in it belong to the line of that element.</summary>
    private void AddShort(Node parent, XElement element, XElement content) =>
        new LayoutBuilder(file, problem => Report(element, problem.Message), standsIn)
        {
            ChecksOnly = ChecksOnly, FieldsInUse = FieldsInUse, _scope = _scope,
        }.Add(parent, content);

    private List<Component> AddComponents(Node node, XElement element)
    {
        // A Button with is="Glow" asks for Panel, Button, Row and Glow, in this order, which
        // FindMember falls back on when several have the same field.
        var names = Elements.ComponentsOf(element.Name.LocalName).ToList();
        if (element.Attribute("is")?.Value is { } own) names.AddRange(own.Split([',', ' '], StringSplitOptions.RemoveEmptyEntries));
        foreach (string name in names)
        {
            // A component needs a public constructor without parameters to be created from a
            // layout.
            if (ComponentTypes.Find(name) is { } type) node.AddComponent((Component)Activator.CreateInstance(type)!);
            else Report(element, $"there is no component '{name}'");
        }
        return [.. node.Components];
    }

    private void AddTemplate(Node parent, XElement element)
    {
        if (element.Attribute("name")?.Value is not { } name || element.Elements().Count() != 1)
        {
            Report(element, "a template has a name and holds one element");
            return;
        }
        // Only the element is kept, not yet built; the parent goes along as the place where the
        // template stands.
        var template = new Template(name, file, element.Elements().Single(), parent);
        _scope.AddTemplate(parent, template);
        if (!ChecksOnly) return;
        // The built node is dropped, since only the reports matter. The parent is passed as the
        // place, so that "@" names and handlers can look outwards from there.
        new LayoutBuilder(file, report, parent) { ChecksOnly = true, FieldsInUse = FieldsInUse }.Build(element.Elements().Single(), parent.Rect != null);
    }

    /// <summary>The nested file is built and bound on its own; then this file's attributes override its values.</summary>
    private void Nest(Node parent, XElement element, string path)
    {
        if (Assets.Load<LayoutFile>(path) is not { } nested)
        {
            Report(element, $"there is no layout '{path}'");
            return;
        }
        // If A nests B and B nests A, the builder of B has A in _outer and stops here.
        if (_outer.Append(file).Any(outer => outer.File == nested.File))
        {
            Report(element, "a layout cannot hold itself");
            return;
        }
        // The nested Bind runs before these attributes are applied. It has to know their names, or
        // it would report a required member as missing that is about to be set.
        var overridden = element.Attributes().Select(attribute => attribute.Name.LocalName).ToHashSet();
        var builder = new LayoutBuilder(nested, report, null) { Overridden = overridden, FieldsInUse = FieldsInUse, _outer = [.. _outer, file] };
        // The nested tree is still detached here and has no place to stand in for, so the names
        // and handlers resolved in this build cannot reach nodes of the file around it.
        var node = builder.Build(nested.Root, parent.Rect != null);
        // Without a name of its own, "Controls/Switch" is called "Switch"; a path without a slash
        // is taken whole.
        node.Name = element.Attribute("name")?.Value ?? path[(path.LastIndexOf('/') + 1)..];
        node.SetParent(parent);
        _scope.AddNested(node);

        List<Component> components = [.. node.Components];
        // Apply needs these sets to write to, but nothing reads them afterwards: Bind is already
        // done for the nested components.
        var set = components.ToDictionary(component => component, _ => new HashSet<string>());
        foreach (var attribute in Elements.InOrder(element))
            Try(attribute, () => ApplyToNested(node, components, set, attribute));
        // Unlike in Fill, any other value switches the node on, so "true" wakes a root that its
        // own file made inactive.
        if (element.Attribute("active")?.Value is { } active) node.SetActive(active != "false");
        foreach (var child in element.Elements()) Report(child, "what a nested layout holds stands in its own file");
    }

    /// <summary>"Label.key" reaches the node "Label" inside the nested file; everything else is its root's.</summary>
    private void ApplyToNested(Node root, List<Component> components, Dictionary<Component, HashSet<string>> set, XAttribute attribute)
    {
        string[] parts = attribute.Name.LocalName.Split('.');
        // A component type on the root wins over a node of the same name: "Panel.Style" stays on
        // the root if that has a Panel.
        if (parts.Length == 1 || components.Exists(component => component.GetType().Name == parts[0]))
        {
            Apply(root, components, set, attribute);
            return;
        }
        var part = root.Subtree().FirstOrDefault(node => node.Name == parts[0]) ?? throw new FormatException($"the layout has no '{parts[0]}'");
        if (parts[1] == "active")
        {
            part.SetActive(attribute.Value != "false");
            return;
        }
        // Apply reads the attribute's parent, so the part after the dot is wrapped in an element
        // of its own.
        var element = new XElement("Part", new XAttribute(parts[1], attribute.Value));
        var own = part.Components.ToList();
        Apply(part, own, own.ToDictionary(component => component, _ => new HashSet<string>()), element.Attributes().Single());
    }

    private void Apply(Node node, List<Component> components, Dictionary<Component, HashSet<string>> set, XAttribute attribute)
    {
        // Words that every element takes come first, so a component's field of the same name is
        // reached only when Elements.Apply declines the word.
        string name = attribute.Name.LocalName;
        if (Elements.Apply(node, attribute.Parent!, name, attribute.Value)) return;
        if (name.StartsWith("on-", StringComparison.Ordinal))
        {
            _references.Add((node, attribute, () => LayoutHandler.Connect(components, Enclosing(node), attribute)));
            return;
        }

        var (component, member) = FindMember(components, name, attribute.Parent!.Name.LocalName);
        // Noted before the value is parsed or found, so that a bad value is reported once and not
        // again by Bind as a missing reference.
        set[component].Add(member.Name);
        // A name may belong to an element further down, which does not exist yet, so the lookup
        // waits.
        if (attribute.Value.StartsWith('@')) _references.Add((node, attribute, () => member.Set(component, Referenced(attribute.Value, member.Type))));
        else member.Set(component, LayoutValues.Parse(attribute.Value, member.Type));
    }

    /// <summary>
    /// "text-size" looks for TextSize on all the components, "Panel.Style" for Style on Panel only.
    /// When several match, a lower-case word goes to the component named like the element, or else
    /// to the first; for a Button whose Panel has the same field, that is the Button's. A
    /// capitalised name must be unique or carry its type.
    /// </summary>
    private static (Component, LayoutMember) FindMember(List<Component> components, string name, string element)
    {
        string[] parts = name.Split('.');
        string field = char.IsLower(name[0]) ? Pascal(name) : parts[^1];
        var found = new List<(Component, LayoutMember)>();
        foreach (var component in components)
        {
            if (parts.Length == 2 && component.GetType().Name != parts[0]) continue;
            if (LayoutMember.Of(component.GetType()).TryGetValue(field, out var member)) found.Add((component, member));
        }
        return found.Count switch
        {
            0 => throw new FormatException($"nothing here has a field '{name}'"),
            1 => found[0],
            // Toolkit words such as "enabled" mean the thing that the element is named after.
            _ when char.IsLower(name[0]) => found.Find(entry => entry.Item1.GetType().Name == element) is { Item1: not null } own ? own : found[0],
            _ => throw new FormatException($"several components have a field '{name}': write {found[0].Item1.GetType().Name}.{field}"),
        };
    }

    private object Referenced(string value, Type type)
    {
        if (LayoutValues.ElementType(type) is { } element)
            return LayoutValues.Sequence(value.Split(',', StringSplitOptions.TrimEntries).Select(name => FindNamed(name, element)).ToList(), type, element);
        return FindNamed(value, type);
    }

    private object FindNamed(string name, Type type) =>
        _scope.Find(name.TrimStart('@'), type) ?? FindAround(name.TrimStart('@'), type)
            ?? throw new FormatException($"no {type.Name} is named '{name.TrimStart('@')}'");

    /// <summary>A template's "@Name" may also mean something around the place where it stands.</summary>
    private object? FindAround(string name, Type type)
    {
        // Searches the subtree of the place, then that of each parent, so the nearest match wins.
        // A node of the right name that cannot serve as the type is passed over.
        for (Node? at = standsIn; at != null; at = at.Parent)
            foreach (var node in at.Subtree())
                if (node.Name == name && LayoutScope.As(node, type) is { } found) return found;
        return null;
    }

    /// <summary>Fills each reference that is still empty with the node, component or template of its name.</summary>
    private void Bind(Component component, HashSet<string> set, XElement element)
    {
        // Overridden holds attributes written for the nested root, so they count for no other
        // element.
        bool isRoot = element == file.Root;
        foreach (var member in LayoutMember.Of(component.GetType()).Values)
        {
            if (!member.IsBoundByName) continue;
            if (set.Contains(member.Name) || isRoot && Overridden.Contains(member.Name))
            {
                NoteUse(member, isFilled: true);
                continue;
            }
            bool isReference = typeof(Component).IsAssignableFrom(member.Type) || member.Type == typeof(Node)
                || member.Type == typeof(UiRect) || member.Type == typeof(Template);
            // What remains is empty and either a reference or a loadable asset. An asset is not
            // searched for by name; if it is required, it is reported.
            if (!isReference && !Assets.IsLoadable(member.Type) || member.Type == typeof(string) || member.Get(component) != null) continue;
            object? found = isReference ? _scope.Find(component, member.Name, member.Type) : null;
            if (isReference) NoteUse(member, found != null);
            if (found != null) member.Set(component, found);
            else if (member.IsRequired)
                Report(element, $"{component.GetType().Name}.{member.Name} needs a {member.Type.Name} {(isReference ? "of that name" : "here")}");
        }
    }

    private void NoteUse(LayoutMember member, bool isFilled)
    {
        if (FieldsInUse == null || member.IsRequired || member.IsProperty || member.IsOfToolkit) return;
        // Once true, it stays true: a layout that leaves the field empty records false only if
        // none has filled it before.
        FieldsInUse[member.FullName] = isFilled || FieldsInUse.GetValueOrDefault(member.FullName);
    }

    /// <summary>Components on the node and above it, nearest first; a template also sees those around the place where it stands.</summary>
    private IEnumerable<Component> Enclosing(Node node)
    {
        for (Node? at = node; at != null; at = at.Parent)
            foreach (var component in at.Components) yield return component;
        for (Node? at = standsIn; at != null; at = at.Parent)
            foreach (var component in at.Components) yield return component;
    }

    private void Try(XAttribute attribute, Action action)
    {
        // Only FormatException counts as a mistake in the layout; anything else passes through to
        // the caller.
        try { action(); }
        catch (FormatException e) { Report(attribute, $"{attribute.Name}: {e.Message}"); }
    }

    private void Report(XObject at, string message) => report(new LayoutProblem(file.File, LayoutFile.LineOf(at), message));
}
