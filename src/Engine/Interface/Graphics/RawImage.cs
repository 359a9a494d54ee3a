/*
 * Wraps the texture in a Picture once, when it is assigned, and every paint draws that same
 * Picture across the node's rectangle.
 */
using System.Numerics;

namespace Klavern.Engine;

/// <summary>Shows a texture or render texture; nothing once that is freed.</summary>
public sealed class RawImage : Graphic
{
    private Texture? _texture;
    private Picture? _picture;

    public Texture? Texture
    {
        get => _texture;
        set
        {
            if (_texture == value) return;
            // Changes together with the texture, so it is null exactly when no texture is set.
            _picture = value == null ? null : new Picture(value);
            Change(ref _texture, value);
        }
    }

    public override bool IsDrawn => _texture is { IsAlive: true };

    protected override bool IsPassive => true;

    public override Vector2 PreferredSize(float width) =>
        _texture == null ? Vector2.Zero : new Vector2(_texture.Width, _texture.Height);

    /// <summary>
    /// Needs IsDrawn to be true first: without a texture there is no picture to draw.
    /// </summary>
    protected internal override void Paint(Painter painter) => painter.Draw(_picture!, Rect.LocalMin, Rect.LocalMax, Color);
}
