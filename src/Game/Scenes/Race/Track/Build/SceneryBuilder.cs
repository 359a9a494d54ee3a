using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A mesh of the racecourse, still in the computer's own memory.</summary>
internal sealed record SceneryPiece(Coating Coating, MeshVertex[] Vertices, ushort[] Indices);

/// <summary>A vertex of the scenery.</summary>
/// <param name="Tone">Takes the place of the builder's.</param>
internal readonly record struct SceneryCorner(Vector3 Place, Vector3 Normal, Vector2 Uv = default, Color? Tone = null);

/// <summary>
/// Collects shapes and sorts them into meshes by coating and by square of the ground, so that a long lens draws only the few
/// squares that it sees. The alpha of every corner says how much floodlight reaches it.
/// </summary>
/// <param name="isFixed">False for things that are set up anywhere on the track: they stay in one square, fully lit.</param>
internal sealed class SceneryBuilder(bool isFixed = true, float squareSize = 90)
{
    private readonly Dictionary<(Coating Coating, float Size, int X, int Z), (List<MeshVertex> Vertices, List<ushort> Indices)> _squares = [];
    private readonly List<(Coating Coating, MeshVertex[] Corners)> _cards = [];

    public Coating Coating { get; private set; }
    public Color Tone { get; private set; } = Color.White;

    /// <summary>The place and heading at which the next things are added.</summary>
    public Matrix4x4 Frame { get; private set; } = Matrix4x4.Identity;

    public Random Random { get; } = new(7);

    public SceneryBuilder With(Color tone, Coating coating = Coating.Paint)
    {
        (Tone, Coating) = (tone, coating);
        return this;
    }

    /// <summary>Builds something around its own origin, with its +Z turned to the yaw.</summary>
    public void At(Vector3 place, float yaw, Action build)
    {
        var outer = Frame;
        Frame = Matrix4x4.CreateRotationY(float.DegreesToRadians(yaw)) * Matrix4x4.CreateTranslation(place) * outer;
        build();
        Frame = outer;
    }

    /// <summary>Builds something beside the track, with its -Z towards the path.</summary>
    public void Beside(float s, float outwards, Action build)
    {
        Vector3 place = CoursePlan.PathPoint(s, outwards), away = CoursePlan.PathPoint(s, outwards + 1) - place;
        At(place, float.RadiansToDegrees(MathF.Atan2(away.X, away.Z)), build);
    }

    public float Between(float least, float most) => float.Lerp(least, most, Random.NextSingle());

    public T OneOf<T>(params ReadOnlySpan<T> choices) => choices[Random.Next(choices.Length)];

    /// <summary>A grid of squares, of which every other shape is made. It is seen from where its normals point.</summary>
    public SceneryBuilder Grid(int columns, int rows, Func<int, int, SceneryCorner> cornerAt)
    {
        var corners = new SceneryCorner[(columns + 1) * (rows + 1)];
        for (int i = 0; i < corners.Length; i++)
        {
            var corner = cornerAt(i % (columns + 1), i / (columns + 1));
            corners[i] = corner with { Place = Vector3.Transform(corner.Place, Frame), Normal = Vector3.TransformNormal(corner.Normal, Frame) };
        }
        var (vertices, indices) = SquareOf(Coating, corners[corners.Length / 2].Place);
        int first = vertices.Count;
        vertices.AddRange(corners.Select(corner => new MeshVertex(corner.Place, corner.Normal, corner.Uv, Floodlit(corner.Tone ?? Tone, corner.Place))));
        for (int i = 0; i < columns * rows; i++)
        {
            int a = i + i / columns, b = a + 1, c = b + columns + 1, d = c - 1;
            var face = Vector3.Cross(corners[c].Place - corners[a].Place, corners[d].Place - corners[b].Place);
            if (Vector3.Dot(face, corners[a].Normal + corners[c].Normal) < 0) (b, d) = (d, b);
            AddQuad(indices, first, a, b, c, d);
        }
        return this;
    }

    /// <summary>A card that turns to the camera, from its four corners.</summary>
    public void Card(MeshVertex[] corners) => _cards.Add((Coating, [.. corners.Select(corner =>
    {
        var place = Vector3.Transform(corner.Position, Frame);
        return corner with { Position = place, Color = Floodlit(corner.Color, place) };
    })]));

    public SceneryPiece[] Finish()
    {
        // Those nearest the track come first: what they hide of the others then costs nothing.
        foreach (var (coating, corners) in _cards.OrderBy(card => CoursePlan.FromTrack(card.Corners[0].Position)))
        {
            var (vertices, indices) = SquareOf(coating, corners[0].Position);
            AddQuad(indices, vertices.Count, 0, 1, 2, 3);
            vertices.AddRange(corners);
        }
        _cards.Clear();
        return [.. _squares.Select(square => new SceneryPiece(square.Key.Coating, [.. square.Value.Vertices], [.. square.Value.Indices]))];
    }

    private static void AddQuad(List<ushort> indices, int first, int a, int b, int c, int d)
    {
        foreach (int corner in (ReadOnlySpan<int>)[a, b, c, a, c, d]) indices.Add(checked((ushort)(first + corner)));
    }

    private Color Floodlit(Color tone, Vector3 place) => isFixed ? tone.WithAlpha(FloodlightMaker.ShareAt(place)) : tone;

    private (List<MeshVertex> Vertices, List<ushort> Indices) SquareOf(Coating coating, Vector3 place)
    {
        // What is far from the track is seen from afar, and so much of it at once that small squares would not pay.
        float size = CoursePlan.Locate(place).Outwards > 130 ? MathF.Max(squareSize, 270) : squareSize;
        var key = isFixed ? (coating, size, (int)MathF.Floor(place.X / size), (int)MathF.Floor(place.Z / size)) : (coating, 0, 0, 0);
        return _squares.TryGetValue(key, out var square) ? square : _squares[key] = ([], []);
    }
}
