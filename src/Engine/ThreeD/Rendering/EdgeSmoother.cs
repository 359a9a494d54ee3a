using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Post-process anti-aliasing: what supersampling would do, at a quarter more instead of four times the price.</summary>
internal static class EdgeSmoother
{
    private const string WholePicture =
        "#version 330\nlayout(location = 2) in vec2 corner;\nvoid main() { gl_Position = vec4(corner * 2.0 - 1.0, 0.0, 1.0); }\n";

    private static readonly Lazy<ShaderProgram> Program = new(() =>
        new ShaderProgram("edges", WholePicture, "#version 330\n" + Shaders.ReadText(typeof(EdgeSmoother).Assembly, "edges.glsl"), ""));

    public static void Smooth(RenderTexture from, RenderTexture to)
    {
        Rlgl.EnableFramebuffer(to.Framebuffer);
        Rlgl.DisableDepthTest();
        Rlgl.DisableColorBlend();
        Rlgl.DisableBackfaceCulling();
        var program = Program.Value;
        program.Use();
        program.Set(program.Locate("picture"), 0);
        Rlgl.ActiveTextureSlot(0);
        Rlgl.EnableTexture(from.Id);
        CardBuffer.Mesh.Bind();
        CardBuffer.Mesh.DrawPart(0);
    }
}
