using Raylib_cs;

namespace Klavern.Engine;

/// <summary>A render target: a texture that is drawn into, by a camera or by the interface.</summary>
public sealed class RenderTexture : Texture
{
    private readonly RenderTexture? _unsmoothed;
    private uint _framebuffer, _color, _depth;

    /// <param name="smoothing">
    /// Draws at so many times the size: shown at its own size, edges are then smooth. The library smooths no edges in textures.
    /// </param>
    /// <param name="softensEdges">The cheap way to smooth edges: cameras draw into a picture of its own, from which this one is made.</param>
    public RenderTexture(int width, int height, bool hasDepth = true, bool isPremultiplied = false, int smoothing = 1, bool softensEdges = false)
        : base(width, height)
    {
        if (softensEdges) (_unsmoothed, hasDepth) = (new RenderTexture(width, height, hasDepth), false);
        IsPremultiplied = isPremultiplied;
        Smoothing = smoothing;

        // Tests play without a window: there, only the size is known.
        if (!GameWindow.IsOpen) return;
        unsafe { _color = Rlgl.LoadTexture(null, PixelWidth, PixelHeight, PixelFormat.UncompressedR8G8B8A8, 1); }
        Census.RenderTargets++;
        ApplySampling(_color);
        _framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(_framebuffer, _color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            _depth = Rlgl.LoadTextureDepth(PixelWidth, PixelHeight, true);
            Rlgl.FramebufferAttach(_framebuffer, _depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        if (!Rlgl.FramebufferComplete(_framebuffer)) EngineLog.Error($"A render texture of {Width} x {Height} could not be made.");
        Rlgl.DisableFramebuffer();
    }

    public override uint Id => _color;
    public int Smoothing { get; }

    /// <summary>True when the view that shows it swaps left and right.</summary>
    public bool IsShownMirrored { get; set; }

    /// <summary>What cameras draw into: where edges are softened, a picture of its own, from which this one is made.</summary>
    internal RenderTexture CameraTarget => _unsmoothed ?? this;

    internal uint Framebuffer => _framebuffer;
    internal int PixelWidth => Width * Smoothing;
    internal int PixelHeight => Height * Smoothing;

    /// <summary>True while a camera draws into it frame by frame; a still one calls <see cref="Canvas.Invalidate"/> after drawing.</summary>
    public new bool IsLive
    {
        get => base.IsLive;
        set
        {
            if (base.IsLive == value) return;
            base.IsLive = value;
            Canvas.Invalidate();
        }
    }

    internal override bool IsPremultiplied { get; }
    internal override bool IsUpsideDown => true;
    internal override long Bytes => _color == 0 ? 0 : (_depth == 0 ? 4L : 8L) * PixelWidth * PixelHeight;

    /// <summary>Everything drawn until <see cref="End"/> lands here. The caller sets its own matrices.</summary>
    public void Begin()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.Viewport(0, 0, PixelWidth, PixelHeight);
    }

    public void End()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
    }

    /// <summary>
    /// Nothing is drawn into it any more. On a software renderer it is shown far faster then: each use of a texture
    /// that still has a framebuffer waits for unfinished drawing.
    /// </summary>
    internal void Seal()
    {
        Rlgl.UnloadFramebuffer(_framebuffer);
        _framebuffer = 0;
    }

    /// <summary>Takes over the finished picture of a camera, with softer edges.</summary>
    internal void TakeFromCamera()
    {
        if (_unsmoothed != null) EdgeSmoother.Smooth(_unsmoothed, this);
    }

    /// <summary>Reads the picture back at its own size, top row first, not premultiplied. Slow: for snapshots.</summary>
    public override unsafe Color32[] GetPixels()
    {
        if (_color == 0) return new Color32[Width * Height];
        Rlgl.DrawRenderBatchActive();
        var data = (Color32*)Rlgl.ReadTexturePixels(_color, PixelWidth, PixelHeight, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new Color32[Width * Height];
        for (int y = 0; y < Height; y++)
            for (int x = 0; x < Width; x++)
                pixels[y * Width + x] = Average(data + (Height - 1 - y) * Smoothing * PixelWidth + x * Smoothing);
        Raylib.MemFree(data);
        return pixels;
    }

    private unsafe Color32 Average(Color32* corner)
    {
        int r = 0, g = 0, b = 0, a = 0;
        for (int y = 0; y < Smoothing; y++)
            for (int x = 0; x < Smoothing; x++)
            {
                var pixel = corner[y * PixelWidth + x];
                (r, g, b, a) = (r + pixel.R, g + pixel.G, b + pixel.B, a + pixel.A);
            }
        int count = Smoothing * Smoothing, full = IsPremultiplied ? a : count * 255;
        return full == 0 ? default : new Color32(Part(r), Part(g), Part(b), (byte)(a / count));

        byte Part(int sum) => (byte)Math.Min(255, (sum * 255 + full / 2) / full);
    }

    protected override void Free()
    {
        if (_color == 0) return;
        _unsmoothed?.Dispose();
        Rlgl.DrawRenderBatchActive();
        if (_framebuffer != 0) Rlgl.UnloadFramebuffer(_framebuffer);
        Rlgl.UnloadTexture(_color);
        Census.RenderTargets--;
        _framebuffer = _color = _depth = 0;
    }
}
