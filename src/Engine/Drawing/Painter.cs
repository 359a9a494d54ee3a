using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// Puts pictures on the screen. It walks the interface depth-first and hands itself to each graphic, which draws
/// in the local units of its node; matrix, alpha and clip are applied here.
/// </summary>
public sealed class Painter
{
    private readonly Stack<float> _alphas = new();
    private readonly Stack<ClipArea> _clips = new();
    private Vector2 _xAxis, _yAxis, _origin;
    private bool _isUpright, _blendsPremultiplied;
    private float _groupAlpha = 1, _opacity = 1, _lift;
    private Color? _silhouette;
    private ClipArea _clip;
    private Graphic? _graphic;
    private readonly RestingPicture _resting = new();
    private readonly Surround _surround = new();
    private bool _isRecording;
    private Picture? _livePicture;
    private Color32 _liveColor;
    private int _framesAtRest;

    /// <summary>In pixels of the drawn picture, from its top left.</summary>
    private readonly record struct ClipArea(float Left, float Top, float Right, float Bottom)
    {
        public bool IsEmpty => Right <= Left || Bottom <= Top;

        public ClipArea And(ClipArea other) => new(
            Math.Max(Left, other.Left), Math.Max(Top, other.Top), Math.Min(Right, other.Right), Math.Min(Bottom, other.Bottom));
    }

    /// <summary>
    /// Pixels for each local unit of the node being drawn. It follows a change of scale only once that has come to
    /// rest, so that a zooming text is not drawn anew in each frame.
    /// </summary>
    public float SettledScale => _graphic!.SettledScale;

    /// <summary>Neither turned nor zooming: pictures of the right size can be drawn pixel by pixel.</summary>
    private bool IsAtRest => _isUpright && MathF.Abs(_xAxis.X - SettledScale) < 1e-3f;

    /// <summary>How many pixels a local rectangle covers once its edges are on whole ones.</summary>
    internal Vector2 SizeInPixels(Vector2 min, Vector2 max) =>
        IsAtRest ? Vector2.Abs(Round(ToPixels(max)) - Round(ToPixels(min))) : Round(Vector2.Abs(max - min) * SettledScale);

    /// <summary>Frames without a change before the interface is kept as a picture: a text that changes every other frame never is.</summary>
    private const int FramesUntilRest = 3;

