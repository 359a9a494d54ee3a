using System.Buffers;
using System.Numerics;
using System.Runtime.InteropServices;
using Klavern.Engine.Modelling;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// Triangles in the graphics memory, in one or more parts that take one material each. Renderers share it. It stays for the whole run, so whoever
/// makes one keeps it for the next time.
/// </summary>
public sealed class Mesh
{
    private readonly uint _array, _vertices, _indices;
    private readonly (int First, int Count)[] _parts;

    public unsafe Mesh(string name, ReadOnlySpan<MeshVertex> vertices, ReadOnlySpan<ushort> indices, params (int First, int Count)[] parts)
    {
        if (vertices.Length > ushort.MaxValue + 1) throw new ArgumentException($"The mesh '{name}' has {vertices.Length} vertices; 65536 are the most.");
        Name = name;
        _parts = parts.Length == 0 ? [(0, indices.Length)] : parts;
        TriangleCount = indices.Length / 3;
        Bounds = BoundsOf(vertices);

        // Tests play without a window: there, only the shape is known.
        if (!GameWindow.IsOpen) return;
        Census.Meshes++;
        _array = Rlgl.LoadVertexArray();
        Rlgl.EnableVertexArray(_array);
        fixed (MeshVertex* data = vertices) _vertices = Rlgl.LoadVertexBuffer(data, vertices.Length * sizeof(MeshVertex), false);
        MeshVertex.DescribeLayout();
        fixed (ushort* data = indices) _indices = Rlgl.LoadVertexBufferElement(data, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    public string Name { get; }
    public int TriangleCount { get; }
    public int PartCount => _parts.Length;

    /// <summary>Around the mesh at rest, in its own space.</summary>
    public Ball Bounds { get; }

    /// <summary>Several pieces of one model in one mesh; each becomes a part with a material of its own.</summary>
    public static Mesh FromModel(string name, params ReadOnlySpan<SkinnedMeshData> pieces)
    {
        var vertices = new List<MeshVertex>();
        var indices = new List<ushort>();
        var parts = new List<(int, int)>();
        foreach (var piece in pieces)
        {
            int firstVertex = vertices.Count;
            parts.Add((indices.Count, piece.Indices.Length));
            for (int i = 0; i < piece.Positions.Length; i++) vertices.Add(MeshVertex.Of(piece, i));
            foreach (ushort index in piece.Indices) indices.Add((ushort)(firstVertex + index));
        }
        return new Mesh(name, CollectionsMarshal.AsSpan(vertices), CollectionsMarshal.AsSpan(indices), [.. parts]);
    }

    internal void Bind() => Rlgl.EnableVertexArray(_array);

    internal unsafe void DrawPart(int part)
    {
        var (first, count) = _parts[part];
        Rlgl.DrawVertexArrayElements(first, count, null);
    }

    /// <summary>Once for each entry of the buffer. The mesh may be shared, so the buffer is bound anew for every draw.</summary>
    internal unsafe void DrawPartInstanced(int part, uint buffer, int instances)
    {
        var (first, count) = _parts[part];
        Rlgl.EnableVertexBuffer(buffer);
        MeshVertex.DescribeInstances();
        Rlgl.DrawVertexArrayElementsInstanced(first, count, null, instances);
        Rlgl.DisableVertexBuffer();
    }

    private static Ball BoundsOf(ReadOnlySpan<MeshVertex> vertices)
    {
        var points = ArrayPool<Vector3>.Shared.Rent(vertices.Length);
        for (int i = 0; i < vertices.Length; i++) points[i] = vertices[i].Position;
        var bounds = Ball.Around(points.AsSpan(0, vertices.Length));
        ArrayPool<Vector3>.Shared.Return(points);
        return bounds;
    }
}
