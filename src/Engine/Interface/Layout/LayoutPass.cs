/*
 * Collects layout requests and works them off in rounds when RunPending is called. Each round
 * turns the waiting rectangles into roots, the highest nodes that a change can affect, and skips
 * roots that lie below another. A root's subtree is then measured from the children up and
 * arranged from the parents down, first for widths and then for heights. Requests that arrive
 * meanwhile wait in Pending for the next round.
 */
namespace Klavern.Engine;

/// <summary>
/// Gives rows, columns, grids and whatever grows with its content their places. Only what changed is laid
/// out, together with everything that its change can reach; a tree at rest costs nothing.
/// </summary>
public static class LayoutPass
{
    /// <summary>Components may ask for another layout while one runs. Two that keep contradicting each other stop here.</summary>
    private const int MostRounds = 8;

    private static readonly List<UiRect> Pending = [], Roots = [];
    private static bool _isRunning;

    /// <summary>
    /// AwaitsLayout mirrors membership in Pending, so a rectangle that asks many times is queued
    /// once without a search through the list.
    /// </summary>
    internal static void Request(UiRect rect)
    {
        if (rect.AwaitsLayout) return;
        rect.AwaitsLayout = true;
        Pending.Add(rect);
    }

    /// <summary>Runs the layout of all that is waiting for it.</summary>
    public static void RunPending()
    {
        // A call from within a running layout returns at once, because Roots is being walked and
        // must not be refilled. What that call wanted is still in Pending, and the loop below
        // picks it up. Requests left after the last round stay there for the next call.
        if (Pending.Count == 0 || _isRunning) return;
        _isRunning = true;
        for (int round = 0; round < MostRounds && Pending.Count > 0; round++)
        {
            CollectRoots();
            foreach (var root in Roots)
                if (!HasRootAbove(root)) LayOut(root.Node);
        }
        _isRunning = false;
    }

    private static void CollectRoots()
    {
        Roots.Clear();
        foreach (var rect in Pending)
        {
            // Cleared before the layout runs, so that a component can ask again during it.
            // Inactive nodes lose their place in the queue too and need a new request.
            rect.AwaitsLayout = false;
            if (!rect.Node.ActiveInHierarchy) continue;
            var root = RootOf(rect);
            if (!Roots.Contains(root)) Roots.Add(root);
        }
        Pending.Clear();
    }

    /// <summary>The topmost node whose own size or places depend on this one. A clip or a fixed size ends the dependence.</summary>
    private static UiRect RootOf(UiRect rect)
    {
        // Plain nodes on the way up do not end the climb, since a group further up may still
        // depend on them. For a text in a column inside a panel with both lengths fixed and no
        // group of its own, the column becomes the root and the panel stops the search.
        var root = rect;
        for (var above = rect.Node.Parent; above?.Rect is { } aboveRect; above = above.Parent)
        {
            if (above.GetComponent<LayoutGroup>() != null || above.GetComponent<FitContent>() != null) root = aboveRect;
            else if (above.GetComponent<Mask>() != null || aboveRect.HasOwn(Axis.Horizontal) && aboveRect.HasOwn(Axis.Vertical)) break;
        }
        return root;
    }

    /// <summary>
    /// A root's layout goes down through its active children, so a root below another would be laid
    /// out twice.
    /// </summary>
    private static bool HasRootAbove(UiRect rect)
    {
        if (Roots.Count == 1) return false;
        for (var above = rect.Node.Parent; above != null; above = above.Parent)
            if (above.Rect != null && Roots.Contains(above.Rect)) return true;
        return false;
    }

