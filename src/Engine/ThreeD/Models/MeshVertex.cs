using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Klavern.Engine.Modelling;
using Raylib_cs;

namespace Klavern.Engine;

/// <summary>The vertex format that the shaders get. Bones and weights stay 0 where nothing bends.</summary>
[StructLayout(LayoutKind.Sequential, Pack = 1)]
public struct MeshVertex
{
    /// <summary>The graphics library's numbers for the kinds of values.</summary>
    private const int Byte = 0x1401, Short = 0x1402, UnsignedShort = 0x1403, Float = 0x1406;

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

    /// <summary>
    /// For thin things, which stand on their middle line: how far this corner is to one side, from -1 to 1. Their normal runs along the line.
    /// </summary>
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

    /// <summary>Tells the graphics library the vertex format of the buffer that is bound now; the numbers match "layout(location)" in vertex.glsl.</summary>
    internal static void DescribeLayout()
    {
        Describe(0, 3, Float, false, 0);
        Describe(1, 4, Short, true, 12);
        Describe(2, 2, Float, false, 20);
        Describe(3, 4, Byte, true, 28);
        Describe(4, 4, Byte, false, 32);
        Describe(5, 4, UnsignedShort, true, 36);
    }

    /// <summary>The same for an instance buffer, which has three rows of four numbers for each instance: its place, or a <see cref="Card"/>.</summary>
    internal static void DescribeInstances()
    {
        const int first = 6, rows = 3, rowBytes = 4 * sizeof(float);
        for (uint row = 0; row < rows; row++)
        {
            Rlgl.SetVertexAttribute(first + row, 4, Float, false, rows * rowBytes, (int)row * rowBytes);
            Rlgl.EnableVertexAttribute(first + row);
            Rlgl.SetVertexAttributeDivisor(first + row, 1);
        }
    }

    private static void Describe(uint index, int count, int type, bool normalized, int offset)
    {
        Rlgl.SetVertexAttribute(index, count, type, normalized, Unsafe.SizeOf<MeshVertex>(), offset);
        Rlgl.EnableVertexAttribute(index);
    }

    private static short Signed(float value) => (short)(Math.Clamp(value, -1, 1) * short.MaxValue);
}
