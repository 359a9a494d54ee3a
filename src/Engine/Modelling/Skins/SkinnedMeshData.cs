using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// One skinned piece as plain data, ready to be uploaded. Triangles wind counter-clockwise seen from outside
/// in a right-handed space; a left-handed camera therefore culls the other side.
/// </summary>
public sealed record SkinnedMeshData(string Name)
{
    public required Vector3[] Positions { get; init; }
    public required Vector3[] Normals { get; init; }
    public required Vector2[] Uvs { get; init; }

    /// <summary>Four bytes per vertex: red is ambient occlusion, green how freely the vertex sways (hair), blue a random value per strand.</summary>
    public required byte[] Colors { get; init; }

    /// <summary>Four per vertex, unused ones with weight 0.</summary>
    public required byte[] BoneIndices { get; init; }

    public required Vector4[] BoneWeights { get; init; }
    public required ushort[] Indices { get; init; }

    /// <summary>Several pieces as one, for a single draw call.</summary>
    public static SkinnedMeshData Join(string name, IReadOnlyList<SkinnedMeshData> pieces)
    {
        var indices = new List<ushort>();
        int first = 0;
        foreach (SkinnedMeshData piece in pieces)
        {
            foreach (ushort index in piece.Indices)
                indices.Add(checked((ushort)(index + first)));
            first += piece.Positions.Length;
        }
        return new SkinnedMeshData(name)
        {
            Positions = [.. pieces.SelectMany(piece => piece.Positions)],
            Normals = [.. pieces.SelectMany(piece => piece.Normals)],
            Uvs = [.. pieces.SelectMany(piece => piece.Uvs)],
            Colors = [.. pieces.SelectMany(piece => piece.Colors)],
            BoneIndices = [.. pieces.SelectMany(piece => piece.BoneIndices)],
            BoneWeights = [.. pieces.SelectMany(piece => piece.BoneWeights)],
            Indices = [.. indices],
        };
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Name);
        writer.WriteArray<Vector3>(Positions);
        writer.WriteArray<Vector3>(Normals);
        writer.WriteArray<Vector2>(Uvs);
        writer.WriteArray<byte>(Colors);
        writer.WriteArray<byte>(BoneIndices);
        writer.WriteArray<Vector4>(BoneWeights);
        writer.WriteArray<ushort>(Indices);
    }

    public static SkinnedMeshData Read(BinaryReader reader) => new(reader.ReadString())
    {
        Positions = reader.ReadArray<Vector3>(),
        Normals = reader.ReadArray<Vector3>(),
        Uvs = reader.ReadArray<Vector2>(),
        Colors = reader.ReadArray<byte>(),
        BoneIndices = reader.ReadArray<byte>(),
        BoneWeights = reader.ReadArray<Vector4>(),
        Indices = reader.ReadArray<ushort>(),
    };
}