    internal void DrawInterface()
    {
        _framesAtRest = Canvas.IsStale ? 0 : _framesAtRest + 1;
        Canvas.MarkDrawn();
        if (_framesAtRest < FramesUntilRest) _resting.Forget();
        else if (!_resting.IsReady) Record();

        Begin2D((int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        _blendsPremultiplied = true;
        _surround.Draw(this);
        if (_resting.IsReady) _resting.Draw(this);
        else DrawTree();
        End2D();
    }

    internal void Free()
    {
        _resting.Free();
        _surround.Free();
    }

    private void Record()
    {
        Begin2D((int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        _blendsPremultiplied = true;
        _isRecording = true;
        _resting.Begin();
        DrawTree();
        _resting.End();
        _isRecording = false;
        _livePicture = null;
    }

    private void DrawTree()
    {
        var (x, y, width, height) = Canvas.PixelArea;
        _clip = new ClipArea(x, y, x + width, y + height);
        (_groupAlpha, _lift) = (1, 0);
        var roots = World.RootNodes;
        for (int i = 0; i < roots.Count; i++)
            if (roots[i].Rect != null) DrawNode(roots[i]);
    }

    internal static void Begin2D(int width, int height)
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.MatrixMode(MatrixMode.Projection);
        Rlgl.LoadIdentity();
        Rlgl.Ortho(0, width, height, 0, 0, 1);
        Rlgl.MatrixMode(MatrixMode.ModelView);
        Rlgl.LoadIdentity();
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
    }

    internal static void End2D()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.SetTexture(0);
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.EnableBackfaceCulling();
    }

    private void DrawNode(Node node)
    {
        if (!node.ActiveInHierarchy) return;
        var components = node.Components;
        bool hasScopes = BeginScopes(components, coverOwnGraphics: true);
        if (_groupAlpha > 0 && !_clip.IsEmpty)
        {
            float lift = _lift;
            for (int i = 0; i < components.Count; i++)
            {
                if (components[i] is not Graphic { Enabled: true } graphic) continue;
                if (graphic.IsDrawn) DrawGraphic(graphic);
                lift += graphic.ContentLift;
            }
            (_lift, lift) = (lift, _lift);
            if (hasScopes) BeginScopes(components, coverOwnGraphics: false);
            if (!_clip.IsEmpty)
            {
                var children = node.Children;
                for (int i = 0; i < children.Count; i++) DrawNode(children[i]);
            }
            if (hasScopes) EndScopes(components, coverOwnGraphics: false);
            _lift = lift;
        }
        if (hasScopes) EndScopes(components, coverOwnGraphics: true);
    }

    private bool BeginScopes(IReadOnlyList<Component> components, bool coverOwnGraphics)
    {
        bool found = false;
        for (int i = 0; i < components.Count; i++)
        {
            if (components[i] is not PaintScope { Enabled: true } scope) continue;
            found = true;
            if (scope.CoversOwnGraphics != coverOwnGraphics) continue;
            SetPlace(scope.Node);
            scope.Begin(this);
        }
        return found;
    }

    private void EndScopes(IReadOnlyList<Component> components, bool coverOwnGraphics)
    {
        for (int i = components.Count - 1; i >= 0; i--)
            if (components[i] is PaintScope { Enabled: true } scope && scope.CoversOwnGraphics == coverOwnGraphics) scope.End(this);
    }

    private void DrawGraphic(Graphic graphic)
    {
        _opacity = _groupAlpha * graphic.Fade;
        if (_opacity <= 0) return;
        SetPlace(graphic.Node);
        _graphic = graphic;
        graphic.SettleScale(_xAxis.Length());
        try
        {
            if (graphic.Node.GetComponent<Shadow>() is { Enabled: true } shadow) DrawShadow(graphic, shadow);
            graphic.Paint(this);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"drawing {graphic.GetType().Name} on '{graphic.Node}'");
            graphic.Enabled = false;
        }
    }

    private void DrawShadow(Graphic graphic, Shadow shadow)
    {
        var origin = _origin;
        _origin += new Vector2(shadow.Offset.X, -shadow.Offset.Y) * Canvas.Scale;
        _silhouette = shadow.Color;
        graphic.Paint(this);
        _silhouette = null;
        _origin = origin;
    }

    private void SetPlace(Node node)
    {
        var world = node.WorldMatrix;
        float scale = Canvas.Scale;
        _xAxis = new Vector2(world.M11, -world.M12) * scale;
        _yAxis = new Vector2(world.M21, -world.M22) * scale;
        _origin = Canvas.Center + new Vector2(world.M41, -world.M42 - _lift) * scale;
        _isUpright = MathF.Abs(_xAxis.Y) < 1e-4f && MathF.Abs(_yAxis.X) < 1e-4f;
    }

    private Vector2 ToPixels(Vector2 local) => _origin + _xAxis * local.X + _yAxis * local.Y;

    public void PushAlpha(float alpha)
    {
        _alphas.Push(_groupAlpha);
        _groupAlpha *= Math.Clamp(alpha, 0, 1);
    }

    public void PopAlpha() => _groupAlpha = _alphas.Pop();

    /// <summary>Cuts off what lies outside; a turned rectangle cuts at its bounds.</summary>
    public void PushClip(Vector2 min, Vector2 max)
    {
        _clips.Push(_clip);
        Vector2 a = ToPixels(min), b = ToPixels(max), c = ToPixels(new Vector2(min.X, max.Y)), d = ToPixels(new Vector2(max.X, min.Y));
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        _clip = _clip.And(new ClipArea(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X), MathF.Round(high.Y)));
    }

    public void PopClip() => _clip = _clips.Pop();

    /// <summary>Stretches a picture over a local rectangle. Edges land on whole pixels unless the node is turned or scaled.</summary>
    public void Draw(Picture picture, Vector2 min, Vector2 max, Color tint) =>
        Draw(picture, min, max, picture.UvMin, picture.UvMax, tint);

    /// <summary>A filled rectangle.</summary>
    public void Fill(Vector2 min, Vector2 max, Color color) => Draw(Atlas.White, min, max, color);

