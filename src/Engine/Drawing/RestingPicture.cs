using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// A render cache: an interface on which nothing changes is kept as one picture for each stretch between live ones: a running 3D view shows through
/// without the panels above it being drawn anew.
/// </summary>
internal sealed class RestingPicture
{
    /// <summary>With more live pictures among the panels, keeping the stretches between them costs more than it saves.</summary>
    private const int MostLayers = 4;

    private readonly List<RenderTexture> _layers = [];
    private bool _isTooMixed;
    private readonly List<Item> _items = [];
    private RenderTexture? _openLayer;
    private Vector2 _low, _high;

    /// <summary>A region of a layer or of a live picture, as it stands in the window.</summary>
    private readonly record struct Item(Picture Picture, Corner A, Corner B, Corner C, Corner D, Color32 Color);

    public bool IsReady { get; private set; }

    public void Forget() => IsReady = false;

    public void Begin()
    {
        Free();
        _items.Clear();
        _isTooMixed = false;
    }

    public void End()
    {
        CloseLayer();
        if (_isTooMixed) Free();
        else IsReady = true;
    }

    public void Free()
    {
        foreach (var layer in _layers) layer.Discard();
        _layers.Clear();
        IsReady = false;
    }

    /// <summary>Begins a cached layer: what is drawn from now on is kept.</summary>
    public void OpenLayer()
    {
        if (_openLayer != null) return;
        if (_layers.Count == MostLayers)
        {
            _isTooMixed = true;
            _layers[0].Discard();
            _layers.RemoveAt(0);
        }
        _openLayer = new RenderTexture((int)Canvas.Pixels.X, (int)Canvas.Pixels.Y, hasDepth: false, isPremultiplied: true);
        _layers.Add(_openLayer);
        _openLayer.Begin();
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
        (_low, _high) = (Canvas.Pixels, Vector2.Zero);
    }

    /// <summary>Ends the cached layer: what is drawn from now on changes by itself.</summary>
    public void CloseLayer()
    {
        if (_openLayer == null) return;
        _openLayer.End();
        _openLayer.Seal();
        var picture = new Picture(_openLayer);
        _openLayer = null;
        if (_high.X <= _low.X || _high.Y <= _low.Y) return;

        var (min, max) = (new Vector2(MathF.Floor(_low.X), MathF.Floor(_low.Y)), new Vector2(MathF.Ceiling(_high.X), MathF.Ceiling(_high.Y)));
        _items.Add(new Item(picture, At(min.X, min.Y), At(min.X, max.Y), At(max.X, max.Y), At(max.X, min.Y), new Color32(255, 255, 255)));

        Corner At(float x, float y) => new(new Vector2(x, y), new Vector2(x, Canvas.Pixels.Y - y) / Canvas.Pixels);
    }

    public void Cover(Corner a, Corner b, Corner c, Corner d)
    {
        _low = Vector2.Min(_low, Vector2.Min(Vector2.Min(a.Place, b.Place), Vector2.Min(c.Place, d.Place)));
        _high = Vector2.Max(_high, Vector2.Max(Vector2.Max(a.Place, b.Place), Vector2.Max(c.Place, d.Place)));
    }

    public void AddLive(Picture picture, Corner a, Corner b, Corner c, Corner d, Color32 color) =>
        _items.Add(new Item(picture, a, b, c, d, color));

    public void Draw(Painter painter)
    {
        foreach (var item in _items)
            if (item.Picture.IsAlive) painter.Put(item.Picture, item.A, item.B, item.C, item.D, item.Color);
    }
}
