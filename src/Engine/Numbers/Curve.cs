namespace Klavern.Engine;

public readonly record struct CurveKey(float Time, float Value, float InTangent = 0, float OutTangent = 0);

/// <summary>A curve through keys, in cubic Hermite pieces; beyond its ends it keeps the end values.</summary>
public sealed class Curve
{
    private readonly List<CurveKey> _keys = [];

    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        foreach (var key in keys) Add(key);
    }

    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>Keys may come in any order.</summary>
    public void Add(CurveKey key)
    {
        int index = _keys.Count; // keys mostly come in their order
        while (index > 0 && _keys[index - 1].Time > key.Time) index--;
        _keys.Insert(index, key);
    }

    public void Add(float time, float value) => Add(new CurveKey(time, value));

    /// <summary>Gives both tangents of a key the mean slope of the pieces beside it, which keeps a rising curve rising.</summary>
    public void Smooth(int index)
    {
        var key = _keys[index];
        float before = index > 0 ? Slope(_keys[index - 1], key) : 0;
        float after = index < _keys.Count - 1 ? Slope(key, _keys[index + 1]) : before;
        if (index == 0) before = after;
        float tangent = (before + after) / 2;
        _keys[index] = key with { InTangent = tangent, OutTangent = tangent };
    }

    public float Evaluate(float time)
    {
        if (_keys.Count == 0) return 0;
        if (time <= _keys[0].Time) return _keys[0].Value;
        if (time >= _keys[^1].Time) return _keys[^1].Value;

        int low = 0, high = _keys.Count - 1;
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (_keys[middle].Time <= time) low = middle;
            else high = middle;
        }
        var (from, to) = (_keys[low], _keys[high]);
        float length = to.Time - from.Time;
        if (length <= 0) return to.Value;
        float t = (time - from.Time) / length, t2 = t * t, t3 = t2 * t;
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.OutTangent
             + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.InTangent;
    }

    private static float Slope(CurveKey from, CurveKey to) =>
        to.Time > from.Time ? (to.Value - from.Value) / (to.Time - from.Time) : 0;
}
