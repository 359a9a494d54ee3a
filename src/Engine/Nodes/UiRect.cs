using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// The rectangle of an interface node in canvas units, y up. Anchors are fractions of the parent's
/// rectangle; the offsets are what the corners keep from them. Reading a size or a corner first runs a
/// layout that is still pending, so it is always the size on screen.
/// </summary>
public sealed class UiRect(Node node)
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);
    private Vector2 _anchorMin = Middle, _anchorMax = Middle, _pivot = Middle, _anchored, _sizeDelta = new(100, 100);
    private Vector2 _size;
    private bool _sizeIsStale = true, _hasOwnWidth, _hasOwnHeight;

    public Node Node { get; } = node;

    public Vector2 AnchorMin { get => _anchorMin; set => Resize(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Resize(ref _anchorMax, value); }
    public Vector2 Pivot { get => _pivot; set => Move(ref _pivot, value); }

    /// <summary>Where the pivot stands, seen from the same point between the anchors.</summary>
    public Vector2 AnchoredPosition
    {
        get { LayoutPass.RunPending(); return _anchored; }
        set => Move(ref _anchored, value);
    }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta
    {
        get { LayoutPass.RunPending(); return _sizeDelta; }
        set
        {
            if (!IsStretched(Axis.Horizontal)) KeepOwn(Axis.Horizontal, value.X);
            if (!IsStretched(Axis.Vertical)) KeepOwn(Axis.Vertical, value.Y);
            Resize(ref _sizeDelta, value);
        }
    }

    public Vector2 OffsetMin
    {
        get => AnchoredPosition - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    public Vector2 OffsetMax
    {
        get => AnchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set
        {
            var change = value - OffsetMax;
            SizeDelta += change;
            AnchoredPosition += change * _pivot;
        }
    }

    /// <summary>The whole size. Setting it keeps the anchors.</summary>
    public Vector2 Size
    {
        get
        {
            LayoutPass.RunPending();
            return CurrentSize;
        }
        set
        {
            KeepOwn(Axis.Horizontal, value.X);
            KeepOwn(Axis.Vertical, value.Y);
            Resize(ref _sizeDelta, value - ParentSize * (_anchorMax - _anchorMin));
        }
    }

    /// <summary>Setting one length leaves the other one to the content, where a group asks for it.</summary>
    public float Width { get => Size.X; set => SetOwnLength(Axis.Horizontal, value); }
    public float Height { get => Size.Y; set => SetOwnLength(Axis.Vertical, value); }

    /// <summary>The lower left corner, seen from the pivot.</summary>
    public Vector2 LocalMin => -_pivot * Size;
    public Vector2 LocalMax => LocalMin + CurrentSize;

    public Vector2 WorldCenter => ToWorld((LocalMin + LocalMax) / 2);

    public Vector2 ToWorld(Vector2 local)
    {
        var world = Node.ToWorld(new Vector3(local, 0));
        return new Vector2(world.X, world.Y);
    }

    /// <summary>Seen from the pivot. A rectangle shrunk to nothing has no such point.</summary>
    public Vector2? ToLocal(Vector2 world)
    {
        var matrix = Node.WorldMatrix;
        float determinant = matrix.M11 * matrix.M22 - matrix.M12 * matrix.M21;
        if (MathF.Abs(determinant) < 1e-9f) return null;
        float x = world.X - matrix.M41, y = world.Y - matrix.M42;
        return new Vector2((x * matrix.M22 - y * matrix.M21) / determinant, (y * matrix.M11 - x * matrix.M12) / determinant);
    }

    public bool Contains(Vector2 worldPoint)
    {
        if (ToLocal(worldPoint) is not { } point) return false;
        var (min, max) = (LocalMin, LocalMax);
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y;
    }

    /// <summary>
    /// Asks for a layout of everything that this rectangle's size or content can reach: before the next
    /// drawing, or as soon as someone reads a size.
    /// </summary>
    public void RequestLayout() => LayoutPass.Request(this);

    internal bool AwaitsLayout { get; set; }

    /// <summary>The size given by code or by the layout file, whatever a row or column made of it.</summary>
    internal Vector2 OwnSize { get; private set; } = new(100, 100);

    /// <summary>For layout files: the anchors with the pivot between them, without a word about the size.</summary>
    internal void Hang(Vector2 anchorMin, Vector2 anchorMax)
    {
        (_anchorMin, _anchorMax, _pivot, _anchored) = (anchorMin, anchorMax, (anchorMin + anchorMax) / 2, Vector2.Zero);
        var size = new Vector2(IsStretched(Axis.Horizontal) ? 0 : OwnSize.X, IsStretched(Axis.Vertical) ? 0 : OwnSize.Y);
        Resize(ref _sizeDelta, size);
        Node.InvalidateWorld();
    }

    /// <summary>For layout files: one length of <see cref="SizeDelta"/>; the other one stays the content's.</summary>
    internal void SetDelta(Axis axis, float length)
    {
        Resize(ref _sizeDelta, _sizeDelta.With(axis, length));
        if (!IsStretched(axis)) KeepOwn(axis, length);
    }

    internal void Inset(Vector2 shift, Vector2 growth)
    {
        Move(ref _anchored, _anchored + shift);
        Resize(ref _sizeDelta, _sizeDelta + growth);
    }

    internal bool HasOwn(Axis axis) => axis == Axis.Horizontal ? _hasOwnWidth : _hasOwnHeight;

    internal bool IsStretched(Axis axis) => _anchorMin[(int)axis] != _anchorMax[(int)axis];

    /// <summary>How much longer than its anchors' room the rectangle is, as long as that room is not a point.</summary>
    internal float Overhang(Axis axis) => IsStretched(axis) ? _sizeDelta[(int)axis] : 0;

    /// <summary>What the running layout pass found that this rectangle wants, horizontally and vertically.</summary>
    internal Extent WantedWidth, WantedHeight;

    internal Extent Wanted(Axis axis) => axis == Axis.Horizontal ? WantedWidth : WantedHeight;

    /// <summary>The size without running a pending layout.</summary>
    internal Vector2 CurrentSize
    {
        get
        {
            if (!_sizeIsStale) return _size;
            _size = ParentSize * (_anchorMax - _anchorMin) + _sizeDelta;
            _sizeIsStale = false;
            return _size;
        }
    }

    /// <summary>For layout groups: the lower edge seen from the parent's lower left corner, and the length, on one axis.</summary>
    internal void Place(Axis axis, float start, float length)
    {
        int i = (int)axis;
        _anchorMin[i] = _anchorMax[i] = 0;
        _anchored[i] = start + length * _pivot[i];
        _sizeDelta[i] = length;
        InvalidateSize();
        Node.InvalidateWorld();
    }

    /// <summary>For what sizes itself during a layout pass; keeps anchors and position.</summary>
    internal void SetLength(Axis axis, float length)
    {
        int i = (int)axis;
        _sizeDelta[i] = length - ParentSize[i] * (_anchorMax[i] - _anchorMin[i]);
        InvalidateSize();
        Node.InvalidateWorld();
    }

    internal void InvalidateSize()
    {
        if (_sizeIsStale) return;
        _sizeIsStale = true;
        foreach (var child in Node.Children) child.Rect?.InvalidateSize();
    }

    /// <summary>The pivot seen from the parent's pivot: the node's local position.</summary>
    internal Vector2 PivotInParent
    {
        get => AnchorPoint + _anchored;
        set => Move(ref _anchored, value - AnchorPoint);
    }

    private Vector2 AnchorPoint
    {
        get
        {
            LayoutPass.RunPending();
            if (Node.Parent?.Rect is not { } parent) return Vector2.Zero;
            return parent.CurrentSize * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent._pivot);
        }
    }

    private Vector2 ParentSize => Node.Parent?.Rect?.CurrentSize ?? Vector2.Zero;

    private void SetOwnLength(Axis axis, float length)
    {
        KeepOwn(axis, length);
        var delta = SizeDelta;
        float room = ParentSize[(int)axis] * (_anchorMax[(int)axis] - _anchorMin[(int)axis]);
        Resize(ref _sizeDelta, delta.With(axis, length - room));
    }

    private void KeepOwn(Axis axis, float length)
    {
        OwnSize = OwnSize.With(axis, length);
        if (axis == Axis.Horizontal) _hasOwnWidth = true;
        else _hasOwnHeight = true;
    }

    private void Move(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Node.InvalidateWorld();
    }

    private void Resize(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        InvalidateSize();
        Node.InvalidateWorld();
        RequestLayout();
    }
}
