namespace Klavern.Engine;

/// <summary>The variants that one shader is compiled in, so that no drawing pays for what it does not use.</summary>
[Flags]
internal enum ShaderForm
{
    Plain = 0,
    Skinned = 1,
    Instanced = 2,
    Shadow = 4,
    TakesShadows = 8,
    SoftShadows = 16,
    Lamps = 32,
    /// <summary>Billboards: many small pictures that face the camera.</summary>
    Cards = 64,
    /// <summary>Bakes the surface itself into a texture.</summary>
    Flat = 128,
}
