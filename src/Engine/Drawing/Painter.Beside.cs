using System.Numerics;

namespace Klavern.Engine;

/// <summary>Drawing left and right of the canvas in a wide window.</summary>
public sealed partial class Painter
{
    private ClipArea _canvasClip;

    /// <summary>What a mask holds stays inside it.</summary>
    private void PaintUpToWindow(Graphic graphic)
    {
        var beside = _canvasClip.Left > 0 && _isUpright && _clip == _canvasClip ? graphic.Beside : Beside.Nothing;
        if (beside == Beside.Nothing)
        {
            graphic.Paint(this);
            return;
        }
        _clip = _clip with { Left = 0, Right = Canvas.Pixels.X };
        try
        {
            if (beside == Beside.Stretch) PaintStretched(graphic);
            else if (beside == Beside.Repeat) PaintRepeated(graphic);
            else PaintWithGround(graphic);
        }
        finally { _clip = _canvasClip; }
    }

    private void PaintStretched(Graphic graphic)
    {
        float widening = Canvas.WindowWidth / Canvas.Size.X;
        _xAxis *= widening;
        _origin.X = Canvas.Center.X + (_origin.X - Canvas.Center.X) * widening;
        graphic.Paint(this);
    }

    private void PaintRepeated(Graphic graphic)
    {
        float width = MathF.Abs(graphic.Rect.Width * _xAxis.X), origin = _origin.X;
        int copies = width < 1 ? 0 : (int)MathF.Ceiling(Canvas.Pixels.X / width);
        for (int i = -copies; i <= copies; i++)
        {
            _origin.X = origin + i * width;
            graphic.Paint(this);
        }
    }

    /// <summary>The ground fades in as its screen slides onto the canvas.</summary>
    private void PaintWithGround(Graphic graphic)
    {
        var away = Vector2.Abs(graphic.Rect.WorldCenter) / Canvas.Size;
        _surround.Draw(this, alpha: 1 - Math.Max(away.X, away.Y));
        _clip = _canvasClip;
        graphic.Paint(this);
    }

    /// <summary>That part of a picture which is as large as the window.</summary>
    internal void DrawWindowPart(Picture picture, Vector2 min, Vector2 max, float alpha)
    {
        if (Use(picture, Color.White.WithAlpha(alpha))) Upright(min, max, min / Canvas.Pixels, max / Canvas.Pixels);
    }
}
