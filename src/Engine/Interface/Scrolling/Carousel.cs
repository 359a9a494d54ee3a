using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// A paged scroll view: shows pages one step apart and always comes to rest on one of them. Horizontal pages follow to the right, vertical ones
/// upwards. Pages are the content's children, in their order at the first layout and at each <see cref="LayOutAgain"/>; what is added later comes
/// last, and moving siblings only changes the drawing.
/// </summary>
public sealed class Carousel : PaintScope, IDragTarget, IWheelTarget
{
    /// <summary>A swipe carries on for this many seconds before it looks for the nearest page.</summary>
    private const float Momentum = 0.22f;

    /// <summary>Pages a second from which on a swipe counts as a flick.</summary>
    private const float SlowestFlick = 0.4f;

    private readonly List<Node> _pages = [];
    private Swipe _swipe;
    private int _settledPage = -1, _targetPage;
    private float _place, _from, _speed, _elapsed, _moveTime;
    private bool _isDragged, _isMoving, _hasStarted;

    public Axis Axis;

    /// <summary>Holds the pages; without one, the first child.</summary>
    public Node? Content;

    /// <summary>From page to page, as a fraction of the canvas width; 0 takes the carousel's own length.</summary>
    public float PageStep;

    public int StartPage;

    /// <summary>Whether fingers and wheel can turn the pages.</summary>
    public bool CanSwipe = true;

    /// <summary>A fast swipe passes several pages, as long as they are small; else each swipe turns one.</summary>
    public bool Fling = true;

    /// <summary>Small pages always fill it: those at the ends do not come to the middle, and as many as fit stand still.</summary>
    public bool StaysFull;

    /// <summary>Seconds it takes to the next page, and at most for a long way.</summary>
    public float ShortestSnap = 0.3f, LongestSnap = 0.5f;

    /// <summary>A finger or code begins to move the pages.</summary>
    public BkEvent OnChangeStart { get; set; } = new();

    /// <summary>Settled on another page than before.</summary>
    public BkEvent<int> OnPage { get; set; } = new();

    /// <summary>After every settling, also on the same page as before.</summary>
    public BkEvent<int> OnChangeEnd { get; set; } = new();

    /// <summary>Neighbours of the page in the middle are seen, and end where the panel does.</summary>
    private bool Overhangs => Axis == Axis.Horizontal && PageStep is > 0 and < 1 && Rect.Width > Canvas.Size.X - 1;

    public IReadOnlyList<Node> Pages
    {
        get
        {
            Synchronize();
            return _pages;
        }
    }

    public int PageCount => Pages.Count;

    /// <summary>The page it shows or moves to.</summary>
    public int CurrentPage => PageCount == 0 ? 0 : Math.Clamp(_targetPage, 0, _pages.Count - 1);

    public Node? CurrentPageNode => PageCount == 0 ? null : _pages[CurrentPage];

    public bool IsMoving => _isDragged || _isMoving;

    /// <summary>Canvas units from page to page.</summary>
    public float StepLength => PageStep > 0 ? PageStep * Canvas.Size.X : Math.Max(1, Rect.Size[(int)Axis]);

    public void RemovePages()
    {
        foreach (var page in Pages.ToArray()) page.Destroy();
        _pages.Clear();
        (_targetPage, _settledPage, _isMoving, _isDragged) = (0, -1, false, false);
        Show(0);
    }

    /// <summary>Raises the events of a swipe; on the page that is shown already it settles at once.</summary>
    public void GoToPage(int page, bool animated = true)
    {
        if (PageCount == 0) return;
        page = Math.Clamp(page, 0, _pages.Count - 1);
        bool isThere = !IsMoving && page == CurrentPage;
        if (_isMoving && page == CurrentPage && animated) return;
        if (!IsMoving) OnChangeStart.Raise();
        _isDragged = false;
        MoveTo(page);
        if (isThere || !animated || !Node.ActiveInHierarchy) Settle();
    }

    public void Next() => Turn(1);
    public void Previous() => Turn(-1);

    /// <summary>Reads order and places of the pages anew; the one that was shown stays.</summary>
    public void LayOutAgain()
    {
        var shown = CurrentPageNode;
        _pages.Clear();
        Synchronize();
        if (shown != null && _pages.IndexOf(shown) is >= 0 and var page) _targetPage = _settledPage = page;
        if (!IsMoving) Show(CurrentPage);
    }

    public DragAxes DragAxes =>
        !CanSwipe || PageCount < 2 ? DragAxes.None : Axis == Axis.Horizontal ? DragAxes.Horizontal : DragAxes.Vertical;

    public void OnBeginDrag(Pointer pointer)
    {
        if (!IsMoving) OnChangeStart.Raise();
        (_isDragged, _isMoving) = (true, false);
        _swipe.Begin();
    }

    public void OnDrag(Pointer pointer)
    {
        if (!_isDragged) return;
        float way = -pointer.Delta[(int)Axis] / StepLength;
        bool leaves = _place + way < 0 && way < 0 || _place + way > _pages.Count - 1 && way > 0;
        Show(_place + (leaves ? way * 0.35f : way));
        _swipe.Move(way);
    }

    public void OnEndDrag(Pointer pointer)
    {
        if (!_isDragged) return;
        _isDragged = false;
        float speed = _swipe.LetGo();
        int page = ArePagesLarge ? NeighbourAimedAt(speed) : (int)MathF.Round(_place + speed * Momentum);
        if (!Fling) page = Math.Clamp(page, _settledPage - 1, _settledPage + 1);
        MoveTo(Math.Clamp(page, 0, Math.Max(0, PageCount - 1)), speed);
    }

