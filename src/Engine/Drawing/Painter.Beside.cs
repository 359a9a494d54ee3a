using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Drawing left and right of the canvas in a wide window.</summary>
public sealed partial class Painter
{
    /// <summary>
    /// Lengths in canvas units: of the shadow that the panel throws on the world beside it, and of the slopes on which shades fade out, a shorter one
    /// for scrims and a longer one for what darkens only the sky.
    /// </summary>
    private const float InkShadow = 44, SlopeWidth = 260, ScrimSlopeWidth = 140, SkySlopeWidth = 500;

    private const float InkShadowAlpha = 0.42f;

    /// <summary>In pixels.</summary>
    private const float StretchedEdge = 4;

    /// <summary>The parts of a slope: enough for a curve that nobody sees begin or end, even on a bright sky.</summary>
    private const int SlopeSteps = 16, SlopeRows = 8;

    /// <summary>The shade at the panel's left side, under which an overhanging list ends.</summary>
    private const float EdgeWidth = 36, EdgeAlpha = 0.75f;

    /// <summary>How dark a scrim, and a shade of the sky, is beside the panel, as a share of its alpha on it.</summary>
    private const float WorldDimming = 0.45f, SkyShading = 0.3f;

    private ClipArea _canvasClip;

    private static ClipArea WindowArea => new(0, 0, Canvas.Pixels.X, Canvas.Pixels.Y);

    /// <summary>Lets a graphic reach beyond the canvas, as its <see cref="Graphic.Beside"/> says. What stands in a mask stays inside it.</summary>
    private void PaintUpToWindow(Graphic graphic)
    {
        var clip = _clip;
        bool isOpen = clip == _canvasClip || clip == WindowArea;
        var beside = isOpen && _canvasClip.Left > 0 && (_isUpright || graphic.Beside == Beside.Free) ? graphic.Beside : Beside.Nothing;
        if (beside == Beside.Nothing)
        {
            graphic.Paint(this);
            return;
        }
        _clip = WindowArea;
        try
        {
            if (beside == Beside.Stretch) PaintStretched(graphic);
            else if (beside == Beside.Repeat) PaintRepeated(graphic);
            else if (beside == Beside.Fill) PaintFilling(graphic);
            else if (beside == Beside.Free) graphic.Paint(this);
            else PaintPanelAndBeside(graphic, beside);
        }
        finally { _clip = clip; }
    }

    /// <summary>Widens the clip to the whole window: what follows belongs to the world beside the panel.</summary>
    internal void PushWindow()
    {
        _clips.Push((_clip, _rounding));
        if (_clip == _canvasClip) _clip = WindowArea;
    }

