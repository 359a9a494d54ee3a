/*
 * Composes a wide picture from two photographed horses and a painted morning. Save sets the light,
 * takes both cut-outs from the studio, then paints from back to front: sky, two rows of trees,
 * ground with rail, far horse, near horse, dust. Painting is in canvas units, with y growing
 * downwards, and one transform turns them into pixels. The painters share one seeded generator, so
 * their order decides the result as well as what covers what. Whatever is scattered over the full
 * width is drawn three times, a Width apart, so that the ends join.
 */
using System.Numerics;
using Klavern.Engine;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>
/// Paints what the player sees first: horses at full stretch before a misty sunrise. The horses are the game's own;
/// the morning around them is painted. Lengths are canvas units; the picture overhangs the canvas at both sides, for wide windows. Its left end
/// goes on where its right one stops, so it can be laid side by side in a window that is wider still.
/// </summary>
internal sealed class StartPicture(Studio studio)
{
    /// <summary>
    /// The overhang is 1330 on both sides of a canvas 640 wide, whose middle is x = 320.
    /// </summary>
    private const float Left = -1330, Right = 1970, Width = Right - Left, Height = 1136;

    /// <summary>Some graphics cards take no texture wider than 4096.</summary>
    private const float Scale = 1.24f;

    /// <summary>
    /// Photo pixels to a canvas unit: a cut-out of 1320 by 900 covers 660 by 450 units at size 1.
    /// </summary>
    private const float PhotoScale = 2;
    /// <summary>
    /// The gap must divide Width evenly. Posts stand 150 apart, the first and last 75 from the
    /// ends, so the spacing holds across the seam.
    /// </summary>
    private const float Horizon = 662, Track = 740, PostGap = Width / 22;

    /// <summary>What crosses one end of the picture is painted at the other end too.</summary>
    private static readonly float[] Turns = [-Width, 0, Width];

    /// <summary>
    /// Lives as long as the object: a second Save would go on in the sequence and paint other
    /// trees.
    /// </summary>
    private readonly Random _random = new(5);

    public void Save(string path)
    {
        // Must come before the photographs, which are taken in this light.
        SetLight();
        var near = Take(new Subject { Coat = "bay", HasRider = true, Gait = Gait.Gallop, Silk = 8, Number = 3 }, 0.318);
        var far = Take(new Subject { Coat = "seal bay", HasRider = true, Gait = Gait.Gallop, Silk = 5, Number = 6 }, 0.21);
        var info = new SKImageInfo((int)(Width * Scale), (int)(Height * Scale), SKColorType.Rgba8888, SKAlphaType.Premul);
        using var surface = SKSurface.Create(info);
        var canvas = surface.Canvas;
        canvas.Scale(Scale);
        // Comes after Scale, so the shift is in canvas units and brings Left to pixel 0.
        canvas.Translate(-Left, 0);
        PaintSky(canvas);
        PaintTrees(canvas, Horizon - 54, 26, new SKColor(0xDF, 0xC4, 0x94), 3);
        PaintTrees(canvas, Horizon - 44, 52, new SKColor(0xC9, 0xA5, 0x70), 1.5f);
        PaintGround(canvas);
        PaintHorse(canvas, far, new SKPoint(-226, 388), 0.93f, haze: 0.17f);
        PaintHorse(canvas, near, new SKPoint(-10, 380), 1, haze: 0.05f);
        PaintClods(canvas);
        using var image = surface.Snapshot();
        // The comparison is case-sensitive, and any ending but ".png" gives a JPEG of quality 90.
        using var data = image.Encode(path.EndsWith(".png", StringComparison.Ordinal) ? SKEncodedImageFormat.Png : SKEncodedImageFormat.Jpeg, 90);
        File.WriteAllBytes(path, data.ToArray());
        Console.WriteLine(path);
    }

    private void SetLight()
    {
        // With the scenery off, the horse stands alone in the cut-out. Save does not switch it on
        // again.
        World.Find("Racecourse")?.SetActive(false);
        var air = Atmosphere.Current;
        // The preset is applied first, because the values below replace parts of it.
        studio.Light(Lighting.Evening);
        air.SunDirection = Vector3.Normalize(new(-0.8f, 0.42f, 0.5f));
        air.SunLight = new(5.2f, 3.5f, 1.9f);
        air.SkyLight = new(0.62f, 0.52f, 0.44f);
        air.GroundLight = new(0.34f, 0.25f, 0.16f);
        air.FogDensity = 0;
    }

