using System.Numerics;
using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>
/// The element kinds of layout files and the attributes that every element takes. An element is named after its
/// component; "Node" is an empty rectangle, "Object" a thing in the 3D world. A layout in "Controls" is an element too:
/// &lt;Switch/&gt; nests "Controls/Switch".
/// </summary>
internal static class Elements
{
    public const string ControlFolder = "Controls/";
    private static readonly string[] PlacingOrder = ["at", "anchors", "size", "margin", "shift"];

    /// <summary>The components that an element creates. What can be pressed is a panel too, and holds its icon and label in a row.</summary>
    public static IEnumerable<string> ComponentsOf(string element) => element switch
    {
        "Node" or "Object" => [],
        _ when CanBePressed(element) => ["Panel", element, "Row"],
        _ => [element],
    };

    /// <summary>Whether an element is a button or a toggle: the toolkit's own, or one that a game makes of them.</summary>
    private static bool CanBePressed(string element) =>
        ComponentTypes.Find(element) is { } type && (type.IsAssignableTo(typeof(Button)) || type.IsAssignableTo(typeof(Toggle)));

    /// <summary>The layout behind an element, unless it is that layout's own root.</summary>
    public static string? LayoutOf(XElement element, LayoutFile file)
    {
        if (element.Name == "Use") return element.Attribute("layout")?.Value ?? "";
        string path = ControlFolder + element.Name.LocalName;
        return Assets.Load<LayoutFile>(path) is { } control && control.File != file.File ? path : null;
    }

    /// <summary>Gives a new node its place: without a word about it, a rectangle fills its parent.</summary>
    public static void Prepare(Node node, XElement element)
    {
        if (node.Rect != null && element.Attribute("at") == null && element.Attribute("anchors") == null && element.Attribute("size") == null)
            LayoutRect.Hang(node.Rect, "fill");
        if (CanBePressed(element.Name.LocalName)) PrepareFace(node, element);
    }

    private static void PrepareFace(Node node, XElement element)
    {
        var row = node.GetComponent<Row>()!;
        row.Align = Align.Center;
        row.Gap = Theme.Current.Number("button.metrics.gap");
        var panel = node.GetComponent<Panel>()!;
        panel.Style = element.Attribute("style")?.Value ?? "secondary";
        if (Theme.Current.HasSurface(panel.Style)) row.Pad = new Edges(panel.Surface.Pad, 0, panel.Surface.Pad, 0);
    }

    /// <summary>"icon", "text" and "key" of what can be pressed stand for the elements it holds.</summary>
    public static IEnumerable<XElement> ShortContentOf(XElement element)
    {
        if (!CanBePressed(element.Name.LocalName)) yield break;
        if (element.Attribute("icon")?.Value is { } icon)
        {
            float size = element.Attribute("icon-size") is { } own ? LayoutValues.Float(own.Value) : Theme.Current.Number("button.metrics.icon");
            yield return new XElement("Image", new XAttribute("name", "Icon"), new XAttribute("sprite", icon),
                new XAttribute("size", FormattableString.Invariant($"{size},{size}")));
        }
        if ((element.Attribute("text") ?? element.Attribute("key")) is { } label)
            yield return new XElement("Text", new XAttribute("name", "Label"), new XAttribute(label.Name, label.Value),
                new XAttribute("style", element.Attribute("text-style")?.Value ?? "button"),
                new XAttribute("text-size", element.Attribute("text-size")?.Value ?? "0"), new XAttribute("smallest-size", "0.6"));
    }

    /// <summary>The place comes first: the others start from it.</summary>
    public static IEnumerable<XAttribute> InOrder(XElement element) => element.Attributes().OrderBy(attribute =>
    {
        int place = Array.IndexOf(PlacingOrder, attribute.Name.LocalName);
        return place < 0 ? PlacingOrder.Length : place;
    });

