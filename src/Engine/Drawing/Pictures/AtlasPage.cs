using Raylib_cs;
using SkiaSharp;

namespace Klavern.Engine;

/// <summary>One page of the atlas: a texture that is filled shelf by shelf with pictures drawn by Skia.</summary>
internal sealed class AtlasPage
{
    public const int Size = 2048;

    private readonly List<Shelf> _shelves = [];
    private int _filledHeight;

    private sealed class Shelf(int y, int height)
    {
        public readonly int Y = y, Height = height;
        public int FilledWidth;
    }

    public uint TextureId { get; private set; }

    /// <summary>Goes up when the page is emptied; pictures of older generations are gone.</summary>
    public int Generation { get; private set; }

    public long LastUse { get; set; }

    /// <summary>A free place, or null when the page is full.</summary>
    public (int X, int Y)? Reserve(int width, int height)
    {
        Shelf? best = null;
        foreach (var shelf in _shelves)
            if (shelf.Height >= height && shelf.Height <= height * 1.4f + 4 && Size - shelf.FilledWidth >= width
                && (best == null || shelf.Height < best.Height))
                best = shelf;
        if (best == null)
        {
            if (Size - _filledHeight < height || width > Size) return null;
            best = new Shelf(_filledHeight, height);
            _filledHeight += height;
            _shelves.Add(best);
        }
        var place = (best.FilledWidth, best.Y);
        best.FilledWidth += width;
        return place;
    }

    public unsafe void Upload(SKPixmap pixels, int x, int y)
    {
        if (TextureId == 0)
        {
            TextureId = Rlgl.LoadTexture(null, Size, Size, PixelFormat.UncompressedR8G8B8A8, 1);
            Texture.SetSampling(TextureId, Rlgl.TEXTURE_FILTER_LINEAR, Rlgl.TEXTURE_FILTER_LINEAR, Rlgl.TEXTURE_WRAP_CLAMP);
        }
        Rlgl.UpdateTexture(TextureId, x, y, pixels.Width, pixels.Height, PixelFormat.UncompressedR8G8B8A8, (void*)pixels.GetPixels());
    }

    public void Clear()
    {
        Generation++;
        _shelves.Clear();
        _filledHeight = 0;
    }

    public void Free()
    {
        Clear();
        if (TextureId != 0) Rlgl.UnloadTexture(TextureId);
        TextureId = 0;
    }
}
