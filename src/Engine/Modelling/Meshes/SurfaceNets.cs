/*
 * Samples a distance field on a regular grid, negative values being inside, and builds a mesh from
 * the sign changes. Extract runs the steps in their needed order: the constructor fills the
 * samples, PlaceVertices puts one vertex into each cell with mixed signs and notes its number, and
 * ConnectCells joins those vertices by number into quads around each grid edge that crosses the
 * surface. For a symmetric field the grid begins just left of x = 0, which yields a right half
 * with an open border exactly on that plane.
 */
using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>Turns a distance field into a fine, even triangle mesh: one vertex per grid cell that the surface crosses.</summary>
public sealed class SurfaceNets
{
    private const int Block = 4;

    private readonly float[] _samples;
    private readonly int[] _vertexOfCell;
    private readonly int _width;
    private readonly int _height;
    private readonly int _depth;
    private readonly Vector3 _origin;
    private readonly float _cell;
    private readonly bool _half;
    private readonly Hull _surface = new();

    /// <summary>The surface of a field; of a symmetric field only the right half.</summary>
    public static Hull Extract(DistanceField field, float cell)
    {
        // Room around the body lets the surface close inside the grid, as edges on the grid's
        // lower faces get no quads. Downwards the grid ends at most one margin below the ground.
        var margin = new Vector3(cell * 3);
        var nets = new SurfaceNets(field, Vector3.Max(field.Low - margin, new Vector3(float.MinValue, field.Ground - margin.Y, float.MinValue)),
            field.High + margin, cell);
        nets.PlaceVertices();
        nets.ConnectCells();
        return nets._surface;
    }

    private SurfaceNets(DistanceField field, Vector3 low, Vector3 high, float cell)
    {
        _cell = cell;
        _half = field.Symmetric;
        // Centres the first column of cells on the plane x = 0: with a cell of 0.01 the grid
        // points lie at -0.005, 0.005, 0.015 and so on.
        if (_half)
            low.X = -cell * 0.5f;
        _origin = low;
        _width = Steps(high.X - low.X);
        _height = Steps(high.Y - low.Y);
        _depth = Steps(high.Z - low.Z);
        _samples = new float[_width * _height * _depth];
        _vertexOfCell = new int[_samples.Length];
        // A cell without a vertex stays at -1, since 0 is a valid vertex number.
        Array.Fill(_vertexOfCell, -1);
        // Each task writes only its own four layers of z, so no locking is needed. The count is
        // rounded up: 10 layers make 3 blocks, and SampleBlock cuts the last one short.
        Parallel.For(0, (_depth + Block - 1) / Block, z =>
        {
            for (int y = 0; y < _height; y += Block)
            {
                for (int x = 0; x < _width; x += Block)
                    SampleBlock(field, x, y, z * Block);
            }
        });
    }

    /// <summary>Samples a block of grid points at once: most of the grid lies far from the surface, where one sample answers for all of them.</summary>
    private void SampleBlock(DistanceField field, int left, int bottom, int front)
    {
        const float half = (Block - 1) / 2f;
        float middle = field.Distance(_origin + new Vector3(left + half, bottom + half, front + half) * _cell);
        // No point of the block is more than about 2.6 cells from its middle, while the limit is 8
        // cells. The sign therefore holds for the whole block unless the field changes some three
        // times faster than distance does. The copied value is too coarse for placing a vertex,
        // but only its sign matters there.
        bool isFar = MathF.Abs(middle) > _cell * Block * 2;
        for (int z = front; z < Math.Min(front + Block, _depth); z++)
        {
            for (int y = bottom; y < Math.Min(bottom + Block, _height); y++)
            {
                for (int x = left; x < Math.Min(left + Block, _width); x++)
                    _samples[Index(x, y, z)] = isFar ? middle : field.Distance(_origin + new Vector3(x, y, z) * _cell);
            }
        }
    }

    /// <summary>
    /// Counts grid points, one more than cells: a length of 1 with cells of 0.25 gives 5.
    /// </summary>
    private int Steps(float length) => (int)MathF.Ceiling(length / _cell) + 1;

    /// <summary>
    /// Serves samples and cells alike; a cell goes by the index of its lowest corner.
    /// </summary>
    private int Index(int x, int y, int z) => (z * _height + y) * _width + x;

