/*
 * Draws meshes into a texture with the Flat variant of their material's shader. Paint and FillGaps
 * share one path: Begin binds and prepares the target, the mesh is bound, Draw sets up the program
 * and issues the call, and the framebuffer is released at the end.
 */
using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Bakes surfaces into textures: their colours and ambient occlusion, without light.</summary>
internal static class SurfacePainter
{
    private static readonly Vector4 Whole = new(0, 0, 1, 1);

    public static void Paint(RenderTexture picture, IEnumerable<DistantPiece> pieces, bool clears)
    {
        Begin(picture, clears);
        foreach (var piece in pieces)
        {
            piece.Renderer.Mesh!.Bind();
            Draw(piece.Renderer.Mesh, piece.Part, piece.Renderer.Materials[piece.Part], piece.Area);
        }
        Rlgl.DisableFramebuffer();
    }

    /// <summary>Widens everything that was painted by some 15 pixels into what is still empty.</summary>
    public static void FillGaps(RenderTexture picture)
    {
        using var other = new RenderTexture(picture.Width, picture.Height, hasDepth: false);
        var (from, to) = (picture, other);
        // Each pass reads one texture and writes the other, then they swap. The reaches add up to
        // 1 + 2 + 4 + 8 = 15 pixels, and the even number of passes makes the last one write into
        // picture; an odd number would leave the result in the temporary texture.
        foreach (int step in (int[])[1, 2, 4, 8])
        {
            var grow = new Material("Grow") { MainTexture = from };
            grow.SetNumber("stepX", (float)step / picture.Width);
            grow.SetNumber("stepY", (float)step / picture.Height);
            Begin(to, clears: false);
            CardBuffer.Mesh.Bind();
            Draw(CardBuffer.Mesh, 0, grow, Whole);
            Rlgl.DisableFramebuffer();
            (from, to) = (to, from);
        }
    }

    private static void Begin(RenderTexture picture, bool clears)
    {
        Rlgl.EnableFramebuffer(picture.Framebuffer);
        Rlgl.Viewport(0, 0, picture.PixelWidth, picture.PixelHeight);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        if (!clears) return;
        Rlgl.ClearColor(0, 0, 0, 0);
        Rlgl.ClearScreenBuffers();
    }

    private static void Draw(Mesh mesh, int part, Material material, Vector4 area)
    {
        var program = Shaders.Get(material.Shader, ShaderForm.Flat);
        // Must precede the uniforms below, which go to the program in use.
        program.Use();
        program.Set(program.Locate("area"), area);
        MaterialInputs.Apply(material, program, isFlipped: false);
        Rlgl.DisableBackfaceCulling();
        mesh.DrawPart(part);
    }
}
