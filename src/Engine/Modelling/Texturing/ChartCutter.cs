/*
 * Gives each triangle of a hull two labels, one of six axis directions and a region number, and
 * forms charts from edge-connected triangles that share both. Cut drives it: the constructor
 * derives the first labels and the neighbour lists, then rounds of FollowMajority, Connect and
 * SwallowIslands relabel triangles to smooth borders and dissolve small charts. The labels are
 * what counts; _chart and _charts are only a snapshot rebuilt by Connect, out of date as soon as a
 * label changes.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>UV unwrapping: cuts a surface into charts that are nearly flat, so that each can be laid on the texture by a plain projection.</summary>
internal sealed class ChartCutter
{
    private const int SmallestChart = 14;

    /// <summary>
    /// _facing holds indices into this array and Preference is matched to it by position, so both
    /// must keep the same order and length.
    /// </summary>
    private static readonly Vector3[] Directions = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];

    /// <summary>
    /// Weights of the six sides from which a triangle can be projected: looking from the side gives the fewest seams in view, so that is preferred.
    /// </summary>
    private static readonly float[] Preference = [1.35f, 1, 0.95f, 0.95f, 1, 1];

    private readonly Hull _surface;
    private readonly Vector3[] _normals;
    private readonly int[] _facing;
    /// <summary>
    /// Starts as the region at the triangle's centre, but a triangle swallowed by another chart
    /// takes over that chart's region.
    /// </summary>
    private readonly int[] _region;
    private readonly int[] _chart;
    private readonly List<int>[] _neighbours;
    private readonly List<List<int>> _charts = [];

    private ChartCutter(Hull surface, Func<Vector3, int> regionOf)
    {
        _surface = surface;
        int count = surface.TriangleCount;
        _normals = [.. Enumerable.Range(0, count).Select(surface.FaceNormal)];
        _region = [.. Enumerable.Range(0, count).Select(triangle => regionOf(surface.Centre(triangle)))];
        _facing = [.. _normals.Select(Facing)];
        _chart = new int[count];
        _neighbours = FindNeighbours();
    }

    /// <summary>The triangles of every chart; also written to the surface's own chart numbers.</summary>
    public static List<List<int>> Cut(Hull surface, Func<Vector3, int> regionOf)
    {
        var cutter = new ChartCutter(surface, regionOf);
        for (int round = 0; round < 12; round++)
        {
            cutter.FollowMajority();
            cutter.Connect();
            cutter.SwallowIslands();
        }
        // The last SwallowIslands changed labels after the charts were built, so they are built
        // once more before being handed out.
        cutter.Connect();
        surface.Charts.Clear();
        surface.Charts.AddRange(cutter._chart);
        return cutter._charts;
    }

    private static int Facing(Vector3 normal)
    {
        int best = 0;
        for (int i = 1; i < Directions.Length; i++)
        {
            // For the normal (0.6, 0.8, 0), +X scores 0.6 * 1.35 = 0.81 and +Y 0.8 * 0.95 = 0.76,
            // so +X wins although the triangle leans more towards Y. A tie keeps the earlier
            // direction.
            if (Vector3.Dot(normal, Directions[i]) * Preference[i] > Vector3.Dot(normal, Directions[best]) * Preference[best])
                best = i;
        }
        return best;
    }

    private List<int>[] FindNeighbours()
    {
        var found = new List<int>[_surface.TriangleCount];
        var open = new Dictionary<(int, int), int>();
        for (int triangle = 0; triangle < found.Length; triangle++)
        {
            found[triangle] = new List<int>(3);
            for (int k = 0; k < 3; k++)
            {
                int a = _surface.Corners[triangle * 3 + k], b = _surface.Corners[triangle * 3 + (k + 1) % 3];
                (int, int) edge = (Math.Min(a, b), Math.Max(a, b));
                // An edge waits in the dictionary until a second triangle brings it, which links
                // the two and takes it out. The key is sorted, so winding does not matter; an edge
                // met only once leaves its triangle with fewer neighbours.
                if (!open.Remove(edge, out int other))
                {
                    open[edge] = triangle;
                    continue;
                }
                found[triangle].Add(other);
                found[other].Add(triangle);
            }
        }
        return found;
    }

    private void FollowMajority()
    {
        for (int triangle = 0; triangle < _facing.Length; triangle++)
        {
            foreach (int one in _neighbours[triangle])
            {
                bool common = _neighbours[triangle].Count(other => _facing[other] == _facing[one]) >= 2;
                // Two neighbours must agree, and the triangle may lean at most about 75 degrees
                // from their direction, or its projection would be squeezed too thin. Changes
                // apply at once, so later triangles in the same pass already see them.
                if (!common || _facing[one] == _facing[triangle] || Vector3.Dot(_normals[triangle], Directions[_facing[one]]) <= 0.25f)
                    continue;
                _facing[triangle] = _facing[one];
                break;
            }
        }
    }

    private void Connect()
    {
        _charts.Clear();
        Array.Fill(_chart, -1);
        var open = new Stack<int>();
        for (int start = 0; start < _chart.Length; start++)
        {
            if (_chart[start] >= 0)
                continue;
            var members = new List<int>();
            // The number is given before pushing, here and below, so that no triangle enters the
            // stack twice. It equals the index the finished list gets in _charts.
            _chart[start] = _charts.Count;
            open.Push(start);
            while (open.TryPop(out int triangle))
            {
                members.Add(triangle);
                foreach (int other in _neighbours[triangle])
                {
                    if (_chart[other] >= 0 || _facing[other] != _facing[triangle] || _region[other] != _region[triangle])
                        continue;
                    _chart[other] = _charts.Count;
                    open.Push(other);
                }
            }
            _charts.Add(members);
        }
    }

    /// <summary>
    /// Works on the snapshot from Connect, so a triangle enclosed by its own small chart finds no
    /// host yet; islands are eaten from the rim inwards over the rounds.
    /// </summary>
    private void SwallowIslands()
    {
        foreach (int triangle in _charts.Where(members => members.Count < SmallestChart).SelectMany(members => members))
        {
            int host = -1;
            float best = 0.12f;
            foreach (int other in _neighbours[triangle])
            {
                float fit = Vector3.Dot(_normals[triangle], Directions[_facing[other]]);
                // A host in the same region gets a head start: a fit of 0.35 there scores 0.55 and
                // beats a fit of 0.5 across a region border.
                float score = fit + (_region[other] == _region[triangle] ? 0.2f : 0);
                if (_chart[other] == _chart[triangle] || fit <= 0.15f || score <= best)
                    continue;
                (best, host) = (score, other);
            }
            if (host >= 0)
                (_facing[triangle], _region[triangle]) = (_facing[host], _region[host]);
        }
    }
}
