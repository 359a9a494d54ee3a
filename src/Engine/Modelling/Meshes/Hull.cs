using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// A bare triangle mesh with shared vertices. Bodies that are alike on both sides are kept as their right half,
/// open along the plane x = 0 with the border exactly on it.
/// </summary>
public sealed class Hull
{
    public List<Vector3> Places { get; } = [];
    public List<int> Corners { get; } = [];

    /// <summary>The texture chart of every triangle, empty before the surface is unfolded.</summary>
    public List<int> Charts { get; } = [];

    public int TriangleCount => Corners.Count / 3;

    public Vector3 FaceNormal(int triangle)
    {
        Vector3 a = Places[Corners[triangle * 3]];
        Vector3 cross = Vector3.Cross(Places[Corners[triangle * 3 + 1]] - a, Places[Corners[triangle * 3 + 2]] - a);
        return cross.LengthSquared() > 0 ? Vector3.Normalize(cross) : Vector3.UnitX;
    }

    public Vector3 Centre(int triangle) =>
        (Places[Corners[triangle * 3]] + Places[Corners[triangle * 3 + 1]] + Places[Corners[triangle * 3 + 2]]) / 3;

    /// <summary>Puts every vertex back onto the field's surface, which reducing leaves a little.</summary>
    public void SnapTo(DistanceField field) => Parallel.For(0, Places.Count, i =>
    {
        Vector3 place = Places[i];
        bool inMiddle = place.X == 0;
        if (place.Y > field.Ground + 0.002f)
            place = field.Project(place);
        Places[i] = inMiddle ? place with { X = 0 } : place;
    });

    /// <summary>
    /// The whole body of a right half: the left side's charts are numbered on after the right side's. A coarse level may
    /// have nothing left on some charts, so the caller says how many there are.
    /// </summary>
    public Hull Mirrored(int charts)
    {
        var whole = new Hull();
        whole.Places.AddRange(Places);
        whole.Corners.AddRange(Corners);
        whole.Charts.AddRange(Charts);
        var twin = new int[Places.Count];
        for (int i = 0; i < twin.Length; i++)
        {
            twin[i] = Places[i].X == 0 ? i : whole.Places.Count;
            if (Places[i].X != 0)
                whole.Places.Add(Places[i] * new Vector3(-1, 1, 1));
        }
        for (int i = 0; i < Corners.Count; i += 3)
            whole.Corners.AddRange([twin[Corners[i]], twin[Corners[i + 2]], twin[Corners[i + 1]]]);
        foreach (int chart in Charts)
            whole.Charts.Add(chart + charts);
        return whole;
    }
}
