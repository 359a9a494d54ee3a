using Klavern.Engine;

namespace Klavern;

/// <summary>A vertical carousel of the training screen. Its first page is the lowest; an arrow bobs wherever more pages follow.</summary>
public abstract class ChoiceWheel : Component
{
    private const float TurningAlpha = 0.15f, Bob = 15;
    private const double BobSeconds = 1;

    public Carousel ScrollSnap = null!;
    public Node Container = null!;
    public Image TopArrow = null!;
    public Image BottomArrow = null!;

    private int _lastPage;

    /// <summary>Called when the wheel has come to rest on another page than before.</summary>
    protected abstract void OnTurned();

    /// <summary>Shows a page at once, without a call of <see cref="OnTurned"/>.</summary>
    protected void StartOn(int page)
    {
        ScrollSnap.GoToPage(page, animated: false);
        _lastPage = ScrollSnap.CurrentPage;
        ShowArrows(_lastPage);
        ScrollSnap.OnChangeStart += OnChangeStart;
        ScrollSnap.OnChangeEnd += OnChangeEnd;
        TopArrow.Node.MoveYTo(TopArrow.Node.LocalPosition.Y + Bob, BobSeconds).Loop(kind: LoopKind.BackAndForth);
        BottomArrow.Node.MoveYTo(BottomArrow.Node.LocalPosition.Y - Bob, BobSeconds).Loop(kind: LoopKind.BackAndForth);
    }

    private void OnChangeStart()
    {
        foreach (var arrow in (Image[])[TopArrow, BottomArrow])
            if (arrow.Color.A != 0) BkUtils.SetAlpha(arrow, TurningAlpha);
    }

    private void OnChangeEnd(int page)
    {
        ShowArrows(page);
        if (page == _lastPage) return;
        _lastPage = page;
        OnTurned();
    }

    private void ShowArrows(int page)
    {
        BkUtils.SetAlpha(TopArrow, page < ScrollSnap.PageCount - 1 ? 1 : 0);
        BkUtils.SetAlpha(BottomArrow, page > 0 ? 1 : 0);
    }
}
