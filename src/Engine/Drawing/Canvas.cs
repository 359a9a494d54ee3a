using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// The area the interface is laid out in. It keeps its shape, is scaled uniformly into the window's safe area and centred there.
/// Interface world space has its origin in the canvas centre, y up, one unit = one canvas unit.
/// </summary>
public static class Canvas
{
    public static readonly Vector2 Size = new(640, 1136);

    private static bool _drawAgain;

    /// <summary>Pixels of the drawn picture for each canvas unit.</summary>
    public static float Scale { get; private set; } = 1;

    /// <summary>In canvas units: more than the canvas's own width in a wide window.</summary>
    public static float WindowWidth => Pixels.X / Scale;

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
            var size = Size * Scale;
            int width = Math.Min((int)MathF.Round(size.X), (int)Pixels.X), height = Math.Min((int)MathF.Round(size.Y), (int)Pixels.Y);
            return (((int)Pixels.X - width) / 2, ((int)Pixels.Y - height) / 2 + Drop, width, height);
        }
    }

    /// <summary>Whole pixels by which the middle of the safe area lies below that of the window.</summary>
    private static int Drop => (int)((SafeInsets.Top - SafeInsets.Bottom) / 2 * Scale);

    /// <summary>Raised when the canvas has another size on screen, so that pictures of text and icons no longer fit.</summary>
    public static event Action? Resized;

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

    private static void Place()
    {
        Scale = Math.Min(Pixels.X / Size.X, Pixels.Y / (SafeInsets.Top + Size.Y + SafeInsets.Bottom));
        Center = Pixels / 2 + new Vector2(0, Drop);
        Invalidate();
        Resized?.Invoke();
    }
}
