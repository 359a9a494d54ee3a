using Raylib_cs;

namespace Klavern.Engine;

/// <summary>A texture that is drawn into, by a camera or by the interface.</summary>
public sealed class RenderTexture : Texture
{
    private uint _framebuffer, _color, _depth;

    public RenderTexture(int width, int height, bool hasDepth = true, bool isPremultiplied = false) : base(width, height)
    {
        IsPremultiplied = isPremultiplied;
        unsafe { _color = Rlgl.LoadTexture(null, Width, Height, PixelFormat.UncompressedR8G8B8A8, 1); }
        ApplySampling(_color);
        _framebuffer = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(_framebuffer, _color, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
        if (hasDepth)
        {
            _depth = Rlgl.LoadTextureDepth(Width, Height, true);
            Rlgl.FramebufferAttach(_framebuffer, _depth, FramebufferAttachType.Depth, FramebufferAttachTextureType.Renderbuffer, 0);
        }
        if (!Rlgl.FramebufferComplete(_framebuffer)) EngineLog.Error($"A render texture of {Width} x {Height} could not be made.");
        Rlgl.DisableFramebuffer();
    }

    public override uint Id => _color;

    /// <summary>True while a camera draws into it frame by frame; a still one calls <see cref="Canvas.Invalidate"/> after drawing.</summary>
    public new bool IsLive { get => base.IsLive; set => base.IsLive = value; }

    internal override bool IsPremultiplied { get; }
    internal override bool IsUpsideDown => true;

    /// <summary>Everything drawn until <see cref="End"/> lands here. The caller sets its own matrices.</summary>
    public void Begin()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.Viewport(0, 0, Width, Height);
    }

    public void End()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport(0, 0, (int)Canvas.Pixels.X, (int)Canvas.Pixels.Y);
    }

    /// <summary>Reads the picture back, top row first. Slow: for snapshots.</summary>
    public override unsafe Color32[] GetPixels()
    {
        Rlgl.DrawRenderBatchActive();
        var data = (Color32*)Rlgl.ReadTexturePixels(_color, Width, Height, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new Color32[Width * Height];
        for (int y = 0; y < Height; y++)
            new ReadOnlySpan<Color32>(data + (Height - 1 - y) * Width, Width).CopyTo(pixels.AsSpan(y * Width));
        Raylib.MemFree(data);
        return pixels;
    }

    protected override void Free()
    {
        Rlgl.DrawRenderBatchActive();
        Rlgl.UnloadFramebuffer(_framebuffer);
        Rlgl.UnloadTexture(_color);
        _framebuffer = _color = _depth = 0;
    }
}