    private void PlaceVertices()
    {
        Span<float> corners = stackalloc float[8];
        for (int z = 0; z < _depth - 1; z++)
        {
            for (int y = 0; y < _height - 1; y++)
            {
                for (int x = 0; x < _width - 1; x++)
                {
                    int inside = 0;
                    for (int i = 0; i < 8; i++)
                    {
                        // The bits of i choose the corner: 1 for x, 2 for y, 4 for z, the same
                        // numbering as in Corner.
                        corners[i] = _samples[Index(x + (i & 1), y + (i >> 1 & 1), z + (i >> 2))];
                        inside += corners[i] < 0 ? 1 : 0;
                    }
                    // Without mixed signs nothing crosses the cell, and MeanCrossing would divide
                    // by a count of zero.
                    if (inside is 0 or 8)
                        continue;
                    Vector3 place = _origin + (new Vector3(x, y, z) + MeanCrossing(corners)) * _cell;
                    _vertexOfCell[Index(x, y, z)] = _surface.Places.Count;
                    // The first column straddles the middle plane; its vertices must have X of
                    // exactly 0, as Hull.Mirrored and EdgeCollapse test for that.
                    _surface.Places.Add(_half && x == 0 ? place with { X = 0 } : place);
                }
            }
        }
    }

    /// <summary>
    /// Averages the points where the surface cuts the cell's edges, in cell units from 0 to 1.
    /// </summary>
    private static Vector3 MeanCrossing(ReadOnlySpan<float> corners)
    {
        Vector3 sum = Vector3.Zero;
        int count = 0;
        for (int i = 0; i < 8; i++)
        {
            for (int axis = 1; axis < 8; axis <<= 1)
            {
                int j = i | axis;
                // Starting only from the end whose axis bit is clear visits each of the 12 edges
                // once.
                if (j == i || corners[i] < 0 == corners[j] < 0)
                    continue;
                // The signs differ, so the divisor is not zero. Values of -1 and 3 cross at -1 /
                // -4 = 0.25 of the way.
                sum += Vector3.Lerp(Corner(i), Corner(j), corners[i] / (corners[i] - corners[j]));
                count++;
            }
        }
        return sum / count;
    }

    private static Vector3 Corner(int i) => new(i & 1, i >> 1 & 1, i >> 2);

    private void ConnectCells()
    {
        for (int z = 0; z < _depth - 1; z++)
        {
            for (int y = 0; y < _height - 1; y++)
            {
                for (int x = 0; x < _width - 1; x++)
                {
                    bool inside = _samples[Index(x, y, z)] < 0;
                    // Looks at the three grid edges leaving this point. The four cells around an
                    // edge reach one step back on the two other axes, hence the tests for > 0.
                    // They are listed so that the quad faces up the axis, which is outwards if
                    // this point is inside.
                    if (y > 0 && z > 0 && inside != _samples[Index(x + 1, y, z)] < 0)
                        Quad(Vertex(x, y - 1, z - 1), Vertex(x, y, z - 1), Vertex(x, y, z), Vertex(x, y - 1, z), inside);
                    if (x > 0 && z > 0 && inside != _samples[Index(x, y + 1, z)] < 0)
                        Quad(Vertex(x - 1, y, z - 1), Vertex(x - 1, y, z), Vertex(x, y, z), Vertex(x, y, z - 1), inside);
                    if (x > 0 && y > 0 && inside != _samples[Index(x, y, z + 1)] < 0)
                        Quad(Vertex(x - 1, y - 1, z), Vertex(x, y - 1, z), Vertex(x, y, z), Vertex(x - 1, y, z), inside);
                }
            }
        }
    }

    private int Vertex(int x, int y, int z) => _vertexOfCell[Index(x, y, z)];

    private void Quad(int a, int b, int c, int d, bool inside)
    {
        if (a < 0 || b < 0 || c < 0 || d < 0)
            return;
        // With the inside at the far end, swapping two opposite corners reverses the winding, so
        // the quad still faces outwards.
        if (!inside)
            (b, d) = (d, b);
        List<Vector3> places = _surface.Places;
        // Splitting along the shorter diagonal avoids needlessly thin triangles; both splits keep
        // the winding.
        bool shortDiagonal = (places[a] - places[c]).LengthSquared() < (places[b] - places[d]).LengthSquared();
        _surface.Corners.AddRange(shortDiagonal ? [a, b, c, a, c, d] : [a, b, d, b, c, d]);
    }
}
