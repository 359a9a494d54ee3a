/*
 * Collapses edges in order of cost, keeping an error quadric for each vertex that sums the planes
 * of the triangles merged into it. The constructor copies the surface, fills the quadrics and
 * queues its edges; ReduceTo takes the cheapest candidate, drops it if it is outdated or would
 * spoil the shape, and otherwise merges its two ends and proposes the edges around the result. The
 * state lives on between calls, so coarser levels come from calling ReduceTo with ever smaller
 * numbers; detail once given up does not return.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// Reduces a surface step by step, always giving up the edge that is missed least. Vertices on the plane x = 0 stay on it and
/// borders between texture charts keep their course, so coarser surfaces can use the texture of the finer ones.
/// </summary>
public sealed class EdgeCollapse
{
    /// <summary>A slight dislike of long edges keeps the mesh even enough to bend.</summary>
    private const double LongEdgeCost = 2e-7;

    private readonly Func<Vector3, float> importance;
    private readonly Vector3[] places;
    private readonly int[] corners;
    private readonly int[] charts;
    private readonly Quadric[] errors;
    /// <summary>
    /// May still list removed triangles, since a merge only tidies the list of the vertex it keeps.
    /// Every walk through it has to check removed.
    /// </summary>
    private readonly List<int>[] trianglesOf;
    private readonly bool[] removed;
    private readonly bool[] inMiddle;
    /// <summary>
    /// Raised when a vertex is merged, which outdates its queued candidates without searching the
    /// queue for them.
    /// </summary>
    private readonly int[] version;
    private readonly PriorityQueue<Candidate, double> queue = new();
    private readonly List<int> near = [];
    private readonly List<int> alsoNear = [];
    private int alive;

    /// <param name="importance">How much detail a place deserves; 1 is usual.</param>
    public EdgeCollapse(Hull surface, Func<Vector3, float> importance)
    {
        this.importance = importance;
        places = [.. surface.Places];
        corners = [.. surface.Corners];
        alive = surface.TriangleCount;
        // Without charts the whole surface counts as one, and no seam restricts the merging.
        charts = surface.Charts.Count > 0 ? [.. surface.Charts] : new int[alive];
        removed = new bool[alive];
        errors = new Quadric[places.Length];
        version = new int[places.Length];
        // The comparison is exact, so a vertex slightly off the plane is not held on it. Propose
        // keeps up the distinction by writing exactly 0 for middle vertices.
        inMiddle = [.. places.Select(place => place.X == 0)];
        trianglesOf = [.. places.Select(_ => new List<int>(8))];
        // All the errors must be complete before the first Propose, because a cost adds up those
        // of both ends.
        for (int triangle = 0; triangle < alive; triangle++)
            Register(surface, triangle);
        for (int i = 0; i < places.Length; i++)
        {
            if (inMiddle[i])
                errors[i] += Quadric.Plane(Vector3.UnitX, 0, 1e-3);
        }
        for (int i = 0; i < places.Length; i++)
        {
            Neighbours(i, near);
            foreach (int j in near)
            {
                // Each edge is met from both ends but is proposed once.
                if (i < j)
                    Propose(i, j);
            }
        }
    }

    /// <summary>Goes on reducing and hands out a copy of the result.</summary>
    public Hull ReduceTo(int triangles)
    {
        // An inner edge takes two triangles with it, so the result can be one below the target. It
        // stays above when the queue runs dry. A refused candidate is gone until a merge at one of
        // its ends proposes that edge again.
        while (alive > triangles && queue.TryDequeue(out Candidate candidate, out _))
        {
            if (IsCurrent(candidate) && KeepsShape(candidate))
                Merge(candidate);
        }
        return Copy();
    }

    private void Register(Hull surface, int triangle)
    {
        Vector3 a = places[corners[triangle * 3]], b = places[corners[triangle * 3 + 1]], c = places[corners[triangle * 3 + 2]];
        Vector3 normal = surface.FaceNormal(triangle);
        float area = Vector3.Cross(b - a, c - a).Length() * 0.5f;
        // Weighting by area makes large faces count for more than small ones, and importance
        // raises the price of detail where it matters. Each corner gets the full weight.
        Quadric plane = Quadric.Plane(normal, -Vector3.Dot(normal, a), area * importance((a + b + c) / 3));
        for (int k = 0; k < 3; k++)
        {
            errors[corners[triangle * 3 + k]] += plane;
            trianglesOf[corners[triangle * 3 + k]].Add(triangle);
        }
    }

    private void Propose(int a, int b)
    {
        int chartsOfA = ChartCount(a), chartsOfB = ChartCount(b);
        // ChartCount gives 1 inside a chart, 2 on a seam and 3 where more charts meet. Two meeting
        // points are never joined, and two seam vertices only along the seam itself, since a
        // shortcut across a chart would move its border.
        if (chartsOfA > 1 && chartsOfB > 1 && (chartsOfA > 2 && chartsOfB > 2 || !IsBetweenCharts(a, b)))
            return;
        Quadric error = errors[a] + errors[b];
        // The end that touches more charts stays where it is: a seam vertex (2) joined with an
        // inner one (1) keeps its place. Two inner vertices may move freely; two on a seam choose
        // the end with the smaller error.
        Vector3 place = chartsOfA > chartsOfB ? places[a] : chartsOfB > chartsOfA ? places[b]
            : chartsOfA == 1 ? BestPlace(a, b, error)
            : error.Error(places[a]) < error.Error(places[b]) ? places[a] : places[b];
        // The place is settled before its cost is computed, so that the cost fits it. Other
        // vertices on the positive side are held at least 0.001 off the plane: a best place at x =
        // -0.002 becomes 0.001 and does not cross the middle.
        if (inMiddle[a] || inMiddle[b])
            place.X = 0;
        else if (place.X < 0.001f && places[a].X >= 0 && places[b].X >= 0)
            place.X = 0.001f;
        Vector3 middle = (places[a] + places[b]) * 0.5f;
        double length = (places[a] - places[b]).Length();
        // Rounding can push the error below zero, hence the Max. With importance 1, an edge of 0.1
        // adds 2e-7 and one of 0.2 adds sixteen times that.
        double cost = Math.Max(0, error.Error(place)) + LongEdgeCost * importance(middle) * Math.Pow(length / 0.1, 4);
        queue.Enqueue(new Candidate(a, b, version[a], version[b], place), cost);
    }

    private Vector3 BestPlace(int a, int b, in Quadric error)
    {
        Vector3 middle = (places[a] + places[b]) * 0.5f;
        // On nearly flat ground the optimum can lie far away, so it counts only within one edge
        // length of the middle. Otherwise the cheapest of the two ends and the middle is taken.
        if (error.Best() is { } best && (best - middle).Length() <= (places[a] - places[b]).Length())
            return best;
        Vector3 place = error.Error(places[a]) < error.Error(middle) ? places[a] : middle;
        return error.Error(places[b]) < error.Error(place) ? places[b] : place;
    }

    private int ChartCount(int vertex)
    {
        int first = -1, second = -1;
        foreach (int triangle in trianglesOf[vertex])
        {
            int chart = charts[triangle];
            if (removed[triangle] || chart == first || chart == second)
                continue;
            if (second >= 0)
                return 3;
            (first, second) = first < 0 ? (chart, -1) : (first, chart);
        }
        return second < 0 ? 1 : 2;
    }

    /// <summary>
    /// True when the edge's two triangles belong to different charts, and also when it has just one
    /// triangle, so an open border can be shortened along its course.
    /// </summary>
    private bool IsBetweenCharts(int a, int b)
    {
        int first = -1;
        foreach (int triangle in trianglesOf[a])
        {
            if (removed[triangle] || !Touches(triangle, b))
                continue;
            if (first >= 0)
                return charts[triangle] != first;
            first = charts[triangle];
        }
        return true;
    }

    private bool Touches(int triangle, int vertex) =>
        corners[triangle * 3] == vertex || corners[triangle * 3 + 1] == vertex || corners[triangle * 3 + 2] == vertex;

    private void Neighbours(int vertex, List<int> found)
    {
        found.Clear();
        foreach (int triangle in trianglesOf[vertex])
        {
            for (int k = 0; k < 3 && !removed[triangle]; k++)
            {
                int other = corners[triangle * 3 + k];
                if (other != vertex && !found.Contains(other))
                    found.Add(other);
            }
        }
    }

    private bool IsCurrent(in Candidate candidate) => version[candidate.A] == candidate.VersionA && version[candidate.B] == candidate.VersionB;

    private bool KeepsShape(in Candidate candidate)
    {
        Neighbours(candidate.A, near);
        Neighbours(candidate.B, alsoNear);
        if (!near.Contains(candidate.B))
            return false;
        // Each triangle on the edge accounts for one common neighbour. An inner edge has two of
        // both; a third common neighbour means that the merge would fold the surface onto itself.
        // Two middle vertices also need an edge with a single triangle, one that runs along the
        // open border.
        int common = near.Count(alsoNear.Contains), shared = 0;
        foreach (int triangle in trianglesOf[candidate.A])
            shared += !removed[triangle] && Touches(triangle, candidate.B) ? 1 : 0;
        if (common != shared || inMiddle[candidate.A] && inMiddle[candidate.B] && shared != 1)
            return false;
        return KeepsTriangles(candidate.A, candidate.B, candidate.Place) && KeepsTriangles(candidate.B, candidate.A, candidate.Place);
    }

    /// <summary>No triangle around the moved vertex may flip over or shrink to a needle.</summary>
    private bool KeepsTriangles(int moved, int partner, Vector3 place)
    {
        foreach (int triangle in trianglesOf[moved])
        {
            // Triangles that hold both ends vanish in the merge, so their shape does not matter.
            if (removed[triangle] || Touches(triangle, partner))
                continue;
            Vector3 a = places[corners[triangle * 3]], b = places[corners[triangle * 3 + 1]], c = places[corners[triangle * 3 + 2]];
            Vector3 before = Vector3.Cross(b - a, c - a);
            a = corners[triangle * 3] == moved ? place : a;
            b = corners[triangle * 3 + 1] == moved ? place : b;
            c = corners[triangle * 3 + 2] == moved ? place : c;
            Vector3 after = Vector3.Cross(b - a, c - a);
            float longest = MathF.Max((b - a).LengthSquared(), MathF.Max((c - b).LengthSquared(), (a - c).LengthSquared()));
            // The normal may turn by about 72 degrees at most. The cross product's length is the
            // longest side times the height on it, so the second test refuses a height below 0.06
            // of that side.
            if (Vector3.Dot(before, after) < 0.3f * before.Length() * after.Length() || after.Length() < 0.06f * longest)
                return false;
        }
        return true;
    }

    private void Merge(in Candidate candidate)
    {
        (int kept, int gone) = (candidate.A, candidate.B);
        places[kept] = candidate.Place;
        // The sum still measures the distance to the planes of both ends, so error builds up over
        // many merges instead of starting afresh.
        errors[kept] += errors[gone];
        inMiddle[kept] |= inMiddle[gone];
        version[kept]++;
        // Queued versions are never negative, so no candidate with this vertex can be current
        // again.
        version[gone] = -1;
        foreach (int triangle in trianglesOf[gone])
        {
            if (removed[triangle])
                continue;
            if (Touches(triangle, kept))
            {
                removed[triangle] = true;
                alive--;
                continue;
            }
            for (int k = 0; k < 3; k++)
            {
                if (corners[triangle * 3 + k] == gone)
                    corners[triangle * 3 + k] = kept;
            }
            trianglesOf[kept].Add(triangle);
        }
        trianglesOf[kept].RemoveAll(triangle => removed[triangle]);
        Neighbours(kept, near);
        // Propose must leave the near list alone, because this loop is walking through it.
        foreach (int neighbour in near)
            Propose(kept, neighbour);
    }

    /// <summary>
    /// Numbers the vertices by first use, which leaves out those that no triangle needs any more.
    /// Triangles keep their chart numbers, and the copy is unaffected by further reduction.
    /// </summary>
    private Hull Copy()
    {
        var copy = new Hull();
        var moved = new int[places.Length];
        Array.Fill(moved, -1);
        for (int triangle = 0; triangle < removed.Length; triangle++)
        {
            if (removed[triangle])
                continue;
            copy.Charts.Add(charts[triangle]);
            for (int k = 0; k < 3; k++)
            {
                int vertex = corners[triangle * 3 + k];
                if (moved[vertex] < 0)
                {
                    moved[vertex] = copy.Places.Count;
                    copy.Places.Add(places[vertex]);
                }
                copy.Corners.Add(moved[vertex]);
            }
        }
        return copy;
    }

    private readonly record struct Candidate(int A, int B, int VersionA, int VersionB, Vector3 Place);
}