    public bool OnWheel(Vector2 notches)
    {
        if (DragAxes == DragAxes.None || Axis == Axis.Horizontal && notches.X == 0 && ScrollView.StandsInVerticalList(Node)) return false;
        if (_isMoving && ArePagesLarge) return true;
        float turned = Axis == Axis.Vertical ? notches.Y : notches.X != 0 ? notches.X : -notches.Y;
        Turn(Math.Sign(turned));
        return true;
    }

    protected internal override void Begin(Painter painter) { }

    protected internal override void End(Painter painter)
    {
        if (Overhangs) painter.ShadeEdge(Rect);
    }

    protected override void OnFirstFrame()
    {
        Synchronize();
        if (_hasStarted) return;
        _hasStarted = true;
        _targetPage = _settledPage = Math.Clamp(StartPage, 0, Math.Max(0, _pages.Count - 1));
        Show(_targetPage);
    }

    protected override void OnFrame()
    {
        Synchronize();
        if (_isDragged) _swipe.EndFrame();
        if (!_isMoving) return;
        _elapsed += (float)Math.Min(Clock.UnscaledDelta, 0.05);
        if (_elapsed >= _moveTime) Settle();
        else Glide();
    }

    /// <summary>Hidden or switched off in mid-move, it must not rest between two pages.</summary>
    protected override void OnDisabled()
    {
        if (!IsMoving || !IsAlive) return;
        if (_isDragged) _targetPage = Math.Clamp((int)MathF.Round(_place), 0, Math.Max(0, _pages.Count - 1));
        _isDragged = false;
        Settle();
    }

    internal void Turn(int pages)
    {
        int page = CurrentPage + pages;
        if (pages != 0 && page >= 0 && page < PageCount) GoToPage(page);
    }

    /// <summary>A flick turns to the next page however short it was; a slow drag has to pass the middle.</summary>
    private int NeighbourAimedAt(float speed) => speed switch
    {
        > SlowestFlick => (int)MathF.Ceiling(_place),
        < -SlowestFlick => (int)MathF.Floor(_place),
        _ => (int)MathF.Round(_place),
    };

    private bool ArePagesLarge => StepLength * 2 > Rect.Size[(int)Axis];

    private void MoveTo(int page, float speed = 0)
    {
        _hasStarted = true;
        (_targetPage, _from, _speed, _elapsed, _isMoving) = (page, _place, speed, 0, true);
        _moveTime = Math.Clamp(ShortestSnap * MathF.Sqrt(MathF.Abs(page - _place)) * 1.2f, ShortestSnap, Math.Max(ShortestSnap, LongestSnap));
    }

    /// <summary>Like a heavy door with a damper: takes up the finger's speed and comes to rest without a bounce.</summary>
    private void Glide()
    {
        float pull = 9 / _moveTime, way = _from - _targetPage;
        float speed = Math.Clamp(_speed, Math.Min(0, -pull * way), Math.Max(0, -pull * way));
        Show(_targetPage + (way + (speed + pull * way) * _elapsed) * MathF.Exp(-pull * _elapsed));
    }

    private void Settle()
    {
        _isMoving = false;
        Show(_targetPage);
        int page = _targetPage;
        bool isOther = _settledPage != page;
        _settledPage = page;
        if (isOther) OnPage.Raise(page);
        OnChangeEnd.Raise(page);
    }

    /// <summary>Moves the pages to a place between them: 1.5 is halfway from the second to the third.</summary>
    private void Show(float place)
    {
        _place = place;
        if (Holder?.Rect is { } holder) holder.AnchoredPosition = holder.AnchoredPosition.With(Axis, -InMiddle(place) * StepLength);
    }

    /// <summary>Where the middle is while a page is chosen, counted in pages.</summary>
    private float InMiddle(float place)
    {
        if (!StaysFull) return place;
        float last = _pages.Count - 1, aside = (Rect.Size[(int)Axis] / StepLength - 1) / 2;
        return last <= 2 * aside ? last / 2 : Math.Clamp(place, aside, last - aside);
    }

    /// <summary>Forgets pages that are gone and takes new children up at the end.</summary>
    private void Synchronize()
    {
        if (Holder is not { } holder || IsUpToDate(holder)) return;
        _pages.RemoveAll(page => !page.IsAlive || page.Parent != holder);
        foreach (var child in holder.Children)
            if (!_pages.Contains(child)) _pages.Add(child);
        for (int i = 0; i < _pages.Count; i++) Place(_pages[i], i);

        if (_pages.Count == 0 || IsMoving) return;
        _targetPage = _settledPage = Math.Clamp(_settledPage, 0, _pages.Count - 1);
        Show(_targetPage);
    }

    private bool IsUpToDate(Node holder)
    {
        if (_pages.Count != holder.Children.Count) return false;
        foreach (var page in _pages)
            if (!page.IsAlive || page.Parent != holder) return false;
        return true;
    }

    private void Place(Node page, int index)
    {
        if (page.Rect is not { } rect) return;
        float toPivot = 0;
        if (!rect.IsStretched(Axis))
        {
            (rect.AnchorMin, rect.AnchorMax) = (rect.AnchorMin.With(Axis, 0.5f), rect.AnchorMax.With(Axis, 0.5f));
            toPivot = (rect.Pivot[(int)Axis] - 0.5f) * rect.Size[(int)Axis];
        }
        rect.AnchoredPosition = rect.AnchoredPosition.With(Axis, index * StepLength + toPivot);
    }

    private Node? Holder => Content is { IsAlive: true } ? Content : Node.Children.Count > 0 ? Node.Children[0] : null;
}