    /// <summary>
    /// The order matters: heights may depend on finished widths, as with wrapped text or a grid's
    /// lines. An exception ends only this root's layout; the others still run, and RunPending gets
    /// to clear its running flag.
    /// </summary>
    private static void LayOut(Node root)
    {
        try
        {
            Measure(root, Axis.Horizontal);
            Arrange(root, Axis.Horizontal);
            Measure(root, Axis.Vertical);
            Arrange(root, Axis.Vertical);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"layout of '{root}'");
        }
    }

    /// <summary>
    /// Children come first, because groups and MeasureChildren read the lengths their children
    /// want.
    /// </summary>
    private static void Measure(Node node, Axis axis)
    {
        var children = node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is { Rect: not null, Active: true } child) Measure(child, axis);

        var wanted = MeasureSelf(node, axis);
        if (axis == Axis.Horizontal) node.Rect!.WantedWidth = wanted;
        else node.Rect!.WantedHeight = wanted;
    }

    /// <summary>
    /// A size given by code or layout file, else what the node's content wants, else what its children want.
    /// A <see cref="LayoutElement"/> has the last word.
    /// </summary>
    private static Extent MeasureSelf(Node node, Axis axis)
    {
        var rect = node.Rect!;
        Extent? content = null;
        LayoutElement? element = null;
        bool usesOwnLength = rect.HasOwn(axis);
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is LayoutElement own) element = own;
            else if (components[i] is FitContent fit && fit.Fits(axis)) usesOwnLength = false;
            else if (components[i] is IMeasured part) content = Larger(content, part.Measure(axis));
            else if (components[i] is Graphic graphic) content = Larger(content, Measure(graphic, axis));
        }
        // FitContent on this axis overrules an own length. Without it, a node with an own width of
        // 200 wants exactly 200, whatever its content measured.
        var wanted = usesOwnLength ? Extent.Fixed(rect.OwnSize[(int)axis]) : content ?? MeasureChildren(node, axis);
        return element?.Override(wanted, axis) ?? wanted;
    }

    /// <summary>
    /// The width is asked with no limit, the height for the width just arranged. A text may shrink
    /// to 0 in width because it can wrap; null for an empty graphic lets other content or the
    /// children decide.
    /// </summary>
    private static Extent? Measure(Graphic graphic, Axis axis)
    {
        float width = axis == Axis.Horizontal ? float.PositiveInfinity : graphic.Rect.CurrentSize.X;
        float length = graphic.PreferredSize(width)[(int)axis];
        if (length <= 0) return null;
        bool canShrink = graphic is Text && axis == Axis.Horizontal;
        return new Extent(canShrink ? 0 : length, length);
    }

    /// <summary>
    /// The children overlap instead of queueing, so the largest one counts, not the sum. Below a
    /// Mask they count for nothing, which is why RootOf can stop at one.
    /// </summary>
    private static Extent MeasureChildren(Node node, Axis axis)
    {
        Extent? content = null;
        var children = node.Children;
        if (node.GetComponent<Mask>() == null)
            for (int i = 0; i < children.Count; i++)
            {
                if (children[i] is not { Active: true, Rect: { } rect } || LayoutElement.LeavesOut(children[i])) continue;
                var wanted = rect.Wanted(axis);
                float margin = -rect.Overhang(axis);
                content = Larger(content, wanted with { Min = wanted.Min + margin, Preferred = wanted.Preferred + margin });
            }
        return content ?? default;
    }

    /// <summary>
    /// Null means no opinion. Each field is compared by itself: minimum 0 and preferred 80 with
    /// minimum 50 and preferred 60 give 50 and 80.
    /// </summary>
    private static Extent? Larger(Extent? one, Extent? other)
    {
        if (one is not { } a || other is not { } b) return one ?? other;
        return new Extent(Math.Max(a.Min, b.Min), Math.Max(a.Preferred, b.Preferred), Math.Max(a.Flexible, b.Flexible));
    }

    /// <summary>
    /// The node settles its own length before its groups divide it, and both come before the
    /// children, which may read their parent's size.
    /// </summary>
    private static void Arrange(Node node, Axis axis)
    {
        var components = node.Components;
        for (int i = 0; i < components.Count; i++)
            if (components[i] is SelfSizing { Enabled: true } own) own.SizeSelf(axis);
        for (int i = 0; i < components.Count; i++)
            if (components[i] is IArranger arranger && components[i].Enabled) arranger.Arrange(axis);

        var children = node.Children;
        for (int i = 0; i < children.Count; i++)
            if (children[i] is { Rect: not null, Active: true } child) Arrange(child, axis);
    }
}
