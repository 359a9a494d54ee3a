/*
 * Makes one wide banner for each entry of a table, which gives its folder, coat and two cloth
 * colours. Save first hides the racecourse and sets sun and fog, then for each banner paints the
 * cloth, photographs the horse's head and lays it over the right side. StoreArt writes the file.
 */
using System.Numerics;
using Klavern.Engine;
using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>
/// Paints the store's banners: a horse's head before the three slanted stripes. They are wordless, and their left half
/// stays quiet for the headline. Lengths are canvas units.
/// </summary>
internal sealed class StoreBanners(Studio studio)
{
    /// <summary>
    /// At this scale a banner is 1184 by 352 pixels.
    /// </summary>
    private const float Width = 592, Height = 176, Scale = 2;

    /// <summary>
    /// The coat is a name or a text of genes; either goes to the Subject as it stands.
    /// </summary>
    private static readonly (string Name, string Coat, SKColor Dark, SKColor Light)[] Banners =
    [
        ("owner", "grey", new(0x7A, 0x2A, 0x24), new(0xD0, 0x74, 0x48)),
        ("farrier", "E 1/0, A 2/1", new(0x6B, 0x44, 0x10), new(0xF2, 0xBE, 0x5C)),
        ("actions", "palomino", new(0x17, 0x3F, 0x5C), new(0x4B, 0x96, 0xC2)),
        ("trainer", "E 0/0, A 1/1", new(0x14, 0x3D, 0x2C), new(0x5F, 0xA8, 0x7C)),
        ("patience", "E 0/0, A 2/1", new(0x12, 0x45, 0x48), new(0x58, 0xAE, 0xA6)),
        ("breeding", "leopard", new(0x3C, 0x27, 0x52), new(0x9A, 0x6C, 0xA8)),
    ];

    /// <summary>Each into a folder of its name, as the picture that every language falls back on.</summary>
    public void Save(string folder)
    {
        World.Find("Racecourse")?.SetActive(false);
        Atmosphere.Current.SunDirection = Vector3.Normalize(new(-0.7f, 0.6f, 0.6f));
        Atmosphere.Current.FogDensity = 0;
        foreach (var (name, coat, dark, light) in Banners)
        {
            using var surface = SKSurface.Create(new SKImageInfo((int)(Width * Scale), (int)(Height * Scale), SKColorType.Rgba8888, SKAlphaType.Premul));
            surface.Canvas.Scale(Scale);
            PaintCloth(surface.Canvas, dark, light);
            using var head = TakeHead(coat);
            // The head fills x from 312 to 592 at full height. Its photo of 840 by 528 is three
            // times 280 by 176, so nothing is distorted; change these sizes together.
            surface.Canvas.DrawImage(head, SKRect.Create(Width - 280, 0, 280, Height), new SKSamplingOptions(SKCubicResampler.Mitchell));
            StoreArt.Save(surface, Path.Combine(folder, name));
        }
    }

    private SKImage TakeHead(string coat)
    {
        using var target = new RenderTexture(840, 528, isPremultiplied: true, smoothing: 3);
        GameWindow.FixedFrameSeconds = 0;
        studio.Show(new Subject { Coat = coat });
        // Needs the horse that Show has just placed.
        studio.Advance(1.2);
        (studio.Turn, studio.Distance, studio.Rise, studio.Target) = (-64, 2.1f, 3, new(0, 1.71f, 1.28f));
        return Photo.CutOut(studio, target);
    }

    private static void PaintCloth(SKCanvas canvas, SKColor dark, SKColor light)
    {
        // The blend starts at x = 120, and Clamp keeps the corner before it plain dark.
        using var cloth = new SKPaint { Shader = SKShader.CreateLinearGradient(new(120, 0), new(Width, Height), [dark, light], SKShaderTileMode.Clamp) };
        canvas.DrawRect(0, 0, Width, Height, cloth);
        // Left edges are measured at the top. The skew moves the foot 0.34 * 176, about 60 units,
        // to the left, so the first stripe runs from 340 to 280.
        StoreArt.PaintStripes(canvas, Height, (340, 58), (420, 26), (466, 12));
    }
}
