using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Klavern.Engine.Modelling;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>
/// Triangles in the graphics memory, in one or more parts that take one material each. Renderers share it;
/// whoever made it frees it.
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

    public void Free()
    {
        if (_array == 0) return;
        Rlgl.UnloadVertexArray(_array);
        Rlgl.UnloadVertexBuffer(_vertices);
        Rlgl.UnloadVertexBuffer(_indices);
    }

    internal void Bind() => Rlgl.EnableVertexArray(_array);

    internal unsafe void DrawPart(int part)
    {
        var (first, count) = _parts[part];
        Rlgl.DrawVertexArrayElements(first, count, null);
    }

    internal unsafe void DrawPartInstanced(int part, int instances)
    {
        var (first, count) = _parts[part];
        Rlgl.DrawVertexArrayElementsInstanced(first, count, null, instances);
    }

    private static Ball BoundsOf(ReadOnlySpan<MeshVertex> vertices)
    {
        var points = new Vector3[vertices.Length];
        for (int i = 0; i < points.Length; i++) points[i] = vertices[i].Position;
        return Ball.Around(points);
    }
}

/// <summary>What the shaders get for each corner. Bones and weights stay 0 where nothing bends.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct MeshVertex
{
    public Vector3 Position;
    private short _normalX, _normalY, _normalZ, _side;
    public Vector2 Uv;
    public Color32 Color;
    private uint _bones;
    private ushort _weight0, _weight1, _weight2, _weight3;

    public MeshVertex(Vector3 position, Vector3 normal, Vector2 uv = default, Color32? color = null)
    {
        Position = position;
        (_normalX, _normalY, _normalZ) = (Signed(normal.X), Signed(normal.Y), Signed(normal.Z));
        Uv = uv;
        Color = color ?? new Color32(255, 255, 255);
    }

    /// <summary>For thin things, which stand on their middle line: how far this corner is to one side, from -1 to 1. Their normal runs along the line.</summary>
    public float Side { init => _side = Signed(value); }

    internal static MeshVertex Of(SkinnedMeshData piece, int i)
    {
        var vertex = new MeshVertex(piece.Positions[i], piece.Normals[i], piece.Uvs[i],
            new Color32(piece.Colors[i * 4], piece.Colors[i * 4 + 1], piece.Colors[i * 4 + 2], piece.Colors[i * 4 + 3]));
        vertex._bones = MemoryMarshal.Read<uint>(piece.BoneIndices.AsSpan(i * 4, 4));
        var weights = piece.BoneWeights[i] * ushort.MaxValue;
        (vertex._weight0, vertex._weight1, vertex._weight2, vertex._weight3) = ((ushort)weights.X, (ushort)weights.Y, (ushort)weights.Z, (ushort)weights.W);
        return vertex;
    }

    /// <summary>For the vertex buffer that is bound now; the numbers match "layout(location)" in vertex.glsl.</summary>
    internal static void DescribeLayout()
    {
        const int Float = 0x1406, Byte = 0x1401, Short = 0x1402, UnsignedShort = 0x1403;
        Describe(0, 3, Float, false, 0);
        Describe(1, 4, Short, true, 12);
        Describe(2, 2, Float, false, 20);
        Describe(3, 4, Byte, true, 28);
        Describe(4, 4, Byte, false, 32);
        Describe(5, 4, UnsignedShort, true, 36);
    }

    private static void Describe(uint index, int count, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, count, type, normalized, Unsafe.SizeOf<MeshVertex>(), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    private static short Signed(float value) => (short)(Math.Clamp(value, -1, 1) * short.MaxValue);
}
