using Klavern.Engine;

namespace Klavern;

/// <summary>A mesh with its baked light, still in the computer's own memory.</summary>
internal sealed record BakedMesh(MeshVertex[] Vertices, ushort[] Indices)
{
    public Mesh Upload(string name) => new(name, Vertices, Indices);
}
