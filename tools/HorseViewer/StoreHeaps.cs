/*
 * Writes SVG icons that show several smaller icons in one. Save pairs every currency with every
 * heap, then lays out each bundle; Compose reads the source icons and joins their paths, and Place
 * shrinks and moves a single path. Results go to the StoreIcons folder under the icons, which must
 * exist already.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>Composes the store's growing heaps and its bundles from the icons of what they hold.</summary>
internal static partial class StoreHeaps
{
    private const float Grid = 48;

    /// <summary>For heaps of one to five steps: the size of a piece, and the middles of the pieces from back to front.</summary>
    private static readonly (float Size, (float X, float Y)[] Places)[] Heaps =
    [
        (0.66f, [(24, 24)]),
        (0.62f, [(17, 20), (31, 28)]),
        (0.56f, [(24, 16), (15, 31), (33, 31)]),
        (0.46f, [(18, 17), (30, 17), (13, 31), (35, 31), (24, 33)]),
        (0.42f, [(24, 12), (17, 20), (31, 20), (12, 29), (36, 29), (24, 28), (18, 36), (30, 36)]),
    ];

    private static readonly (string Name, string Icon)[] Currencies = [("gold", "horseshoes"), ("cash", "cash"), ("actions", "actions")];

    /// <summary>
    /// A bundle takes the heap at its icon count less one. That heap has as many places for one to
    /// three icons; the fourth has five, so with four icons Zip would leave the last place empty.
    /// </summary>
    private static readonly (string Name, string[] Icons)[] Bundles =
    [
        ("starter", ["StoreIcons/rest_large", "food-oats", "cash"]),
        ("trainer", ["actions", "StoreIcons/boost_stamina", "StoreIcons/boost_speed"]),
        ("feed", ["food-hay", "food-oats", "food-treats"]),
        ("owner", ["StoreIcons/rest_large", "cash", "horseshoes"]),
    ];

    public static void Save(string iconFolder)
    {
        foreach (var (name, icon) in Currencies)
            foreach (var (step, heap) in Heaps.Index())
                Compose($"heap_{name}_{step + 1}", heap, [.. Enumerable.Repeat(icon, heap.Places.Length)]);
        foreach (var (name, icons) in Bundles) Compose("bundle_" + name, Heaps[icons.Length - 1], icons);

        void Compose(string name, (float Size, (float X, float Y)[] Places) heap, string[] icons)
        {
            // Pieces are written in the order of the places, so later ones cover earlier ones.
            // Each direct child of an icon's root is taken for a path and needs a "d".
            var paths = icons.Zip(heap.Places).SelectMany(piece =>
                XElement.Load(Path.Combine(iconFolder, piece.First + ".svg")).Elements().Select(path => Place(path, heap.Size, piece.Second)));
            File.WriteAllLines(Path.Combine(iconFolder, "StoreIcons", name + ".svg"),
                ["<svg xmlns=\"http://www.w3.org/2000/svg\" viewBox=\"0 0 48 48\">", .. paths, "</svg>"]);
        }
    }

    private static string Place(XElement original, float size, (float X, float Y) middle)
    {
        var placed = new XElement("path", original.Attributes());
        using var path = SKPath.ParseSvgPathData((string)original.Attribute("d")!);
        using var moved = new SKPath();
        // Brings the icon's centre to the given middle: at size 0.62 and x = 17 the shift is 17 -
        // 14.88 = 2.12, and 24 lands on 17.
        path.Transform(SKMatrix.CreateScaleTranslation(size, size, middle.X - size * Grid / 2, middle.Y - size * Grid / 2), moved);
        placed.SetAttributeValue("d", LongFraction().Replace(moved.ToSvgPathData(), "$1"));
        // The path's transform leaves the stroke alone, so its width is scaled here: 2 at size
        // 0.66 becomes 1.32. The invariant culture keeps the decimal point that SVG needs.
        if ((float?)original.Attribute("stroke-width") is { } width)
            placed.SetAttributeValue("stroke-width", (width * size).ToString("0.##", CultureInfo.InvariantCulture));
        return placed.ToString();
    }

    /// <summary>
    /// Cuts fractions after three digits without rounding, ".67891" to ".678", to keep the files
    /// small.
    /// </summary>
    [GeneratedRegex(@"(\.\d{3})\d+")]
    private static partial Regex LongFraction();
}
