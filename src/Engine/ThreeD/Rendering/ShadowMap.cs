using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>The shadow map: the scene's depth as the sun sees it, drawn anew for each camera around what it sees.</summary>
internal sealed class ShadowMap
{
    private readonly uint _framebuffer;

    public ShadowMap(int size)
    {
        Size = size;
        _framebuffer = Rlgl.LoadFramebuffer();
        Texture = Rlgl.LoadTextureDepth(size, size, false);
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.FramebufferAttach(_framebuffer, Texture, FramebufferAttachType.Depth, FramebufferAttachTextureType.Texture2D, 0);
        if (!Rlgl.FramebufferComplete(_framebuffer)) EngineLog.Error("The shadow map is incomplete.");
        Rlgl.DisableFramebuffer();
    }

    public int Size { get; }
    public uint Texture { get; }

    /// <summary>From the world into the map; x, y and depth in -1..1.</summary>
    public Matrix4x4 SunView { get; private set; }

    public void Aim(Vector3 towardsSun, Ball lit)
    {
        const float Behind = 60;
        var rotation = Angles.Look(-towardsSun, MathF.Abs(towardsSun.Y) > 0.99f ? Vector3.UnitZ : Vector3.UnitY);
        // Whole steps in size and place keep the edges from crawling while the camera moves.
        float radius = MathF.Ceiling(lit.Radius * 2) / 2, texel = radius * 2 / Size;
        var seen = Vector3.Transform(lit.Center, Quaternion.Inverse(rotation));
        seen = new Vector3(MathF.Round(seen.X / texel) * texel, MathF.Round(seen.Y / texel) * texel, seen.Z);
        var eye = Vector3.Transform(seen, rotation) + towardsSun * (radius + Behind);
        SunView = Projections.View(eye, rotation) * Projections.Orthographic(radius * 2, radius * 2, 0.1f, radius * 2 + Behind + 20);
    }

    /// <summary>The framebuffer takes the texture along.</summary>
    public void Free() => Rlgl.UnloadFramebuffer(_framebuffer);

    public void Begin()
    {
        Rlgl.EnableFramebuffer(_framebuffer);
        Rlgl.Viewport(0, 0, Size, Size);
        Rlgl.ClearScreenBuffers();
    }
}
