using System.Numerics;
using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>
/// The element kinds of layout files and the attributes that every element takes. An element is named after its
/// component; "Node" is an empty rectangle, "Object" a thing in the 3D world.
/// </summary>
internal static class Elements
{
    private static readonly string[] PlacingOrder = ["at", "size", "margin", "shift"];

    public static IEnumerable<string> ComponentsOf(string element) => element is "Node" or "Object" ? [] : [element];

    /// <summary>A rectangle that says nothing about its place fills its parent.</summary>
    public static void Prepare(Node node, XElement element)
    {
        if (node.Rect != null && element.Attribute("at") == null && element.Attribute("size") == null) LayoutRect.Hang(node.Rect, "fill");
    }

    /// <summary>The place comes first: the others start from it.</summary>
    public static IEnumerable<XAttribute> InOrder(XElement element) => element.Attributes().OrderBy(attribute =>
    {
        int place = Array.IndexOf(PlacingOrder, attribute.Name.LocalName);
        return place < 0 ? PlacingOrder.Length : place;
    });

    /// <summary>False when the attribute is none of those that every element takes.</summary>
    public static bool Apply(Node node, string name, string value)
    {
        switch (name)
        {
            case "tag": node.Tag = value; return true;
            case "layer": node.Layer = (RenderLayer)LayoutValues.Parse(value, typeof(RenderLayer))!; return true;
            case "position": node.LocalPosition = Triple(value); return true;
            case "rotation": node.LocalEulerAngles = value.Contains(',') ? Triple(value) : new Vector3(0, 0, LayoutValues.Float(value)); return true;
            case "scale": node.LocalScale = value.Contains(',') ? Triple(value) with { Z = 1 } : Triple(value); return true;
            case "key": node.AddComponent(TextSource.CreateLabel(value)); return true;
        }
        return node.Rect != null && ApplyRect(node.Rect, name, value);
    }

    private static bool ApplyRect(UiRect rect, string name, string value)
    {
        switch (name)
        {
            case "at": LayoutRect.Hang(rect, value); return true;
            case "size": SetSize(rect, value); return true;
            case "margin": LayoutRect.Inset(rect, LayoutRect.Sides(value)); return true;
            case "shift": rect.AnchoredPosition += (Vector2)LayoutValues.Parse(value, typeof(Vector2))!; return true;
            case "pivot": rect.Pivot = (Vector2)LayoutValues.Parse(value, typeof(Vector2))!; return true;
            default: return false;
        }
    }

    /// <summary>What is "auto" grows with the node's content.</summary>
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
