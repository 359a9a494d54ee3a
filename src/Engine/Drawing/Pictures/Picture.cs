using System.Numerics;

namespace Klavern.Engine;

/// <summary>A region of a texture or of an atlas page, ready to be drawn. Pictures of a page die with it: ask <see cref="IsAlive"/>.</summary>
public sealed class Picture
{
    private readonly AtlasPage? _page;
    private readonly int _pageGeneration, _x, _y;
    private readonly Texture? _texture;

    internal Picture(AtlasPage page, int x, int y, int width, int height)
    {
        (_page, _x, _y) = (page, x, y);
        _pageGeneration = page.Generation;
        (Width, Height) = (width, height);
        UvMin = new Vector2(x, y) / AtlasPage.Size;
        UvMax = new Vector2(x + width, y + height) / AtlasPage.Size;
    }

    /// <summary>The whole of a texture.</summary>
    public Picture(Texture texture) : this(texture, 0, 0, texture.Width, texture.Height) { }

    /// <summary>A part of a texture, in pixels from its top left.</summary>
    public Picture(Texture texture, int x, int y, int width, int height)
    {
        _texture = texture;
        (Width, Height) = (width, height);
        var size = new Vector2(texture.Width, texture.Height);
        UvMin = new Vector2(x, y) / size;
        UvMax = new Vector2(x + width, y + height) / size;
        if (texture.IsUpsideDown) (UvMin.Y, UvMax.Y) = (1 - UvMin.Y, 1 - UvMax.Y);
    }

    /// <summary>The same picture without a border of that many pixels.</summary>
    internal Picture Inner(int border) => new(_page!, _x + border, _y + border, Width - 2 * border, Height - 2 * border);

    /// <summary>The pixel columns of the picture from one up to another.</summary>
    internal Picture Columns(int left, int right) => new(_page!, _x + left, _y, right - left, Height);

    public int Width { get; }
    public int Height { get; }

    public bool IsAlive => _page != null ? _page.Generation == _pageGeneration : _texture!.IsAlive;

    /// <summary>Made by the engine for one size on screen.</summary>
    internal bool IsDrawnHere => _page != null;

    /// <summary>Changes with each frame without anybody saying so, as a running 3D view does.</summary>
    internal bool IsLive => _texture?.IsLive ?? false;

    internal Texture? Texture => _texture;

    internal readonly Vector2 UvMin, UvMax;
    internal uint TextureId => _page?.TextureId ?? _texture!.Id;
    internal bool IsPremultiplied => _texture?.IsPremultiplied ?? true;

    internal void MarkUsed()
    {
        if (_page != null) _page.LastUse = Clock.FrameCount;
    }
}
