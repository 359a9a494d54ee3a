/*
 * Reads a layout's XML and keeps its root, which all builds from this object share; LayoutBuilder
 * has the frames written into it before building.
 */
using System.Xml;
using System.Xml.Linq;

namespace Klavern.Engine;

/// <summary>A layout file as it was read; every element remembers its line.</summary>
public sealed class LayoutFile
{
    private bool _hasFramesWrittenOut;

    private LayoutFile(string file, XElement root)
    {
        File = file;
        Root = root;
    }

    public string File { get; }
    public XElement Root { get; }

    public static LayoutFile Read(string file) => Parse(System.IO.File.ReadAllText(file), file);

    public static LayoutFile Parse(string xml, string file)
    {
        try { return new LayoutFile(file, XDocument.Parse(xml, LoadOptions.SetLineInfo).Root!); }
        catch (XmlException e) { throw new FormatException($"{file}({e.LineNumber}): {e.Message}", e); }
    }

    internal void WriteOutFrames()
    {
        // Build calls this each time, but elements already written out must not be wrapped again.
        if (!_hasFramesWrittenOut) Frames.WriteOut(Root);
        _hasFramesWrittenOut = true;
    }

    /// <summary>
    /// Gives 0 for elements made in code, which carry no line.
    /// </summary>
    internal static int LineOf(XObject at) => ((IXmlLineInfo)at).LineNumber;
}
