namespace Klavern.Engine;

/// <summary>One draw call: a part of a mesh that a camera or the sun sees.</summary>
internal readonly record struct DrawItem(Renderer Renderer, Mesh Mesh, int Part, Material? Material, Ball Bounds, float Distance, bool IsFramed)
{
    private const float GroundRadius = 20, BandWidth = 4;

    /// <summary>
    /// The drawing order: from near to far in broad bands, so that little is drawn that something covers later; ground and buildings come last.
    /// Within a band, things of one shader and one material follow each other, in every run in the same order: it decides what shows where two things
    /// touch.
    /// </summary>
    public long SortKey { get; } = Material == null ? 0 :
        ((Bounds.Radius > GroundRadius ? 255 : Math.Min((long)(Distance / BandWidth), 254)) << 54)
        | ((long)Shaders.NumberOf(Material.Shader) << 28) | (long)(Material.Number & 0xfffffff);
}