    private void Draw(Picture picture, Vector2 min, Vector2 max, Vector2 uvMin, Vector2 uvMax, Color tint)
    {
        if (!Use(picture, tint)) return;
        var topLeft = ToPixels(new Vector2(min.X, max.Y));
        var bottomRight = ToPixels(new Vector2(max.X, min.Y));
        if (_isUpright)
        {
            if (IsAtRest) (topLeft, bottomRight) = OnWholePixels(picture, topLeft, bottomRight);
            Upright(topLeft, bottomRight, uvMin, uvMax);
            return;
        }
        Span<Corner> corners =
        [
            new(topLeft, uvMin),
            new(ToPixels(min), new Vector2(uvMin.X, uvMax.Y)),
            new(bottomRight, uvMax),
            new(ToPixels(max), new Vector2(uvMax.X, uvMin.Y)),
        ];
        Polygon(corners);
    }

    /// <summary>A picture that was made for this place keeps its size, or it would be blurred where a rectangle's edges round differently.</summary>
    private static (Vector2 TopLeft, Vector2 BottomRight) OnWholePixels(Picture picture, Vector2 topLeft, Vector2 bottomRight)
    {
        var (size, own) = (bottomRight - topLeft, new Vector2(picture.Width, picture.Height));
        topLeft = Round(topLeft);
        bool wasMadeForIt = picture.IsDrawnHere && MathF.Abs(size.X - own.X) < 1 && MathF.Abs(size.Y - own.Y) < 1;
        return (topLeft, wasMadeForIt ? topLeft + own : Round(topLeft + size));
    }

    /// <summary>The part of a picture that a bar, or the hand of a clock, has passed.</summary>
    public void DrawPart(Picture picture, Vector2 min, Vector2 max, Color tint, ImageFill fill, float amount)
    {
        if (amount <= 0) return;
        var (uvMin, uvMax) = (picture.UvMin, picture.UvMax);
        switch (fill)
        {
            case ImageFill.FromLeft:
                max.X = min.X + (max.X - min.X) * amount;
                uvMax.X = uvMin.X + (uvMax.X - uvMin.X) * amount;
                Draw(picture, min, max, uvMin, uvMax, tint);
                break;
            case ImageFill.FromRight:
                min.X = max.X - (max.X - min.X) * amount;
                uvMin.X = uvMax.X - (uvMax.X - uvMin.X) * amount;
                Draw(picture, min, max, uvMin, uvMax, tint);
                break;
            default:
                if (Use(picture, tint)) Sector(picture, min, max, amount, fill == ImageFill.Clockwise ? 1 : -1);
                break;
        }
    }

    /// <summary>A fan of triangles from the middle, with a corner wherever the hand passes one of the rectangle's.</summary>
    private void Sector(Picture picture, Vector2 min, Vector2 max, float amount, int direction)
    {
        Span<float> stops = [0.125f, 0.375f, 0.625f, 0.875f, 1];
        float from = 0;
        foreach (float stop in stops)
        {
            float to = Math.Min(stop, amount);
            if (to <= from) break;
            Span<Corner> triangle = [At(null), At(from), At(to)];
            Polygon(triangle);
            from = to;
        }

        Corner At(float? turn)
        {
            var share = new Vector2(0.5f, 0.5f);
            if (turn is { } t)
            {
                var hand = new Vector2(MathF.Sin(t * MathF.Tau) * direction, MathF.Cos(t * MathF.Tau));
                share += hand / (2 * Math.Max(MathF.Abs(hand.X), MathF.Abs(hand.Y)));
            }
            var uv = picture.UvMin + (picture.UvMax - picture.UvMin) * new Vector2(share.X, 1 - share.Y);
            return new Corner(ToPixels(min + (max - min) * share), uv);
        }
    }

    /// <summary>
    /// Draws a picture pixel by pixel, that many pixels right of and below a local point: for text. The point lands on a
    /// whole pixel, so that pictures which share it keep their distance.
    /// </summary>
    internal void DrawExact(Picture picture, Vector2 point, int right, int down, float pictureScale, Color tint)
    {
        if (!Use(picture, tint)) return;
        var corner = ToPixels(point);
        if (IsAtRest)
        {
            corner = Round(corner) + new Vector2(right, down);
            Upright(corner, corner + new Vector2(picture.Width, picture.Height), picture.UvMin, picture.UvMax);
            return;
        }
        Vector2 x = _xAxis / pictureScale, y = -_yAxis / pictureScale;
        corner += x * right + y * down;
        var (width, height) = (x * picture.Width, y * picture.Height);
        if (_isUpright)
        {
            Upright(corner, corner + width + height, picture.UvMin, picture.UvMax);
            return;
        }
        Span<Corner> corners =
        [
            new(corner, picture.UvMin),
            new(corner + height, new Vector2(picture.UvMin.X, picture.UvMax.Y)),
            new(corner + height + width, picture.UvMax),
            new(corner + width, new Vector2(picture.UvMax.X, picture.UvMin.Y)),
        ];
        Polygon(corners);
    }

