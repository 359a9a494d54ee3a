using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>Dark patches that fade to their rim, for contact shadows: where a thing keeps the light from its surroundings off a wall or the ground.</summary>
internal static class SoftShade
{
    private const int Size = 64;

    public static Material Material => field ??= new(Shaders.Unlit) { MainTexture = Paint(), IsTransparent = true, IsTwoSided = true };

    /// <param name="u">With <paramref name="v"/>, from its middle to its rim.</param>
    /// <param name="depth">1 is black in the middle.</param>
    /// <param name="part">Below 1, only so much of the patch's middle fills the rectangle.</param>
    public static MeshBuilder Shade(this MeshBuilder shades, Vector3 middle, Vector3 u, Vector3 v, float depth, float part = 1)
    {
        shades.Paint = new Color(0.04f, 0.03f, 0.02f, depth);
        return shades.Quad(middle - u - v, middle + u - v, middle + u + v, middle - u + v, new Vector2(0.5f - part / 2), new Vector2(0.5f + part / 2));
    }

    private static Texture Paint() => new(Size, Size, Bitmap.Paint(Size, Size, (x, y) =>
        new Vector4(1, 1, 1, Curves.Smooth(0.97f, 0.15f, (new Vector2(x + 0.5f, y + 0.5f) * 2 / Size - Vector2.One).Length()))).Pixels);
}
