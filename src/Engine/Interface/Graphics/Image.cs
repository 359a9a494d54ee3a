using System.Numerics;

namespace Klavern.Engine;

/// <summary>Shows a sprite in the node's rectangle; without one it draws nothing but can still take touches.</summary>
public class Image : Graphic
{
    private Sprite? _sprite;
    private ImageFill _fill;
    private float _fillAmount = 1;
    private bool _keepAspect;

    public Sprite? Sprite { get => _sprite; set => Change(ref _sprite, value); }
    public ImageFill Fill { get => _fill; set => Change(ref _fill, value); }

    /// <summary>0 shows nothing, 1 all of it.</summary>
    public float FillAmount { get => _fillAmount; set => Change(ref _fillAmount, Math.Clamp(value, 0, 1)); }

    /// <summary>Shrinks the picture into the rectangle instead of stretching it.</summary>
    public bool KeepAspect { get => _keepAspect; set => Change(ref _keepAspect, value); }

    public override bool IsDrawn => _sprite is { IsAlive: true };

    protected override bool IsPassive => true;

    protected override bool TakesTextColor => _sprite is { IsGlyph: true };

    public override Vector2 PreferredSize(float width) => _sprite?.Size ?? Vector2.Zero;

    /// <summary>Gives the rectangle the sprite's own size.</summary>
    public void SetNativeSize()
    {
        if (_sprite != null) Rect.Size = _sprite.Size;
    }

    protected internal override void Paint(Painter painter)
    {
        var (min, max) = (Rect.LocalMin, Rect.LocalMax);
        if (_keepAspect) (min, max) = FitInside(min, max, _sprite!.Size);
        var picture = _sprite!.PictureFor(max - min, painter);
        if (_fill == ImageFill.Whole || _fillAmount >= 1) painter.Draw(picture, min, max, Color);
        else painter.DrawPart(picture, min, max, Color, _fill, _fillAmount);
    }

    private static (Vector2 Min, Vector2 Max) FitInside(Vector2 min, Vector2 max, Vector2 size)
    {
        var room = max - min;
        if (size.X <= 0 || size.Y <= 0) return (min, max);
        var shown = size * Math.Min(room.X / size.X, room.Y / size.Y);
        var middle = (min + max) / 2;
        return (middle - shown / 2, middle + shown / 2);
    }
}
