using Raylib_cs;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// The texture atlas of pictures drawn by Skia at the size they have on screen. Pages are added on demand; beyond a few, the one that was not shown
/// for longest is emptied, and its pictures are drawn anew when they are asked for again.
/// </summary>
internal static class Atlas
{
    private const int FewestPages = 2, MostPages = 6, WindowsKept = 10, FramesBetweenShrinks = 600;

    /// <summary>
    /// Clear pixels around each picture. Drawn between whole pixels, its edges take them in: without them a line of whatever stands, or once stood, beside it.
    /// </summary>
    private const int Margin = 1;

    private static readonly List<AtlasPage> Pages = [];
    private static SKSurface? _sheet;
    private static Picture? _white;
    private static long _nextShrink;

    /// <summary>How many pages the atlas may have: room for ten windows full of pictures.</summary>
    private static int PagesKept =>
        Math.Clamp((int)MathF.Ceiling(Canvas.Pixels.X * Canvas.Pixels.Y * WindowsKept / (AtlasPage.Size * AtlasPage.Size)), FewestPages, MostPages);

    /// <summary>A white point, for plain areas of colour.</summary>
    public static Picture White => _white is { IsAlive: true } ? _white : _white = Draw(4, 4, static canvas => canvas.Clear(SKColors.White)).Inner(1);

    /// <summary>Draws a picture of that many pixels; the canvas starts clear with its origin at the top left.</summary>
    public static Picture Draw(int width, int height, Action<SKCanvas> draw)
    {
        width = Math.Clamp(width, 1, AtlasPage.Size - 2 * Margin);
        height = Math.Clamp(height, 1, AtlasPage.Size - 2 * Margin);
        var (fullWidth, fullHeight) = (width + 2 * Margin, height + 2 * Margin);
        var sheet = SheetFor(fullWidth, fullHeight);
        var canvas = sheet.Canvas;
        int state = canvas.Save();
        canvas.ClipRect(new SKRect(0, 0, fullWidth, fullHeight));
        canvas.Clear(SKColors.Transparent);
        canvas.Translate(Margin, Margin);
        canvas.ClipRect(new SKRect(0, 0, width, height));
        draw(canvas);
        canvas.RestoreToCount(state);

        using var drawn = sheet.PeekPixels();
        using var part = new SKBitmap(new SKImageInfo(fullWidth, fullHeight, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var pixels = part.PeekPixels();
        drawn.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);

        var (page, x, y) = Reserve(fullWidth, fullHeight);
        page.LastUse = Clock.FrameCount;
        page.Upload(pixels, x, y);
        return new Picture(page, x + Margin, y + Margin, width, height);
    }

    /// <summary>
    /// Frees the oldest page when there is one too many, as happens when all are full and in sight. Seldom, in case the view does need them all.
    /// </summary>
    public static void Shrink()
    {
        if (Pages.Count <= PagesKept || Clock.FrameCount < _nextShrink) return;
        _nextShrink = Clock.FrameCount + FramesBetweenShrinks;
        Rlgl.DrawRenderBatchActive();
        Pages[0].Free();
        Pages.RemoveAt(0);
    }

    public static void Free()
    {
        foreach (var page in Pages) page.Free();
        Pages.Clear();
        _sheet?.Dispose();
        _sheet = null;
    }

    private static (AtlasPage Page, int X, int Y) Reserve(int width, int height)
    {
        foreach (var page in Pages)
            if (page.Reserve(width, height) is { } place) return (page, place.X, place.Y);

        var free = Pages.Count < PagesKept ? null : Pages.Where(page => page.LastUse < Clock.FrameCount).MinBy(page => page.LastUse);
        if (free == null) Pages.Add(free = new AtlasPage());
        else
        {
            Rlgl.DrawRenderBatchActive();
            free.Clear();
        }
        var first = free.Reserve(width, height)!.Value;
        return (free, first.X, first.Y);
    }

    private static SKSurface SheetFor(int width, int height)
    {
        if (_sheet != null && _sheet.Canvas.DeviceClipBounds.Width >= width && _sheet.Canvas.DeviceClipBounds.Height >= height) return _sheet;
        var size = _sheet?.Canvas.DeviceClipBounds.Size ?? new SKSizeI(512, 256);
        _sheet?.Dispose();
        return _sheet = SKSurface.Create(new SKImageInfo(Math.Max(width, size.Width), Math.Max(height, size.Height), SKColorType.Rgba8888, SKAlphaType.Premul));
    }
}
