/*
 * Collapses edges of a triangle mesh in order of cost until a wanted triangle count is reached.
 * The constructor copies the surface, sums up the planes around each vertex as its error and
 * queues every allowed edge with its new place and cost. ReduceTo takes the cheapest edge, drops
 * it if it is out of date or would harm the mesh, and otherwise merges its ends and queues the
 * edges around the result. The state lives on between calls, so levels must be asked for from fine
 * to coarse; a larger count later just returns the present mesh.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>
/// Mesh simplification: reduces a surface step by step, always giving up the edge that is missed least. Vertices on the plane x = 0 stay on it and
/// borders between texture charts keep their course, so coarser surfaces can use the texture of the finer ones.
/// </summary>
public sealed class EdgeCollapse
{
    /// <summary>A slight dislike of long edges keeps the mesh even enough to bend.</summary>
    private const double LongEdgeCost = 2e-7;

    private readonly Func<Vector3, float> _importance;
    private readonly Vector3[] _places;
    private readonly int[] _corners;
    private readonly int[] _charts;
    private readonly Quadric[] _errors;
    /// <summary>
    /// Lists may still name removed triangles, because a merge tidies only the kept vertex's list;
    /// whoever walks them must check _removed.
    /// </summary>
    private readonly List<int>[] _trianglesOf;
    private readonly bool[] _removed;
    private readonly bool[] _inMiddle;
    /// <summary>
    /// Counts the merges into a vertex, so that queued candidates made before one can be
    /// recognised; -1 marks a vertex that is gone.
    /// </summary>
    private readonly int[] _version;
    private readonly PriorityQueue<Candidate, double> _queue = new();
    /// <summary>
    /// Scratch lists, overwritten by each call of Neighbours that gets them. Propose must not touch
    /// _near, since its callers are walking through it.
    /// </summary>
    private readonly List<int> _near = [];
    private readonly List<int> _alsoNear = [];
    private int _alive;

    /// <param name="importance">How much detail a place deserves; 1 is usual.</param>
    public EdgeCollapse(Hull surface, Func<Vector3, float> importance)
    {
        _importance = importance;
        _places = [.. surface.Places];
        _corners = [.. surface.Corners];
        _alive = surface.TriangleCount;
        // Without charts all triangles share chart 0, so no vertex counts as lying on a chart
        // border.
        _charts = surface.Charts.Count > 0 ? [.. surface.Charts] : new int[_alive];
        _removed = new bool[_alive];
        _errors = new Quadric[_places.Length];
        _version = new int[_places.Length];
        // The comparison is exact, so border vertices must have been set to precisely 0
        // beforehand.
        _inMiddle = [.. _places.Select(place => place.X == 0)];
        _trianglesOf = [.. _places.Select(_ => new List<int>(8))];
        for (int triangle = 0; triangle < _alive; triangle++)
            Register(surface, triangle);
        for (int i = 0; i < _places.Length; i++)
        {
            // Adds 1e-3 * x² to the error, which draws the best place towards the middle plane.
            if (_inMiddle[i])
                _errors[i] += Quadric.Plane(Vector3.UnitX, 0, 1e-3);
        }
        for (int i = 0; i < _places.Length; i++)
        {
            Neighbours(i, _near);
            foreach (int j in _near)
            {
                // Both ends see the edge as a neighbour; the order lets it into the queue once.
                if (i < j)
                    Propose(i, j);
            }
        }
    }

    /// <summary>Goes on reducing and hands out a copy of the result.</summary>
    public Hull ReduceTo(int triangles)
    {
        // The queue can run dry first, leaving more triangles than asked for. A merge inside the
        // surface takes two triangles, so the result can also end one below the target.
        while (_alive > triangles && _queue.TryDequeue(out Candidate candidate, out _))
        {
            if (IsCurrent(candidate) && KeepsShape(candidate))
                Merge(candidate);
        }
        return Copy();
    }

    private void Register(Hull surface, int triangle)
    {
        Vector3 a = _places[_corners[triangle * 3]], b = _places[_corners[triangle * 3 + 1]], c = _places[_corners[triangle * 3 + 2]];
        Vector3 normal = surface.FaceNormal(triangle);
        float area = Vector3.Cross(b - a, c - a).Length() * 0.5f;
        // Weighting by area makes the error independent of how finely a flat region is divided,
        // and importance makes detailed places dearer to give up.
        Quadric plane = Quadric.Plane(normal, -Vector3.Dot(normal, a), area * _importance((a + b + c) / 3));
        for (int k = 0; k < 3; k++)
        {
            _errors[_corners[triangle * 3 + k]] += plane;
            _trianglesOf[_corners[triangle * 3 + k]].Add(triangle);
        }
    }

    /// <summary>
    /// Works out where the merged vertex would lie and what that costs, and queues it unless it
    /// would disturb the chart borders.
    /// </summary>
    private void Propose(int a, int b)
    {
        int chartsOfA = ChartCount(a), chartsOfB = ChartCount(b);
        // Two border vertices may merge only along the border itself, not across a chart, and two
        // corners where three or more charts meet may not merge at all.
        if (chartsOfA > 1 && chartsOfB > 1 && (chartsOfA > 2 && chartsOfB > 2 || !IsBetweenCharts(a, b)))
            return;
        Quadric error = _errors[a] + _errors[b];
        // The vertex with more charts stays put, so borders and their corners keep their place.
        // Inside a chart the place is free; along a border the end with the smaller error wins.
        Vector3 place = chartsOfA > chartsOfB ? _places[a] : chartsOfB > chartsOfA ? _places[b]
            : chartsOfA == 1 ? BestPlace(a, b, error)
            : error.Error(_places[a]) < error.Error(_places[b]) ? _places[a] : _places[b];
        // X is settled last, overriding the choice above. Vertices off the plane are held at least
        // 0.001 away, because Hull.Mirrored takes X == 0 to mean a vertex shared by both halves.
        if (_inMiddle[a] || _inMiddle[b])
            place.X = 0;
        else if (place.X < 0.001f && _places[a].X >= 0 && _places[b].X >= 0)
            place.X = 0.001f;
        Vector3 middle = (_places[a] + _places[b]) * 0.5f;
        double length = (_places[a] - _places[b]).Length();
        // Rounding can push the error slightly below zero. The length term grows with the fourth
        // power: at importance 1 an edge of 0.1 adds 2e-7, one of 0.2 sixteen times that.
        double cost = Math.Max(0, error.Error(place)) + LongEdgeCost * _importance(middle) * Math.Pow(length / 0.1, 4);
        _queue.Enqueue(new Candidate(a, b, _version[a], _version[b], place), cost);
    }

    private Vector3 BestPlace(int a, int b, in Quadric error)
    {
        Vector3 middle = (_places[a] + _places[b]) * 0.5f;
        // On nearly flat ground the best place may be missing or far away along the surface, so it
        // counts only within one edge length of the middle. Otherwise the best of both ends and
        // the middle is taken, the middle winning ties.
        if (error.Best() is { } best && (best - middle).Length() <= (_places[a] - _places[b]).Length())
            return best;
        Vector3 place = error.Error(_places[a]) < error.Error(middle) ? _places[a] : middle;
        return error.Error(_places[b]) < error.Error(place) ? _places[b] : place;
    }

    /// <summary>
    /// Counts the different charts around a vertex, with 3 standing for three or more: charts 4, 4,
    /// 7 give 2. Charts must not be negative, since -1 means none found yet.
    /// </summary>
    private int ChartCount(int vertex)
    {
        int first = -1, second = -1;
        foreach (int triangle in _trianglesOf[vertex])
        {
            int chart = _charts[triangle];
            if (_removed[triangle] || chart == first || chart == second)
                continue;
            if (second >= 0)
                return 3;
            (first, second) = first < 0 ? (chart, -1) : (first, chart);
        }
        return second < 0 ? 1 : 2;
    }

    /// <summary>
    /// Compares the charts of the two triangles on the edge. An edge with a single triangle lies on
    /// the open border and counts as between charts too.
    /// </summary>
    private bool IsBetweenCharts(int a, int b)
    {
        int first = -1;
        foreach (int triangle in _trianglesOf[a])
        {
            if (_removed[triangle] || !Touches(triangle, b))
                continue;
            if (first >= 0)
                return _charts[triangle] != first;
            first = _charts[triangle];
        }
        return true;
    }

    private bool Touches(int triangle, int vertex) =>
        _corners[triangle * 3] == vertex || _corners[triangle * 3 + 1] == vertex || _corners[triangle * 3 + 2] == vertex;

    private void Neighbours(int vertex, List<int> found)
    {
        found.Clear();
        foreach (int triangle in _trianglesOf[vertex])
        {
            for (int k = 0; k < 3 && !_removed[triangle]; k++)
            {
                int other = _corners[triangle * 3 + k];
                if (other != vertex && !found.Contains(other))
                    found.Add(other);
            }
        }
    }

    private bool IsCurrent(in Candidate candidate) => _version[candidate.A] == candidate.VersionA && _version[candidate.B] == candidate.VersionB;

    private bool KeepsShape(in Candidate candidate)
    {
        Neighbours(candidate.A, _near);
        Neighbours(candidate.B, _alsoNear);
        // Only ends that are still joined by a living triangle can be merged.
        if (!_near.Contains(candidate.B))
            return false;
        int common = _near.Count(_alsoNear.Contains), shared = 0;
        foreach (int triangle in _trianglesOf[candidate.A])
            shared += !_removed[triangle] && Touches(triangle, candidate.B) ? 1 : 0;
        // Each common neighbour must belong to a triangle on the edge, two inside the surface and
        // one at its border; any further one would leave triangles folded onto each other. Two
        // middle vertices may merge only along the open border, or the surface would be pinched
        // there.
        if (common != shared || _inMiddle[candidate.A] && _inMiddle[candidate.B] && shared != 1)
            return false;
        return KeepsTriangles(candidate.A, candidate.B, candidate.Place) && KeepsTriangles(candidate.B, candidate.A, candidate.Place);
    }

    /// <summary>Whether all triangles around the moved vertex stay sound: none may flip over or shrink to a needle.</summary>
    private bool KeepsTriangles(int moved, int partner, Vector3 place)
    {
        foreach (int triangle in _trianglesOf[moved])
        {
            // Triangles on the edge itself vanish in the merge and need no test.
            if (_removed[triangle] || Touches(triangle, partner))
                continue;
            Vector3 a = _places[_corners[triangle * 3]], b = _places[_corners[triangle * 3 + 1]], c = _places[_corners[triangle * 3 + 2]];
            Vector3 before = Vector3.Cross(b - a, c - a);
            a = _corners[triangle * 3] == moved ? place : a;
            b = _corners[triangle * 3 + 1] == moved ? place : b;
            c = _corners[triangle * 3 + 2] == moved ? place : c;
            Vector3 after = Vector3.Cross(b - a, c - a);
            float longest = MathF.Max((b - a).LengthSquared(), MathF.Max((c - b).LengthSquared(), (a - c).LengthSquared()));
            // A normal may turn by about 72 degrees at most (cosine 0.3). The cross product's
            // length is the longest side times the height on it, so the second test demands a
            // height of at least 6% of that side.
            if (Vector3.Dot(before, after) < 0.3f * before.Length() * after.Length() || after.Length() < 0.06f * longest)
                return false;
        }
        return true;
    }

    private void Merge(in Candidate candidate)
    {
        (int kept, int gone) = (candidate.A, candidate.B);
        _places[kept] = candidate.Place;
        _errors[kept] += _errors[gone];
        _inMiddle[kept] |= _inMiddle[gone];
        // Outdates every queued candidate of both vertices; the living edges are proposed anew
        // below. A candidate that KeepsShape refused also gets its next chance only this way.
        _version[kept]++;
        _version[gone] = -1;
        foreach (int triangle in _trianglesOf[gone])
        {
            if (_removed[triangle])
                continue;
            if (Touches(triangle, kept))
            {
                _removed[triangle] = true;
                _alive--;
                continue;
            }
            for (int k = 0; k < 3; k++)
            {
                if (_corners[triangle * 3 + k] == gone)
                    _corners[triangle * 3 + k] = kept;
            }
            // The triangle now belongs to the kept vertex, whose list must be complete before its
            // neighbours are gathered.
            _trianglesOf[kept].Add(triangle);
        }
        _trianglesOf[kept].RemoveAll(triangle => _removed[triangle]);
        Neighbours(kept, _near);
        foreach (int neighbour in _near)
            Propose(kept, neighbour);
    }

    /// <summary>
    /// Numbers the vertices afresh in order of first use, which leaves out those merged away. The
    /// copy shares nothing with the working state, so further reducing does not alter it.
    /// </summary>
    private Hull Copy()
    {
        var copy = new Hull();
        var moved = new int[_places.Length];
        Array.Fill(moved, -1);
        for (int triangle = 0; triangle < _removed.Length; triangle++)
        {
            if (_removed[triangle])
                continue;
            copy.Charts.Add(_charts[triangle]);
            for (int k = 0; k < 3; k++)
            {
                int vertex = _corners[triangle * 3 + k];
                if (moved[vertex] < 0)
                {
                    moved[vertex] = copy.Places.Count;
                    copy.Places.Add(_places[vertex]);
                }
                copy.Corners.Add(moved[vertex]);
            }
        }
        return copy;
    }

    private readonly record struct Candidate(int A, int B, int VersionA, int VersionB, Vector3 Place);
}