    private void PaintStretched(Graphic graphic)
    {
        // Widened, a panel's edge is soft: it must lie outside the window.
        float softEdge = graphic is Panel ? StretchedEdge / Canvas.Scale : 0;
        float widening = (Canvas.WindowWidth + 2 * softEdge) / Canvas.Size.X;
        _xAxis *= widening;
        _origin.X = Canvas.Pixels.X / 2 + (_origin.X - Canvas.Center.X) * widening;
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

    private void PaintFilling(Graphic graphic)
    {
        float growth = Math.Max(1, Canvas.WindowWidth / graphic.Rect.Width);
        (_xAxis, _yAxis) = (_xAxis * growth, _yAxis * growth);
        _origin = new Vector2(Canvas.Pixels.X / 2, Canvas.Center.Y) + (_origin - Canvas.Center) * growth;
        graphic.Paint(this);
    }

    private void PaintPanelAndBeside(Graphic graphic, Beside beside)
    {
        if (Canvas.PanelShare <= 0 && beside != Beside.Ground)
        {
            PaintStretched(graphic);
            return;
        }

        var (low, high) = (ToPixels(graphic.Rect.LocalMin), ToPixels(graphic.Rect.LocalMax));
        var sides = (Left: Math.Max(low.X, _canvasClip.Left), Right: Math.Min(high.X, _canvasClip.Right), Top: high.Y, Bottom: low.Y);
        if (sides.Right > sides.Left) PaintBeside(graphic, beside, sides);
        _clip = _canvasClip;
        graphic.Paint(this);
    }

    /// <param name="sides">Of the part on the canvas.</param>
    private void PaintBeside(Graphic graphic, Beside beside, (float Left, float Right, float Top, float Bottom) sides)
    {
        var fill = graphic is Panel { Surface.Fill: { Length: > 0 } colors } ? colors : [Color.White];
        var (top, bottom) = (Tinted(fill[0], graphic.Color), Tinted(fill[^1], graphic.Color));
        float shadow = InkShadow * Canvas.Scale;
        switch (beside)
        {
            case Beside.Ground:
                PaintSurround(graphic);
                var dark = Theme.Current.Color("ink-sunk");
                Slope(sides.Left, -shadow, sides.Top, sides.Bottom, dark.WithAlpha(InkShadowAlpha), dark.WithAlpha(InkShadowAlpha));
                Slope(sides.Right, shadow, sides.Top, sides.Bottom, dark.WithAlpha(InkShadowAlpha), dark.WithAlpha(InkShadowAlpha));
                break;
            case Beside.Shade:
                // On a bright sky a shade that ended would be a smudge: it goes on through the whole window, but thin.
                if (bottom.A == 0) PaintRunningOut(sides, top, bottom, SkySlopeWidth, SkyShading);
                else PaintRunningOut(sides, top, bottom, top.A == bottom.A ? ScrimSlopeWidth : SlopeWidth, share: 0);
                break;
            case Beside.Dim:
                PaintRunningOut(sides, top, bottom, SlopeWidth, WorldDimming);
                break;
        }
    }

    /// <summary>Paints a shade at both sides of the panel, fading out.</summary>
    /// <param name="share">The share of its alpha on the panel that is left at the end and goes on through the window.</param>
    private void PaintRunningOut((float Left, float Right, float Top, float Bottom) sides, Color top, Color bottom, float width, float share)
    {
        float way = width * Canvas.Scale;
        Slope(sides.Left, -way, sides.Top, sides.Bottom, top, bottom, share);
        Slope(sides.Right, way, sides.Top, sides.Bottom, top, bottom, share);
        if (share == 0) return;
        (top, bottom) = (top.WithAlpha(top.A * share), bottom.WithAlpha(bottom.A * share));
        Slope(sides.Left - way, -sides.Left, sides.Top, sides.Bottom, top, bottom, 1);
        Slope(sides.Right + way, Canvas.Pixels.X, sides.Top, sides.Bottom, top, bottom, 1);
    }

    private static Color Tinted(Color color, Color tint) => new(color.R * tint.R, color.G * tint.G, color.B * tint.B, color.A * tint.A);

    /// <summary>Draws the letterbox in a window without room for a world. It fades in as its screen slides onto the canvas.</summary>
    private void PaintSurround(Graphic graphic)
    {
        if (graphic.Rect.Height < Canvas.Size.Y - 1) return;
        var away = Vector2.Abs(graphic.Rect.WorldCenter) / Canvas.Size;
        _surround.Draw(this, (1 - Math.Max(away.X, away.Y)) * (1 - Canvas.PanelShare));
    }

    /// <summary>A gradient that begins at an upright edge and runs out softly to a share of its alpha. Lengths are pixels.</summary>
    private void Slope(float edge, float way, float top, float bottom, Color topColor, Color bottomColor, float share = 0)
    {
        float end = edge + way;
        if (Math.Max(edge, end) <= 0 || Math.Min(edge, end) >= Canvas.Pixels.X || !Use(Atlas.White, topColor.WithAlpha(1))) return;
        var uv = (Atlas.White.UvMin + Atlas.White.UvMax) / 2;
        if (_isRecording) _resting.Cover(new(new(edge, top), uv), new(new(edge, bottom), uv), new(new(end, bottom), uv), new(new(end, top), uv));
        int rows = topColor.A == bottomColor.A ? 1 : SlopeRows;
        Rlgl.Begin(DrawMode.Quads);
        for (int i = 0; i < SlopeSteps * rows; i++)
        {
            var (left, right) = (Column(i / rows), Column(i / rows + 1));
            var (high, low) = (Row(i % rows), Row(i % rows + 1));
            Put(left, high);
            Put(left, low);
            Put(right, low);
            Put(right, high);
        }
        Rlgl.End();
        Rlgl.Color4ub(_color.R, _color.G, _color.B, _color.A);

        (float X, float Share) Column(int step)
        {
            float gone = (float)step / SlopeSteps;
            return (edge + way * gone, float.Lerp(share, 1, (1 - gone) * (1 - gone) * (1 + 2 * gone)));
        }

        (float Y, float Alpha) Row(int step) =>
            (float.Lerp(top, bottom, (float)step / rows), float.Lerp(topColor.A, bottomColor.A, (float)step / rows));

        void Put((float X, float Share) column, (float Y, float Alpha) row)
        {
            float alpha = column.Share * row.Alpha;
            Rlgl.Color4ub((byte)(_color.R * alpha), (byte)(_color.G * alpha), (byte)(_color.B * alpha), (byte)(_color.A * alpha));
            Rlgl.TexCoord2f(uv.X, uv.Y);
            Rlgl.Vertex2f(column.X, row.Y);
        }
    }

    /// <summary>A list that overhangs the panel ends under a shade at its left side.</summary>
    internal void ShadeEdge(UiRect rect)
    {
        if (Canvas.PanelShare <= 0 || _clip.IsEmpty) return;
        var dark = Theme.Current.Color("ink-sunk").WithAlpha(EdgeAlpha * Canvas.PanelShare);
        SetPlace(rect.Node);
        _opacity = _groupAlpha;
        Slope(_canvasClip.Left, EdgeWidth * Canvas.Scale, ToPixels(rect.LocalMax).Y, ToPixels(rect.LocalMin).Y, dark, dark);
    }

    /// <summary>Draws the part of a picture as large as the window that belongs into this rectangle.</summary>
    internal void DrawWindowPart(Picture picture, Vector2 min, Vector2 max, float alpha)
    {
        if (Use(picture, Color.White.WithAlpha(alpha))) Upright(min, max, min / Canvas.Pixels, max / Canvas.Pixels);
    }
}
