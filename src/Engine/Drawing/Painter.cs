using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// The 2D renderer. It walks the interface depth-first and hands itself to each graphic, which draws in the local units of its node; matrix, alpha
/// and clip are applied here.
/// </summary>
public sealed partial class Painter
{
    /// <summary>Frames without a change after which the interface is cached as a picture: a text that changes every other frame never is.</summary>
    private const int FramesUntilRest = 3;

    private readonly Stack<float> _alphas = new();
    private readonly Stack<(ClipArea, Rounding)> _clips = new();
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

    /// <summary>A clipping rectangle, in pixels of the drawn picture, from its top left.</summary>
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
    internal Vector2 SizeInPixels(Vector2 min, Vector2 max)
    {
        if (!IsAtRest) return Round(Vector2.Abs(max - min) * SettledScale);
        var (low, high) = OnWholePixels(ToPixels(min), ToPixels(max));
        return high - low;
    }

    internal void DrawInterface()
    {
        _framesAtRest = Canvas.IsStale ? 0 : _framesAtRest + 1;
        Canvas.MarkDrawn();
        Atlas.Shrink();
        if (_framesAtRest < FramesUntilRest) _resting.Forget();
        else if (_framesAtRest == FramesUntilRest) Record();

        Begin2D((int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
        _blendsPremultiplied = true;
        (_clip, _opacity) = (new ClipArea(0, 0, Canvas.Pixels.X, Canvas.Pixels.Y), 1);
        _surround.Draw(this, alpha: 1 - Canvas.PanelShare);
        if (_resting.IsReady) _resting.Draw(this);
        else DrawTree();
        End2D();
    }

    /// <summary>After frames that were not drawn: what has zoomed meanwhile counts as at rest, and is drawn sharp at once.</summary>
    internal void SettleScales()
    {
        foreach (var graphic in World.FindAll<Graphic>())
        {
            SetPlace(graphic.Node);
            if (_xAxis != Vector2.Zero) graphic.SettleScale(_xAxis.Length());
        }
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
        _clip = _canvasClip = new ClipArea(x, y, x + width, y + height);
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
        Rlgl.EnableColorBlend();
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
            PaintUpToWindow(graphic);
        }
        catch (Exception e)
        {
            EngineLog.Exception(e, $"drawing {graphic.GetType().Name} on '{graphic.Node}'");
            _silhouette = null;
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
    public void PushClip(Vector2 min, Vector2 max, float radius = 0)
    {
        _clips.Push((_clip, _rounding));
        Vector2 a = ToPixels(min), b = ToPixels(max), c = ToPixels(new Vector2(min.X, max.Y)), d = ToPixels(new Vector2(max.X, min.Y));
        var low = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var high = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        var area = new ClipArea(MathF.Round(low.X), MathF.Round(low.Y), MathF.Round(high.X), MathF.Round(high.Y));
        _clip = _clip.And(area);
        float largest = Math.Min(area.Right - area.Left, area.Bottom - area.Top) / 2;
        if (radius > 0) _rounding = new Rounding(area, (int)Math.Min(MathF.Round(radius * _xAxis.Length()), largest));
    }

    public void PopClip() => (_clip, _rounding) = _clips.Pop();

    /// <summary>Draws all that follows that many canvas units further up.</summary>
    internal void Lift(float way) => _lift += way;
}
