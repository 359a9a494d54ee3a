using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// The area the interface is laid out in. It keeps its shape and is scaled uniformly into the window's safe area: in the middle, or as a panel at the
/// right edge of a window that is wide enough for a world beside it.
/// Interface world space has its origin in the canvas centre, y up, one unit = one canvas unit.
/// </summary>
public static class Canvas
{
    public static readonly Vector2 Size = new(640, 1136);

    private const float GlideSeconds = 0.25f;

    /// <summary>How many canvas widths a window must have to show a world beside the panel.</summary>
    private const float PanelShape = 2;

    private static bool _drawAgain;
    private static float _way;

    /// <summary>Pixels of the drawn picture for each canvas unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>In canvas units: more than the canvas's own width in a wide window.</summary>
    public static float WindowWidth => Pixels.X / Scale;

    /// <summary>
    /// Where the canvas stands: from 0, the middle of the window, to 1, a panel at its right edge. While the window's owner pulls at it, the canvas
    /// glides from one place to the other.
    /// </summary>
    public static float PanelShare => _way * _way * (3 - 2 * _way);

    /// <summary>How far the panel has left, from 0 to 1, for a view that is all picture: a photo, a film.</summary>
    public static float PanelAway
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Move();
        }
    }

    /// <summary>
    /// The free room: what of the window the panel leaves to the world, in interface world space. In a window without a panel it is the canvas itself.
    /// </summary>
    public static (float Left, float Right) FreeRoom
    {
        get
        {
            var (half, window) = (Size.X / 2, WindowWidth / 2);
            return (float.Lerp(-half, -window - Shift, PanelShare), float.Lerp(half, float.Lerp(-half, window - Shift, PanelAway), PanelShare));
        }
    }

    /// <summary>Middle and width of the free room from the middle of the window's picture, in halves of its height.</summary>
    internal static (float Middle, float Width) FreeRoomInPicture
    {
        get
        {
            var (left, right) = FreeRoom;
            return (((left + right) / 2 + Shift) / (Size.Y / 2), (right - left) / (Size.Y / 2));
        }
    }

    /// <summary>How far the canvas stands right of the window's middle.</summary>
    internal static float Shift => PanelShare * (WindowWidth - Size.X) / 2;

    /// <summary>
    /// The safe area: canvas units that stay free at the window's top and bottom, where a notch or a bar of the desktop lies.
    /// The canvas moves or shrinks to leave them, so that no layout meets another shape.
    /// </summary>
    public static (float Top, float Bottom) SafeInsets
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Place();
        }
    }

    /// <summary>The canvas centre in pixels of the drawn picture, from its top left.</summary>
    internal static Vector2 Center { get; private set; } = Size / 2;

    /// <summary>The whole drawn picture in pixels.</summary>
    public static Vector2 Pixels { get; private set; } = Size;

    /// <summary>On dense screens the mouse counts in other units than the picture.</summary>
    internal static float PixelsPerPointerUnit { get; private set; } = 1;

    /// <summary>The upper left corner and the size of the canvas in whole pixels.</summary>
    internal static (int X, int Y, int Width, int Height) PixelArea
    {
        get
        {
            var middle = MiddleArea;
            return _way >= 1 ? middle with { X = (int)Pixels.X - middle.Width } : middle with { X = middle.X + (int)(Shift * Scale) };
        }
    }

    /// <summary>Where the canvas would lie in the middle of the window: its upper left corner and its size in whole pixels.</summary>
    internal static (int X, int Y, int Width, int Height) MiddleArea
    {
        get
        {
            var size = Size * Scale;
            int width = Math.Min((int)MathF.Round(size.X), (int)Pixels.X), height = Math.Min((int)MathF.Round(size.Y), (int)Pixels.Y);
            return (((int)Pixels.X - width) / 2, ((int)Pixels.Y - height) / 2 + Drop, width, height);
        }
    }

    /// <summary>Whole pixels by which the middle of the safe area lies below that of the window.</summary>
    private static int Drop => (int)((SafeInsets.Top - SafeInsets.Bottom) / 2 * Scale);

    /// <summary>Raised when the canvas has another size on screen, so that pictures of text and icons no longer fit.</summary>
    public static event Action? Resized;

    /// <summary>Raised when the canvas stands elsewhere in the window, or the window around it has another size.</summary>
    public static event Action? Moved;

    /// <summary>True when something visible changed since the last drawing.</summary>
    public static bool IsStale { get; private set; } = true;

    /// <summary>Every visible change calls this; a canvas on which nothing changed is not drawn again.</summary>
    public static void Invalidate() => IsStale = true;

    /// <summary>Asked for while drawing: the frame after this one is drawn as well.</summary>
    internal static void InvalidateNext() => _drawAgain = true;

    internal static void MarkDrawn()
    {
        IsStale = _drawAgain;
        _drawAgain = false;
    }

    /// <summary>From the pointer's position in the window to interface world space.</summary>
    public static Vector2 FromPointer(Vector2 position)
    {
        var pixels = position * PixelsPerPointerUnit - Center;
        return new Vector2(pixels.X, -pixels.Y) / Scale;
    }

    internal static void Fit(Vector2 pixels, float pixelsPerPointerUnit)
    {
        PixelsPerPointerUnit = pixelsPerPointerUnit;
        if (pixels == Pixels || pixels.X < 1 || pixels.Y < 1) return;
        Pixels = pixels;
        Place();
    }

    /// <summary>Brings the canvas nearer to the place that suits the window; at once when no time is given.</summary>
    internal static void Glide(double? seconds = null)
    {
        float goal = WindowWidth >= Size.X * PanelShape ? 1 : 0;
        if (_way == goal) return;
        float step = seconds is { } time ? (float)time / GlideSeconds : 1;
        _way = Math.Clamp(_way + (goal > _way ? step : -step), 0, 1);
        Move();
    }

    private static void Place()
    {
        Scale = Math.Min(Pixels.X / Size.X, Pixels.Y / (SafeInsets.Top + Size.Y + SafeInsets.Bottom));
        Move();
        Resized?.Invoke();
    }

    private static void Move()
    {
        Center = Pixels / 2 + new Vector2(Shift * Scale, Drop);
        Invalidate();
        Moved?.Invoke();
    }
}