    /// <summary>Corners keep their size, edges stretch along their side, the middle stretches both ways.</summary>
    internal void DrawSlices(SlicedPicture slices, Vector2 min, Vector2 max, Color tint)
    {
        var picture = slices.Picture;
        if (!Use(picture, tint)) return;
        float unit = 1 / slices.Scale, outset = slices.Outset * unit;
        if (IsAtRest) (min, max) = (ToLocal(Round(ToPixels(min))), ToLocal(Round(ToPixels(max))));
        Span<float> x = [min.X - outset, min.X - outset + slices.Left * unit, max.X + outset - slices.Right * unit, max.X + outset];
        Span<float> y = [max.Y + outset, max.Y + outset - slices.Top * unit, min.Y - outset + slices.Bottom * unit, min.Y - outset];
        Span<float> u = [0, slices.Left, picture.Width - slices.Right, picture.Width];
        Span<float> v = [0, slices.Top, picture.Height - slices.Bottom, picture.Height];
        var uvPerPixel = (picture.UvMax - picture.UvMin) / new Vector2(picture.Width, picture.Height);
        for (int row = 0; row < 3; row++)
        {
            if (v[row + 1] <= v[row]) continue;
            for (int column = 0; column < 3; column++)
            {
                if (u[column + 1] <= u[column]) continue;
                Span<Corner> corners = [At(column, row, x, y, u, v), At(column, row + 1, x, y, u, v), At(column + 1, row + 1, x, y, u, v), At(column + 1, row, x, y, u, v)];
                if (_isUpright) Upright(corners[0].Place, corners[2].Place, corners[0].Uv, corners[2].Uv);
                else Polygon(corners);
            }
        }

        Corner At(int column, int row, Span<float> x, Span<float> y, Span<float> u, Span<float> v) =>
            new(ToPixels(new Vector2(x[column], y[row])), picture.UvMin + new Vector2(u[column], v[row]) * uvPerPixel);
    }

    /// <summary>Only for upright nodes.</summary>
    private Vector2 ToLocal(Vector2 pixels) => new((pixels.X - _origin.X) / _xAxis.X, (pixels.Y - _origin.Y) / _yAxis.Y);

    private static Vector2 Round(Vector2 place) => new(MathF.Round(place.X), MathF.Round(place.Y));

    /// <summary>Sets texture, blending and colour; false when nothing would be seen.</summary>
    private bool Use(Picture picture, Color tint)
    {
        if (_silhouette is { } shade) tint = shade.WithAlpha(shade.A * tint.A);
        float alpha = tint.A * _opacity;
        if (alpha <= 0 || !picture.IsAlive) return false;
        picture.MarkUsed();
        float light = picture.IsPremultiplied ? alpha * 255 : 255;
        var color = new Color32(Part(tint.R * light), Part(tint.G * light), Part(tint.B * light), Part(alpha * 255));
        if (_isRecording && RecordsLive(picture, color)) return true;
        Use(picture, color);
        return true;

        static byte Part(float part) => (byte)(Math.Clamp(part, 0, 255) + 0.5f);
    }

    private bool RecordsLive(Picture picture, Color32 color)
    {
        (_livePicture, _liveColor) = (picture.IsLive ? picture : null, color);
        if (picture.IsLive) _resting.CloseLayer();
        else _resting.OpenLayer();
        return picture.IsLive;
    }

    private void Use(Picture picture, Color32 color)
    {
        if (picture.IsPremultiplied != _blendsPremultiplied) SwitchBlending(picture.IsPremultiplied);
        Rlgl.SetTexture(picture.TextureId);
        Rlgl.Color4ub(color.R, color.G, color.B, color.A);
    }

    internal void Put(Picture picture, Corner a, Corner b, Corner c, Corner d, Color32 color)
    {
        Use(picture, color);
        Quad(a, b, c, d);
    }

    private void SwitchBlending(bool premultiplied)
    {
        _blendsPremultiplied = premultiplied;
        if (!premultiplied)
            Rlgl.SetBlendFactorsSeparate(Rlgl.SRC_ALPHA, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.ONE, Rlgl.ONE_MINUS_SRC_ALPHA, Rlgl.FUNC_ADD, Rlgl.FUNC_ADD);
        Rlgl.SetBlendMode(premultiplied ? BlendMode.AlphaPremultiply : BlendMode.CustomSeparate);
    }

