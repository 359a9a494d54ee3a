using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// A picture by name: an icon of paths, drawn at whatever size it has on screen, or a region of a texture.
/// </summary>
public sealed class Sprite
{
    private readonly Icon? _icon;
    private readonly Picture? _picture;

    public Sprite(string name, Icon icon)
    {
        (Name, _icon, Size) = (name, icon, icon.Size);
    }

    public Sprite(string name, Picture picture)
    {
        (Name, _picture, Size) = (name, picture, new Vector2(picture.Width, picture.Height));
    }

    public Sprite(string name, Texture texture) : this(name, new Picture(texture)) { }

    public string Name { get; }

    /// <summary>Its own size in canvas units.</summary>
    public Vector2 Size { get; }

    public bool IsAlive => _picture?.IsAlive ?? true;

    /// <summary>Drawn in one ink: it takes the colour of the text beside it.</summary>
    public bool IsGlyph => _icon?.IsGlyph ?? false;

    /// <summary>The paths themselves, where it is made of them.</summary>
    internal Icon? Icon => _icon;

    /// <summary>A worker decodes its picture now, so that the first drawing need not.</summary>
    public void PaintAhead() => _picture?.Texture?.PaintAhead();

    /// <summary>Gives the graphics memory of its picture back until it is drawn again.</summary>
    public void Unload() => _picture?.Texture?.Unload();

    internal Picture PictureFor(Vector2 size, Painter painter) => _picture ?? _icon!.PictureFor(size, painter);
}
