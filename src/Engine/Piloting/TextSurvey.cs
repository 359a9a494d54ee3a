using System.Numerics;

namespace Klavern.Engine;

/// <summary>Lists the texts on the screen with what is wrong with each: shortened, broken inside a word, off the canvas, over another.</summary>
internal static class TextSurvey
{
    /// <summary>In canvas units: boxes of letters may touch.</summary>
    private const float Leeway = 3;

    private sealed record Shown(Text Text, string Place, Vector2 Min, Vector2 Max);

    /// <summary>A line for each text: its place, its faults and its words, with tabs between them.</summary>
    public static IEnumerable<string> Lines()
    {
        var all = World.FindAll<Text>().Where(text => text is { Enabled: true, IsDrawn: true } && Leftovers.IsSeen(text) && HitTest.IsInView(text.Node))
            .Select(Measure).ToList();
        return all.Select(shown => $"{shown.Place}\t{string.Join(", ", FaultsOf(shown, all))}\t{shown.Text.Value.ReplaceLineEndings(" ")}");
    }

    private static Shown Measure(Text text)
    {
        var (min, max) = text.InkedBox();
        Vector2 from = text.Rect.ToWorld(min), to = text.Rect.ToWorld(max);
        return new Shown(text, string.Join('/', WayTo(text.Node).Select(node => node.Name)), Vector2.Min(from, to), Vector2.Max(from, to));
    }

    private static IEnumerable<string> FaultsOf(Shown shown, List<Shown> all)
    {
        if (shown.Text.IsShortened) yield return "cut off";
        if (shown.Text.BreaksInsideWord) yield return "broken inside a word";
        bool scrolls = shown.Text.Overflows || WayTo(shown.Text.Node).Any(ShowsOnlyAPart);
        if (!scrolls && Math.Max(-shown.Min.X, shown.Max.X) > Canvas.Size.X / 2) yield return "off the canvas";
        foreach (var other in all.Where(other => other != shown && AreNeighbours(other, shown) && Overlap(other, shown)))
            yield return $"over {other.Text.Node.Name}";
    }

    private static bool ShowsOnlyAPart(Node node) => node.GetComponent<Mask>() != null || node.GetComponent<Carousel>() != null;

    /// <summary>A popup rightly lies over the texts of its screen: only near relatives must keep clear of each other.</summary>
    private static bool AreNeighbours(Shown one, Shown other) => WayTo(one.Text.Node).TakeLast(4).Intersect(WayTo(other.Text.Node).TakeLast(4)).Any();

    private static bool Overlap(Shown one, Shown other) =>
        Vector2.Min(one.Max, other.Max) - Vector2.Max(one.Min, other.Min) is { X: > Leeway, Y: > Leeway };

    private static IEnumerable<Node> WayTo(Node node) => node.Parent is { } parent ? WayTo(parent).Append(node) : [node];
}