    private void Upright(Vector2 a, Vector2 b, Vector2 uvA, Vector2 uvB)
    {
        if (a.X > b.X) (a.X, b.X, uvA.X, uvB.X) = (b.X, a.X, uvB.X, uvA.X);
        if (a.Y > b.Y) (a.Y, b.Y, uvA.Y, uvB.Y) = (b.Y, a.Y, uvB.Y, uvA.Y);
        if (a.X >= _clip.Right || b.X <= _clip.Left || a.Y >= _clip.Bottom || b.Y <= _clip.Top || a.X >= b.X || a.Y >= b.Y) return;

        var uvPerPixel = (uvB - uvA) / (b - a);
        if (a.X < _clip.Left) { uvA.X += (_clip.Left - a.X) * uvPerPixel.X; a.X = _clip.Left; }
        if (a.Y < _clip.Top) { uvA.Y += (_clip.Top - a.Y) * uvPerPixel.Y; a.Y = _clip.Top; }
        if (b.X > _clip.Right) { uvB.X -= (b.X - _clip.Right) * uvPerPixel.X; b.X = _clip.Right; }
        if (b.Y > _clip.Bottom) { uvB.Y -= (b.Y - _clip.Bottom) * uvPerPixel.Y; b.Y = _clip.Bottom; }
        Emit(new Corner(a, uvA), new Corner(new Vector2(a.X, b.Y), new Vector2(uvA.X, uvB.Y)), new Corner(b, uvB), new Corner(new Vector2(b.X, a.Y), new Vector2(uvB.X, uvA.Y)));
    }

    /// <summary>Cuts a convex polygon at the four clip edges, then draws it as a fan.</summary>
    private void Polygon(ReadOnlySpan<Corner> corners)
    {
        Span<Corner> first = stackalloc Corner[12], second = stackalloc Corner[12];
        corners.CopyTo(first);
        int count = corners.Length;
        for (int edge = 0; edge < 4; edge++)
        {
            count = Cut(first[..count], second, edge);
            var swap = first;
            first = second;
            second = swap;
        }
        for (int i = 1; i + 1 < count; i += 2) Emit(first[0], first[i], first[i + 1], first[Math.Min(i + 2, count - 1)]);
    }

    private int Cut(ReadOnlySpan<Corner> corners, Span<Corner> kept, int edge)
    {
        int count = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            var (current, next) = (corners[i], corners[(i + 1) % corners.Length]);
            float depth = Depth(current.Place, edge), nextDepth = Depth(next.Place, edge);
            if (depth >= 0) kept[count++] = current;
            if (depth >= 0 == nextDepth >= 0) continue;
            float share = depth / (depth - nextDepth);
            kept[count++] = new Corner(Vector2.Lerp(current.Place, next.Place, share), Vector2.Lerp(current.Uv, next.Uv, share));
        }
        return count;
    }

    private float Depth(Vector2 place, int edge) => edge switch
    {
        0 => place.X - _clip.Left,
        1 => _clip.Right - place.X,
        2 => place.Y - _clip.Top,
        _ => _clip.Bottom - place.Y,
    };

    private void Emit(Corner a, Corner b, Corner c, Corner d)
    {
        if (_livePicture != null) _resting.AddLive(_livePicture, a, b, c, d, _liveColor);
        else
        {
            if (_isRecording) _resting.Cover(a, b, c, d);
            Quad(a, b, c, d);
        }
    }

    private static void Quad(Corner a, Corner b, Corner c, Corner d)
    {
        Rlgl.Begin(DrawMode.Quads);
        Rlgl.TexCoord2f(a.Uv.X, a.Uv.Y);
        Rlgl.Vertex2f(a.Place.X, a.Place.Y);
        Rlgl.TexCoord2f(b.Uv.X, b.Uv.Y);
        Rlgl.Vertex2f(b.Place.X, b.Place.Y);
        Rlgl.TexCoord2f(c.Uv.X, c.Uv.Y);
        Rlgl.Vertex2f(c.Place.X, c.Place.Y);
        Rlgl.TexCoord2f(d.Uv.X, d.Uv.Y);
        Rlgl.Vertex2f(d.Place.X, d.Place.Y);
        Rlgl.End();
    }
}
