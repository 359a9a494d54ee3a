using Raylib_cs;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// The game's icon in the taskbar: a picture on a dark tile, which can be made out on any ground. The Windows program has the same in game.ico.
/// </summary>
internal static class WindowIcon
{
    private const float Corner = 0.2f, Margin = 0.1f;

    /// <summary>So few pixels need all of the tile.</summary>
    private const int Small = 32;

    /// <summary>The system takes the one that fits: a large one made small by it is a blot.</summary>
    private static readonly int[] Sides = [16, 24, 32, 48, 64, 128];

    public static unsafe void Show(Icon picture)
    {
        if (OperatingSystem.IsMacOS()) return; // windows have none there
        var tiles = Array.ConvertAll(Sides, side => Draw(picture, side));
        var images = Array.ConvertAll(tiles, tile => new Raylib_cs.Image
        {
            Data = (void*)tile.GetPixels(), Width = tile.Width, Height = tile.Height, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8,
        });
        fixed (Raylib_cs.Image* first = images) Raylib.SetWindowIcons(first, images.Length);
        foreach (var tile in tiles) tile.Dispose();
    }

    private static SKBitmap Draw(Icon picture, int side)
    {
        using var surface = SKSurface.Create(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var ink = new SKPaint { IsAntialias = true, Color = Theme.Current.Color("ink").ToSkia() };
        surface.Canvas.DrawRoundRect(new SKRect(0, 0, side, side), side * Corner, side * Corner, ink);
        float margin = side > Small ? side * Margin : 1;
        picture.Draw(surface.Canvas, new SKRect(margin, margin, side - margin, side - margin));

        var tile = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        surface.ReadPixels(tile.Info, tile.GetPixels(), tile.RowBytes, 0, 0);
        return tile;
    }
}