    /// <summary>Sets an attribute that every element takes; false when it is none of these.</summary>
    public static bool Apply(Node node, XElement element, string name, string value)
    {
        switch (name)
        {
            case "name" or "is" or "active" or "layout": return true;
            case "icon" or "icon-size" or "text" or "text-style" or "text-size" or "key"
                when node.GetComponent<Button>() != null || node.GetComponent<Toggle>() != null:
                return true;
            case "tag": node.Tag = value; return true;
            case "layer": node.Layer = (RenderLayer)LayoutValues.Parse(value, typeof(RenderLayer))!; return true;
            case "position": node.LocalPosition = Triple(value); return true;
            case "rotation": node.LocalEulerAngles = value.Contains(',') ? Triple(value) : new Vector3(0, 0, LayoutValues.Float(value)); return true;
            case "scale": node.LocalScale = value.Contains(',') ? Triple(value) with { Z = 1 } : Triple(value); return true;
            case "key": AddLabel(node, value); return true;
            case "text-size" when node.GetComponent<Text>() is { } text: text.Size = LayoutValues.Float(value); return true;
            case "text" when node.GetComponent<Text>() is { } text: text.Value = value; return true;
        }
        return node.Rect != null && (ApplyRect(node.Rect, name, value) || ApplyToGroup(node, element, name, value));
    }

    private static void AddLabel(Node node, string key)
    {
        if (!TextSource.Has(key)) throw new FormatException($"no text has the key '{key}'");
        node.AddComponent(TextSource.CreateLabel(key));
    }

    private static bool ApplyRect(UiRect rect, string name, string value)
    {
        switch (name)
        {
            case "at": LayoutRect.Hang(rect, value); return true;
            case "size": SetSize(rect, value); return true;
            case "margin": LayoutRect.Inset(rect, Edges.Parse(value)); return true;
            case "shift": rect.AnchoredPosition += (Vector2)LayoutValues.Parse(value, typeof(Vector2))!; return true;
            case "anchors": SetAnchors(rect, LayoutValues.Floats(value)); return true;
            case "pivot": rect.Pivot = (Vector2)LayoutValues.Parse(value, typeof(Vector2))!; return true;
            default: return false;
        }
    }

    /// <summary>"left,bottom,right,top" as shares of the parent.</summary>
    private static void SetAnchors(UiRect rect, float[] shares)
    {
        if (shares.Length != 4) throw new FormatException("anchors are four shares: left,bottom,right,top");
        rect.Hang(new Vector2(shares[0], shares[1]), new Vector2(shares[2], shares[3]));
    }

    /// <summary>Sets what a node asks of the row, column or grid around it; false when the attribute is none of these.</summary>
    private static bool ApplyToGroup(Node node, XElement element, string name, string value)
    {
        switch (name)
        {
            case "width": node.GetOrAddComponent<LayoutElement>().PreferredWidth = LayoutValues.Float(value); return true;
            case "height": node.GetOrAddComponent<LayoutElement>().PreferredHeight = LayoutValues.Float(value); return true;
            case "free": node.GetOrAddComponent<LayoutElement>().LeaveOut = value == "true"; return true;
            case "grow" when element.Parent?.Name == "Column": node.GetOrAddComponent<LayoutElement>().FlexibleHeight = LayoutValues.Float(value); return true;
            case "grow": node.GetOrAddComponent<LayoutElement>().FlexibleWidth = LayoutValues.Float(value); return true;
            default: return false;
        }
    }

    /// <summary>Sets width and height; one that is "auto" grows with the node's content.</summary>
    private static void SetSize(UiRect rect, string value)
    {
        string[] parts = value.Split(',', StringSplitOptions.TrimEntries);
        var (width, height) = (parts[0], parts[^1]);
        if (width != "auto") rect.SetDelta(Axis.Horizontal, LayoutValues.Float(width));
        if (height != "auto") rect.SetDelta(Axis.Vertical, LayoutValues.Float(height));
        if (width != "auto" && height != "auto") return;
        var fit = rect.Node.GetOrAddComponent<FitContent>();
        fit.Width = width == "auto" && !rect.IsStretched(Axis.Horizontal);
        fit.Height = height == "auto" && !rect.IsStretched(Axis.Vertical);
    }

    private static Vector3 Triple(string value) => (Vector3)LayoutValues.Parse(value, typeof(Vector3))!;
}