    private SKImage Take(Subject subject, double moment)
    {
        const int width = 1320, height = 900;
        using var target = new RenderTexture(width, height, isPremultiplied: true, smoothing: 3);
        GameWindow.FixedFrameSeconds = 0;
        studio.Show(subject);
        // Show has to come first, as Advance moves the actor that Show put in place.
        studio.Advance(1.2 + moment);
        (studio.Turn, studio.Distance, studio.Rise, studio.Target) = (90, 6.5f, 2, new(0, 1.18f, 0.28f));
        return Photo.CutOut(studio, target);
    }

    private static void PaintSky(SKCanvas canvas)
    {
        // Reaches 20 units below the horizon, where the ground later covers it, so no gap can open
        // between them.
        Fill(canvas, 0, Horizon + 20, SKShader.CreateLinearGradient(new(0, 0), new(0, Horizon),
            [new(0xDF, 0xCF, 0xB6), new(0xEE, 0xDF, 0xC2), new(0xF7, 0xE9, 0xBE), new(0xFA, 0xE3, 0xA6)], [0, 0.35f, 0.72f, 1], SKShaderTileMode.Clamp));
        // The glow ends 420 units from the sun, well inside both ends, and so needs no copies. Its
        // last colour is fully clear, which makes the clamped rest invisible.
        Fill(canvas, 0, Horizon + 20, SKShader.CreateRadialGradient(new(400, Horizon - 104), 420,
            [new(0xFF, 0xF6, 0xD8, 0xD0), new(0xFF, 0xEE, 0xC0, 0x50), new(0xFF, 0xEE, 0xC0, 0)], [0, 0.4f, 1], SKShaderTileMode.Clamp));
    }

