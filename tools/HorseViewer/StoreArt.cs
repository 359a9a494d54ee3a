using SkiaSharp;

namespace Klavern.HorseViewer;

/// <summary>What the store's banners and the card packs share: the slanted stripes, and the file.</summary>
internal static class StoreArt
{
    public static void PaintStripes(SKCanvas canvas, float height, params (float Left, float Width)[] stripes)
    {
        using var paint = new SKPaint { IsAntialias = true, Color = new(0xFF, 0xFF, 0xFF, 0x24) };
        canvas.Save();
        canvas.Skew(-0.34f, 0);
        foreach (var (left, width) in stripes) canvas.DrawRect(left, 0, width, height, paint);
        canvas.Restore();
    }

    /// <summary>As the English picture of its folder, which serves every language.</summary>
    public static void Save(SKSurface surface, string folder)
    {
        string path = Path.Combine(Directory.CreateDirectory(folder).FullName, "english.png");
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, 100);
        File.WriteAllBytes(path, png.ToArray());
        Console.WriteLine(path);
    }
}
