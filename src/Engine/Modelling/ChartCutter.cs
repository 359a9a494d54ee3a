/*
 * Gives each triangle one of six axis directions and a region; joined triangles that agree in both
 * form a chart. Cut repeats three passes: FollowMajority smooths the directions, Connect rebuilds
 * the charts, and SwallowIslands hands triangles of small charts to a neighbouring chart. The
 * passes share the facing, region and chart arrays, so the charts are out of date after a
 * direction or region changes, until Connect runs again.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>Cuts a surface into charts that are nearly flat, so that each can be laid on the texture by a plain projection.</summary>
internal sealed class ChartCutter
{
    private const int SmallestChart = 14;

    private static readonly Vector3[] Directions = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];

    /// <summary>Looking from the side gives the fewest seams in view, so that direction is preferred.</summary>
    private static readonly float[] Preference = [1.35f, 1, 0.95f, 0.95f, 1, 1];

    private readonly Hull surface;
    private readonly Vector3[] normals;
    private readonly int[] facing;
    /// <summary>
    /// Starts from the region of each triangle's centre, but SwallowIslands may overwrite it.
    /// </summary>
    private readonly int[] region;
    private readonly int[] chart;
    private readonly List<int>[] neighbours;
    private readonly List<List<int>> charts = [];

    private ChartCutter(Hull surface, Func<Vector3, int> regionOf)
    {
        this.surface = surface;
        int count = surface.TriangleCount;
        normals = [.. Enumerable.Range(0, count).Select(surface.FaceNormal)];
        region = [.. Enumerable.Range(0, count).Select(triangle => regionOf(surface.Centre(triangle)))];
        facing = [.. normals.Select(Facing)];
        chart = new int[count];
        neighbours = FindNeighbours();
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
        // The last round ended by changing directions and regions, so the charts are built once
        // more before they are handed out. Charts below the smallest size can remain.
        cutter.Connect();
        surface.Charts.Clear();
        surface.Charts.AddRange(cutter.chart);
        return cutter.charts;
    }

    private static int Facing(Vector3 normal)
    {
        int best = 0;
        for (int i = 1; i < Directions.Length; i++)
        {
            // The preference can outweigh the better angle: for the normal (0.6, 0.8, 0), +X
            // scores 0.6 * 1.35 = 0.81 and beats +Y with 0.8 * 0.95 = 0.76. A tie keeps the
            // earlier direction.
            if (Vector3.Dot(normal, Directions[i]) * Preference[i] > Vector3.Dot(normal, Directions[best]) * Preference[best])
                best = i;
        }
        return best;
    }

    /// <summary>
    /// Pairs triangles by shared edge, whichever way round each one runs along it. The first
    /// triangle leaves the edge open and the second closes it, so an edge with one triangle adds no
    /// neighbour.
    /// </summary>
    private List<int>[] FindNeighbours()
    {
        var found = new List<int>[surface.TriangleCount];
        var open = new Dictionary<(int, int), int>();
        for (int triangle = 0; triangle < found.Length; triangle++)
        {
            found[triangle] = new List<int>(3);
            for (int k = 0; k < 3; k++)
            {
                int a = surface.Corners[triangle * 3 + k], b = surface.Corners[triangle * 3 + (k + 1) % 3];
                (int, int) edge = (Math.Min(a, b), Math.Max(a, b));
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
        for (int triangle = 0; triangle < facing.Length; triangle++)
        {
            foreach (int one in neighbours[triangle])
            {
                // The count includes the neighbour itself, so one more must face the same way. The
                // triangle's own normal must also lie within about 75 degrees of that direction,
                // or its projection would be too slanted. Changes are made in place, and later
                // triangles in the pass already see them.
                bool common = neighbours[triangle].Count(other => facing[other] == facing[one]) >= 2;
                if (!common || facing[one] == facing[triangle] || Vector3.Dot(normals[triangle], Directions[facing[one]]) <= 0.25f)
                    continue;
                facing[triangle] = facing[one];
                break;
            }
        }
    }

    private void Connect()
    {
        charts.Clear();
        Array.Fill(chart, -1);
        var open = new Stack<int>();
        for (int start = 0; start < chart.Length; start++)
        {
            if (chart[start] >= 0)
                continue;
            var members = new List<int>();
            // A triangle is numbered when it is pushed, not when it is popped, so it enters the
            // stack only once. The number is also the index of its list in charts.
            chart[start] = charts.Count;
            open.Push(start);
            while (open.TryPop(out int triangle))
            {
                members.Add(triangle);
                foreach (int other in neighbours[triangle])
                {
                    if (chart[other] >= 0 || facing[other] != facing[triangle] || region[other] != region[triangle])
                        continue;
                    chart[other] = charts.Count;
                    open.Push(other);
                }
            }
            charts.Add(members);
        }
    }

    /// <summary>
    /// Only triangles that touch another chart can move; those deeper inside an island wait for a
    /// later round, after Connect has renumbered.
    /// </summary>
    private void SwallowIslands()
    {
        foreach (int triangle in charts.Where(members => members.Count < SmallestChart).SelectMany(members => members))
        {
            int host = -1;
            float best = 0.12f;
            foreach (int other in neighbours[triangle])
            {
                float fit = Vector3.Dot(normals[triangle], Directions[facing[other]]);
                // The same region is worth 0.2: a fit of 0.35 there beats 0.5 across a region
                // border.
                float score = fit + (region[other] == region[triangle] ? 0.2f : 0);
                if (chart[other] == chart[triangle] || fit <= 0.15f || score <= best)
                    continue;
                (best, host) = (score, other);
            }
            // The region must change along with the direction, or Connect would still keep the
            // triangle apart from its host.
            if (host >= 0)
                (facing[triangle], region[triangle]) = (facing[host], region[host]);
        }
    }
}
