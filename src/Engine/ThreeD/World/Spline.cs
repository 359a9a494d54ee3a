using System.Numerics;

namespace Klavern.Engine;

/// <summary>A closed spline through points. 0..1 runs along it evenly: equal steps are equally long. It can be asked as soon as its node exists.</summary>
public sealed class Spline : Component
{
    private const int StepsPerPoint = 64;

    private List<Vector3> _points = [];
    private Vector3[] _places = [];
    private float[] _distances = [];

    /// <summary>In the node's own space; at least three.</summary>
    public List<Vector3> Points
    {
        get => _points;
        set
        {
            _points = value;
            _places = [];
        }
    }

    public float Length
    {
        get
        {
            Measure();
            return _distances[^1];
        }
    }

    /// <summary>The place in the world after that share of the line; beyond 0..1 it goes round again.</summary>
    public Vector3 PositionAt(float share)
    {
        Measure();
        if (share is < 0 or > 1) share -= MathF.Floor(share);
        float distance = share * _distances[^1];
        int after = Array.BinarySearch(_distances, distance);
        if (after < 0) after = ~after;
        after = Math.Clamp(after, 1, _distances.Length - 1);
        float step = _distances[after] - _distances[after - 1];
        float part = step > 0 ? (distance - _distances[after - 1]) / step : 0;
        return Node.ToWorld(Vector3.Lerp(_places[after - 1], _places[after], part));
    }

    private void Measure()
    {
        if (_places.Length > 0) return;
        if (_points.Count < 3) throw new InvalidOperationException($"The spline '{Node}' needs three points or more.");
        int steps = _points.Count * StepsPerPoint;
        _places = new Vector3[steps + 1];
        _distances = new float[steps + 1];
        for (int i = 0; i <= steps; i++)
        {
            _places[i] = Between(i / StepsPerPoint, i % StepsPerPoint / (float)StepsPerPoint);
            if (i > 0) _distances[i] = _distances[i - 1] + Vector3.Distance(_places[i - 1], _places[i]);
        }
    }

    private Vector3 Between(int index, float part)
    {
        Vector3 a = Point(index - 1), b = Point(index), c = Point(index + 1), d = Point(index + 2);
        float t2 = part * part, t3 = t2 * part;
        return 0.5f * (2 * b + (c - a) * part + (2 * a - 5 * b + 4 * c - d) * t2 + (3 * b - a - 3 * c + d) * t3);

        Vector3 Point(int i) => _points[(i + _points.Count) % _points.Count];
    }
}
