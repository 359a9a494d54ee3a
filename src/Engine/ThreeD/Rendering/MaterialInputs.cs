using System.Numerics;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>Sets a shader's uniforms from a material.</summary>
internal static class MaterialInputs
{
    /// <param name="isFlipped">The view turns the winding of triangles over.</param>
    public static void Apply(Material material, ShaderProgram program, bool isFlipped)
    {
        program.Set(program.Color, material.Color);
        program.Set(program.UvArea, UvAreaOf(material));
        BindTexture(program, program.MainTexture, slot: 0, material.MainTexture?.Id ?? 0);
        int slot = 2;
        foreach (var property in program.Properties)
        {
            switch (property.Kind)
            {
                case ShaderProgram.PropertyKind.Number:
                    program.Set(property.Location, material.GetNumber(property.Name) ?? property.Preset);
                    break;
                case ShaderProgram.PropertyKind.Color:
                    program.Set(property.Location, material.GetColor(property.Name) ?? Color.White);
                    break;
                default:
                    BindTexture(program, property.Location, slot++, material.GetTexture(property.Name)?.Id ?? 0);
                    break;
            }
        }
        if (material.IsTwoSided)
        {
            Rlgl.DisableBackfaceCulling();
            return;
        }
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetCullFace(isFlipped ? 0 : 1);
    }

    public static void BindTexture(ShaderProgram program, int location, int slot, uint texture)
    {
        if (location < 0) return;
        program.Set(location, slot);
        Rlgl.ActiveTextureSlot(slot);
        Rlgl.EnableTexture(texture == 0 ? Rlgl.GetTextureIdDefault() : texture);
    }

    /// <summary>Scale and offset of a material's texture coordinates. A render texture stands on its head, so it is turned here.</summary>
    private static Vector4 UvAreaOf(Material material)
    {
        var (scale, offset) = (material.TextureScale, material.TextureOffset);
        return material.MainTexture is { IsUpsideDown: true }
            ? new Vector4(scale.X, -scale.Y, offset.X, 1 - offset.Y)
            : new Vector4(scale, offset.X, offset.Y);
    }
}
