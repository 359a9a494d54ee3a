using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>
/// Controls with a &lt;Slot/&gt;, such as &lt;Popup&gt;. A frame is written out around what the element holds before the file is built,
/// so its parts and the content find each other as if they stood in one file.
/// </summary>
internal static class Frames
{
    public static void WriteOut(XElement root)
    {
        foreach (var element in root.DescendantsAndSelf().ToList())
            if (Assets.Load<LayoutFile>(Elements.ControlFolder + element.Name.LocalName) is { } control && control.Root.Descendants("Slot").Any())
                Wrap(element, new XElement(control.Root));
    }

    /// <summary>
    /// Writes the frame out around the element's content. The element's own attributes win, its "is" adds to the frame's, and "without" names parts
    /// to leave out.
    /// </summary>
    private static void Wrap(XElement element, XElement frame)
    {
        string[] unwanted = element.Attribute("without")?.Value.Split(',', StringSplitOptions.TrimEntries) ?? [];
        frame.Descendants().Where(part => unwanted.Contains(part.Attribute("name")?.Value ?? part.Name.LocalName)).Remove();
        element.SetAttributeValue("without", null);
        element.Name = frame.Name;
        foreach (var attribute in frame.Attributes())
        {
            if (element.Attribute(attribute.Name) is not { } own) element.Add(new XAttribute(attribute));
            else if (own.Name == "is") own.Value += "," + attribute.Value;
        }
        frame.Descendants("Slot").First().ReplaceWith(TakeChildren(element));
        element.Add(TakeChildren(frame));
    }

    /// <summary>Takes the children out of their element first: one that still has a parent would be copied, and the copy forgets its line.</summary>
    private static List<XElement> TakeChildren(XElement element)
    {
        var children = element.Elements().ToList();
        children.Remove();
        return children;
    }
}