    /// <summary>Crowns of round leaves, softer the farther they stand, lowest where the sun stands.</summary>
    private void PaintTrees(SKCanvas canvas, float top, float size, SKColor color, float blur)
    {
        using var paint = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, blur) };
        // The gradient turns to a pale wheat colour at the horizon, so the feet of the trees sink
        // into mist.
        paint.Shader = SKShader.CreateLinearGradient(new(0, top - 2 * size), new(0, Horizon), [color, SKColors.Wheat.WithAlpha(0xE0)], SKShaderTileMode.Clamp);
        for (float x = Left; x < Right; x += size * (1.1f + 1.6f * _random.NextSingle()))
        {
            // 0 below the sun at x = 400, and 1.2 from 480 units away. The factor in the next
            // statement thus goes from 0.4 to 1.6, which makes crowns at the edges four times as
            // large.
            float towardsEdge = MathF.Min(MathF.Abs(x - 400) / 400, 1.2f);
            float crown = size * (0.6f + 0.7f * _random.NextSingle()) * (0.4f + towardsEdge);
            for (int leaf = 0; leaf < 60; leaf++)
            {
                float angle = MathF.Tau * _random.NextSingle(), reach = crown * MathF.Sqrt(_random.NextSingle());
                float radius = crown * (0.1f + 0.2f * _random.NextSingle());
                SKPoint at = new(x + reach * 1.25f * MathF.Cos(angle), top + 14 + reach * 0.8f * MathF.Sin(angle));
                foreach (float turn in Turns) canvas.DrawCircle(at.X + turn, at.Y, radius, paint);
            }
            // Fills the space below the crown down to 14 units past the horizon; the ground covers
            // the excess.
            foreach (float turn in Turns) canvas.DrawRect(x + turn - crown, top + 14, 2 * crown, Horizon - top, paint);
        }
    }

    private void PaintGround(SKCanvas canvas)
    {
        Fill(canvas, Horizon, Track,
            SKShader.CreateLinearGradient(new(0, Horizon), new(0, Track), [new(0xA9, 0x83, 0x45), new(0x7E, 0x61, 0x33)], SKShaderTileMode.Clamp));
        Fill(canvas, Track, Height, SKShader.CreateLinearGradient(new(0, Track), new(0, Height),
            [new(0x8A, 0x72, 0x56), new(0x70, 0x5A, 0x43), new(0x4E, 0x3D, 0x2C)], [0, 0.35f, 1], SKShaderTileMode.Clamp));
        using var streak = new SKPaint { IsAntialias = true, MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 1.2f) };
        for (int i = 0; i < 1400; i++)
        {
            // The power crowds the streaks towards the far edge of the track: a draw of 0.5 gives
            // 0.31 of the depth, y = 862 and not 938. Streaks grow longer and thicker towards the
            // viewer.
            float y = Track + MathF.Pow(_random.NextSingle(), 1.7f) * (Height - Track), length = 40 + 200 * _random.NextSingle() + (y - Track);
            streak.Color = (_random.Next(2) == 0 ? new SKColor(0xD8, 0xB8, 0x88) : new SKColor(0x3A, 0x2C, 0x20)).WithAlpha((byte)_random.Next(8, 34));
            float x = Left + _random.NextSingle() * Width;
            foreach (float turn in Turns) canvas.DrawRect(x + turn, y, length, 0.8f + (y - Track) / 50, streak);
        }
        PaintRail(canvas);
    }

    private static void PaintRail(SKCanvas canvas)
    {
        using var white = new SKPaint
        {
            IsAntialias = true, Color = new(0xFB, 0xF4, 0xE4, 0xE8), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 0.5f),
        };
        // Runs 10 units past both ends, so the rounded tips fall outside the picture.
        canvas.DrawRoundRect(Left - 10, Horizon - 15, Width + 20, 6, 3, 3, white);
        white.Color = new(0xEE, 0xE2, 0xC8, 0xB0);
        for (float x = Left + PostGap / 2; x < Right; x += PostGap) canvas.DrawRect(x, Horizon - 10, 4, Track - Horizon + 10, white);
    }

    /// <summary>The air between us and a horse lies over it in the colour of the morning.</summary>
    private static void PaintHorse(SKCanvas canvas, SKImage horse, SKPoint at, float size, float haze)
    {
        var place = SKRect.Create(at.X, at.Y, horse.Width / PhotoScale * size, horse.Height / PhotoScale * size);
        using var ground = new SKPaint { Color = new(0x1C, 0x14, 0x0C, 0x78), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9) };
        // Hooves touch the ground 410 units below the top of the photo. The near horse's shadow is
        // at 380 + 410 = 790, the far one's at about 769, higher and so farther off.
        canvas.DrawOval(place.MidX - 8, place.Top + 410 * size, 196 * size, 9 * size, ground);
        using var paint = new SKPaint
        {
            ColorFilter = SKColorFilter.CreateBlendMode(new SKColor(0xF0, 0xC8, 0x84, (byte)(255 * haze)), SKBlendMode.SrcATop),
        };
        canvas.DrawImage(horse, place, new SKSamplingOptions(SKCubicResampler.Mitchell), paint);
    }

    /// <summary>What the hooves throw up.</summary>
    private void PaintClods(SKCanvas canvas)
    {
        using var dust = new SKPaint { Color = new(0xE8, 0xC8, 0x94, 0x16), MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 14) };
        for (int i = 0; i < 46; i++)
        {
            // 0 is at the hooves and 1 farthest behind, where the puffs are larger and may rise
            // higher. Each is faint, and the dust thickens where they overlap.
            float back = _random.NextSingle();
            canvas.DrawCircle(210 - 230 * back, Track + 50 - 46 * back * _random.NextSingle(), 10 + 24 * back, dust);
        }
        using var clod = new SKPaint { IsAntialias = true, Color = new(0x2E, 0x22, 0x18, 0xD0) };
        for (int i = 0; i < 34; i++)
        {
            float back = _random.NextSingle();
            // The square root makes the clods rise steeply at first: up to 45 units at a quarter
            // of the way, 90 at the end.
            canvas.DrawCircle(215 - 215 * back, Track + 52 - 90 * _random.NextSingle() * MathF.Sqrt(back), 0.7f + 2 * _random.NextSingle(), clod);
        }
    }

    /// <summary>
    /// Takes over the shader and disposes of it after drawing, so callers must pass a new one each
    /// time.
    /// </summary>
    private static void Fill(SKCanvas canvas, float top, float bottom, SKShader shader)
    {
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(Left, top, Width, bottom - top, paint);
        shader.Dispose();
    }
}
