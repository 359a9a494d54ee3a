/*
 * Collects vertices and triangle indices in two lists that Build hands to a new Mesh. Box is made
 * of Quads, and Quad of Add and Triangle. The lists are not emptied by Build, so a later mesh from
 * the same builder holds the earlier shapes too.
 */
using System.Numerics;
using System.Runtime.InteropServices;

namespace Klavern.Engine;

/// <summary>Puts simple shapes together into one mesh: rails, gates, ground, stands.</summary>
public sealed class MeshBuilder
{
    private readonly List<MeshVertex> _vertices = [];
    private readonly List<ushort> _indices = [];

    /// <summary>The colour of what is added next.</summary>
    public Color Paint { get; set; } = Color.White;

    /// <summary>Corners counter-clockwise seen from the front, in a right-handed view as modelling tools have it.</summary>
    public MeshBuilder Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 uvMin = default, Vector2? uvMax = null)
    {
        var normal = Vector3.Normalize(Vector3.Cross(b - a, d - a));
        var max = uvMax ?? Vector2.One;
        int first = _vertices.Count;
        // V runs downwards: the a-b edge gets the largest v and the c-d edge the smallest.
        Add(a, normal, new Vector2(uvMin.X, max.Y));
        Add(b, normal, max);
        Add(c, normal, new Vector2(max.X, uvMin.Y));
        Add(d, normal, uvMin);
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
        return this;
    }

    public MeshBuilder Box(Vector3 min, Vector3 max)
    {
        var (center, half) = ((min + max) / 2, (max - min) / 2);
        foreach (var outwards in (Vector3[])[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            // Shifting the components gives an axis at right angles. For +X, u is +Z and v is -Y,
            // and u × v is +X again, so the corners run counter-clockwise seen from outside.
            var u = new Vector3(outwards.Y, outwards.Z, outwards.X);
            var v = Vector3.Cross(outwards, u);
            Quad(At(-u - v), At(u - v), At(u + v), At(v - u));

            Vector3 At(Vector3 corner) => center + (outwards + corner) * half;
        }
        return this;
    }

    /// <summary>
    /// Returns the index that Triangle expects.
    /// </summary>
    public int Add(Vector3 position, Vector3 normal, Vector2 uv = default)
    {
        _vertices.Add(new MeshVertex(position, normal, uv, Paint));
        return _vertices.Count - 1;
    }

    public void Triangle(int a, int b, int c)
    {
        // Indices hold 16 bits; Mesh throws above 65536 vertices, before a wrapped index could be
        // drawn.
        _indices.Add((ushort)a);
        _indices.Add((ushort)b);
        _indices.Add((ushort)c);
    }

    public Mesh Build(string name) => new(name, CollectionsMarshal.AsSpan(_vertices), CollectionsMarshal.AsSpan(_indices));
}
