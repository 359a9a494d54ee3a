namespace Klavern.Engine;

/// <summary>A carousel's page indicator: one child for each page, a toggle or a panel.</summary>
public sealed class PageDots : Component
{
    private readonly List<Node> _dots = [];
    private int _shown = -1;

    /// <summary>Without one, the carousel that is nearest in the tree.</summary>
    public Carousel? Carousel;

    /// <summary>Of more pages only those around the current one show.</summary>
    public int MostDots = 15;

    /// <summary>Call it after dots were added or removed.</summary>
    public void Rebuild()
    {
        foreach (var dot in _dots)
            if (dot.IsAlive) dot.SetActive(true);
        _dots.Clear();
        foreach (var child in Node.Children)
            if (child.Active) _dots.Add(child);
        _shown = -1;
        Follow();
    }

    protected override void OnFirstFrame() => Rebuild();

    protected override void OnFrame() => Follow();

    private void Follow()
    {
        Carousel ??= FindNearest();
        int page = Carousel is { IsAlive: true } ? Carousel.CurrentPage : 0;
        if (page == _shown) return;
        _shown = page;
        int first = Math.Clamp(page - MostDots / 2, 0, Math.Max(0, _dots.Count - MostDots));
        for (int i = 0; i < _dots.Count; i++)
        {
            _dots[i].SetActive(i >= first && i < first + MostDots);
            Mark(_dots[i], isCurrent: i == page);
        }
    }

    private Carousel? FindNearest()
    {
        for (var above = Node.Parent; above != null; above = above.Parent)
            if (above.GetComponentInChildren<Carousel>() is { } carousel) return carousel;
        return null;
    }

    private static void Mark(Node dot, bool isCurrent)
    {
        if (dot.GetComponent<Toggle>() is { } toggle) toggle.IsOn = isCurrent;
        if (dot.GetComponent<Panel>() is not { } panel) return;
        panel.State = isCurrent ? "selected" : "rest";
        if (panel.Style == "dot") dot.Rect!.Width = Theme.Current.Number(isCurrent ? "control.dot.current-width" : "control.dot.size");
    }
}
