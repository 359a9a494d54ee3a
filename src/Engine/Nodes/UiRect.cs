using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// The rectangle of an interface node in canvas units, y up. Anchors are fractions of the parent's
/// rectangle; the offsets are what the corners keep from them.
/// </summary>
public sealed class UiRect(Node node)
{
    private static readonly Vector2 Middle = new(0.5f, 0.5f);
    private Vector2 _anchorMin = Middle, _anchorMax = Middle, _pivot = Middle, _anchored, _sizeDelta = new(100, 100);

    public Node Node { get; } = node;

    public Vector2 AnchorMin { get => _anchorMin; set => Set(ref _anchorMin, value); }
    public Vector2 AnchorMax { get => _anchorMax; set => Set(ref _anchorMax, value); }
    public Vector2 Pivot { get => _pivot; set => Set(ref _pivot, value); }

    /// <summary>Where the pivot stands, seen from the same point between the anchors.</summary>
    public Vector2 AnchoredPosition { get => _anchored; set => Set(ref _anchored, value); }

    /// <summary>How much larger the rectangle is than the room between its anchors.</summary>
    public Vector2 SizeDelta { get => _sizeDelta; set => Set(ref _sizeDelta, value); }

    public Vector2 OffsetMin
    {
        get => _anchored - _sizeDelta * _pivot;
        set
        {
            var change = value - OffsetMin;
            SizeDelta -= change;
            AnchoredPosition += change * (Vector2.One - _pivot);
        }
    }

    public Vector2 OffsetMax
    {
        get => _anchored + _sizeDelta * (Vector2.One - _pivot);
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
        get => ParentSize * (_anchorMax - _anchorMin) + _sizeDelta;
        set => SizeDelta = value - ParentSize * (_anchorMax - _anchorMin);
    }

    public float Width { get => Size.X; set => Size = new Vector2(value, Size.Y); }
    public float Height { get => Size.Y; set => Size = new Vector2(Size.X, value); }

    /// <summary>The lower left corner, seen from the pivot.</summary>
    public Vector2 LocalMin => -_pivot * Size;
    public Vector2 LocalMax => LocalMin + Size;

    /// <summary>Bottom left, top left, top right, bottom right, seen from the pivot.</summary>
    public Vector2[] LocalCorners
    {
        get
        {
            var (min, max) = (LocalMin, LocalMax);
            return [min, new Vector2(min.X, max.Y), max, new Vector2(max.X, min.Y)];
        }
    }

    public Vector2 WorldCenter
    {
        get
        {
            var center = Node.ToWorld(new Vector3((LocalMin + LocalMax) / 2, 0));
            return new Vector2(center.X, center.Y);
        }
    }

    public bool Contains(Vector2 worldPoint)
    {
        var point = Node.ToLocal(new Vector3(worldPoint, 0));
        var (min, max) = (LocalMin, LocalMax);
        return point.X >= min.X && point.X <= max.X && point.Y >= min.Y && point.Y <= max.Y;
    }

    /// <summary>Set when something below or around this rectangle has to be laid out again before the next drawing.</summary>
    public bool NeedsLayout { get; internal set; }

    public void RequestLayout()
    {
        NeedsLayout = true;
        LayoutRequested = true;
    }

    /// <summary>True while any rectangle waits for a layout pass.</summary>
    internal static bool LayoutRequested { get; set; }

    /// <summary>The pivot seen from the parent's pivot: the node's local position.</summary>
    internal Vector2 PivotInParent
    {
        get => AnchorPoint + _anchored;
        set => Set(ref _anchored, value - AnchorPoint);
    }

    private Vector2 AnchorPoint
    {
        get
        {
            if (Node.Parent?.Rect is not { } parent) return Vector2.Zero;
            return parent.LocalMin + parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot);
        }
    }

    private Vector2 ParentSize => Node.Parent?.Rect?.Size ?? Vector2.Zero;

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field == value) return;
        field = value;
        Node.InvalidateWorld();
        RequestLayout();
    }
}
