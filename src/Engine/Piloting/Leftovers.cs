namespace Klavern.Engine;

/// <summary>
/// What must be gone whenever the player can act again: a changed time scale, and every node that a layout tags as an
/// input lock or a cover.
/// </summary>
public static class Leftovers
{
    public const string LockTag = "InputLock", CoverTag = "Cover";

    /// <summary>The first thing that was left behind; null when all is tidy.</summary>
    public static string? Find()
    {
        if (Clock.TimeScale != 1) return FormattableString.Invariant($"the time scale is still {Clock.TimeScale}");
        if (FindTagged(LockTag) is { } inputLock) return $"the input lock '{inputLock.Name}' is still on";
        if (FindTagged(CoverTag) is { } cover) return $"the cover '{cover.Name}' is still there";
        return null;
    }

    private static Node? FindTagged(string tag) => World.FindAllWithTag(tag).Find(node =>
        node.GetComponent<Graphic>() is { Enabled: true } graphic && (graphic.TakesTouches || IsSeen(graphic)));

    internal static bool IsSeen(Graphic graphic)
    {
        float alpha = graphic.Color.A * graphic.Fade;
        for (Node? node = graphic.Node; node != null; node = node.Parent) alpha *= node.GetComponent<CanvasGroup>()?.Alpha ?? 1;
        return alpha > 0;
    }
}
