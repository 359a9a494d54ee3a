using Raylib_cs;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>The game's icon in the taskbar: a picture on a dark tile, which can be made out on any ground.</summary>
internal static class WindowIcon
{
    private const int Side = 128;
    private const float Corner = 0.22f, Margin = 0.12f;

    public static unsafe void Show(Icon picture)
    {
        if (OperatingSystem.IsMacOS()) return; // windows have none there
        using var surface = SKSurface.Create(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var tile = new SKPaint { IsAntialias = true, Color = Theme.Current.Color("ink").ToSkia() };
        surface.Canvas.DrawRoundRect(new SKRect(0, 0, Side, Side), Side * Corner, Side * Corner, tile);
        picture.Draw(surface.Canvas, new SKRect(Side * Margin, Side * Margin, Side * (1 - Margin), Side * (1 - Margin)));

        var pixels = new Color32[Side * Side];
        fixed (Color32* data = pixels)
        {
            surface.ReadPixels(new SKImageInfo(Side, Side, SKColorType.Rgba8888, SKAlphaType.Unpremul), (nint)data, Side * sizeof(Color32), 0, 0);
            Raylib.SetWindowIcon(new Raylib_cs.Image { Data = data, Width = Side, Height = Side, Mipmaps = 1, Format = PixelFormat.UncompressedR8G8B8A8 });
        }
    }
}
