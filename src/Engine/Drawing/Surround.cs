/*
 * Fills the window beside the canvas with a picture painted once by Skia and kept as a texture.
 * Draw compares the window size and canvas area with those of the last painting, and has
 * MakePicture paint anew only when either differs. It then draws just the strips outside the
 * canvas. Free drops the texture and forgets the size, so a later Draw builds it again.
 */
using System.Numerics;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>
/// The letterbox: what lies beside a canvas in the middle of a window of another shape: a darker ground that carries on the lines behind the
/// screens, and the shadow of the canvas on it.
/// </summary>
internal sealed class Surround
{
    private const int LongestSide = 1024;
    private const float ShadowWidth = 28;
    private Texture? _texture;
    private Picture? _picture;
    private Vector2 _size;
    private SKRect _canvasArea;

    public void Draw(Painter painter, float alpha)
    {
        if (alpha <= 0) return;
        var (x, y, width, height) = Canvas.MiddleArea;
        var (right, bottom) = (Canvas.Pixels.X - x - width, Canvas.Pixels.Y - y - height);
        if (x <= 0 && y <= 0 && right <= 0 && bottom <= 0) return;

        var area = new SKRect(x, y, x + width, y + height);
        if (_size != Canvas.Pixels || _canvasArea != area) MakePicture(area);
        // Here the middle is drawn too, so the whole window gets the picture in one piece.
        if (Canvas.PanelShare > 0)
        {
            Strip(Vector2.Zero, Canvas.Pixels); // the canvas has left the middle
            return;
        }
        // The side strips take the full height, those above and below only the canvas's width: no
        // overlap, so a half-transparent alpha is blended once everywhere.
        Strip(Vector2.Zero, new Vector2(x, Canvas.Pixels.Y));
        Strip(new Vector2(x + width, 0), Canvas.Pixels);
        Strip(new Vector2(x, 0), new Vector2(x + width, y));
        Strip(new Vector2(x, y + height), new Vector2(x + width, Canvas.Pixels.Y));

        void Strip(Vector2 min, Vector2 max)
        {
            if (max.X > min.X && max.Y > min.Y) painter.DrawWindowPart(_picture!, min, max, alpha);
        }
    }

    public void Free()
    {
        _texture?.Discard();
        _size = Vector2.Zero;
    }

    private unsafe void MakePicture(SKRect canvasArea)
    {
        // Must come before the new size is stored: it zeroes _size, by which the scaling below
        // divides.
        Free();
        (_size, _canvasArea) = (Canvas.Pixels, canvasArea);
        // Large windows are painted smaller: 2560 x 1440 gives 0.4, hence 1024 x 576 pixels. Small
        // ones are never enlarged.
        float scale = Math.Min(1, LongestSide / Math.Max(_size.X, _size.Y));
        var info = new SKImageInfo((int)MathF.Ceiling(_size.X * scale), (int)MathF.Ceiling(_size.Y * scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        var pixels = new Color32[info.Width * info.Height];
        fixed (Color32* target = pixels)
        {
            using var surface = SKSurface.Create(info, (nint)target, info.RowBytes);
            // Lets Paint work in window pixels; the ratio is taken per axis because the sides were
            // rounded up.
            surface.Canvas.Scale(info.Width / _size.X, info.Height / _size.Y);
            Paint(surface.Canvas, canvasArea);
        }
        _texture = new Texture(info.Width, info.Height, pixels);
        _picture = new Picture(_texture);
    }

    private void Paint(SKCanvas canvas, SKRect canvasArea)
    {
        var surface = Theme.Current.Surface("surround");
        var whole = SKRect.Create(_size.X, _size.Y);
        using var ground = SKShader.CreateLinearGradient(new SKPoint(0, 0), new SKPoint(0, _size.Y),
            [surface.Fill[0].ToSkia(), surface.Fill[^1].ToSkia()], null, SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = ground, IsDither = true };
        canvas.DrawRect(whole, paint);
        DrawLines(canvas, canvasArea, surface.Text);

        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, ShadowWidth * Canvas.Scale / 2);
        using var shade = new SKPaint { Color = SKColors.Black.WithAlpha(150), MaskFilter = blur };
        canvas.DrawRect(canvasArea, shade);
    }

    /// <summary>Draws the screens' own lines ever larger, so that they run beside the canvas in a window of any shape.</summary>
    private void DrawLines(SKCanvas canvas, SKRect canvasArea, Color color)
    {
        const float Growth = 1.55f;
        if (Assets.Load<Sprite>(Theme.Current.Name("backdrop.lines"))?.Icon is not { } lines) return;
        using var tint = new SKPaint { ColorFilter = SKColorFilter.CreateBlendMode(color.ToSkia(), SKBlendMode.Modulate) };
        canvas.SaveLayer(tint);
        // The last copy drawn always reaches the window's edges. A 1440 x 1080 canvas in 1920 x
        // 1080 gives 1.33 * 1.55 = 2.07, so only 1.55 is drawn, 396 pixels beyond each side where
        // 240 are needed.
        float largest = Math.Max(_size.X / canvasArea.Width, _size.Y / canvasArea.Height) * Growth;
        for (float growth = Growth; growth < largest; growth *= Growth)
        {
            var target = canvasArea;
            target.Inflate(canvasArea.Width * (growth - 1) / 2, canvasArea.Height * (growth - 1) / 2);
            lines.Draw(canvas, target);
        }
        canvas.Restore();
    }
}
