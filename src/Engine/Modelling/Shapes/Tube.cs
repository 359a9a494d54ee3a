using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>A cross-section of a <see cref="Tube"/>: half width, then the radii towards its upper (or front) and lower (or back) side.</summary>
public readonly record struct Station(Vector3 Centre, float HalfWidth, float Upper, float Lower)
{
    public Station(float x, float y, float z, float halfWidth, float upper, float lower) : this(new Vector3(x, y, z), halfWidth, upper, lower)
    {
    }
}

/// <summary>
/// A body swept through elliptic stations. The section planes of neighbouring stations tell how far along the tube a place lies,
/// and centre and radii follow a smooth curve through all stations, so no rings show where two pieces meet.
/// </summary>
public sealed class Tube : Shape
{
    private readonly Section[] _sections;
    private readonly float _startCap;
    private readonly float _endCap;

    /// <param name="subdivisions">Sections laid between two stations.</param>
    /// <param name="startCap">How far the rounded start reaches beyond the first station; 0 takes its half width.</param>
    public Tube(ReadOnlySpan<Station> stations, int subdivisions = 4, float startCap = 0, float endCap = 0)
    {
        _sections = Subdivide(stations, subdivisions);
        Orient(_sections);
        _startCap = startCap > 0 ? startCap : _sections[0].HalfWidth;
        _endCap = endCap > 0 ? endCap : _sections[^1].HalfWidth;
        Low = new Vector3(float.MaxValue);
        High = new Vector3(float.MinValue);
        foreach (Section section in _sections)
        {
            var radius = new Vector3(MathF.Max(section.HalfWidth, MathF.Max(section.Upper, section.Lower)));
            Low = Vector3.Min(Low, section.Centre - radius);
            High = Vector3.Max(High, section.Centre + radius);
        }
    }

    /// <summary>Narrows the upper half towards its ridge, as at the withers and the crest.</summary>
    public float Pinch { get; init; }

    /// <summary>2 gives ellipses, more gives boxier sections.</summary>
    public float Squareness { get; init; } = 2;

    public override float Distance(Vector3 place)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < _sections.Length - 1; i++)
        {
            float fromStart = Vector3.Dot(place - _sections[i].Centre, _sections[i].Forward);
            float fromEnd = Vector3.Dot(place - _sections[i + 1].Centre, _sections[i + 1].Forward);
            bool beforeStart = i == 0 && fromStart < 0;
            bool behindEnd = i == _sections.Length - 2 && fromEnd > 0;
            if (fromStart < 0 && !beforeStart || fromEnd > 0 && !behindEnd)
                continue;
            float beyond = beforeStart ? fromStart : behindEnd ? fromEnd : 0;
            nearest = MathF.Min(nearest, SectionDistance(place, i, Share(fromStart, fromEnd), beyond, beforeStart ? _startCap : behindEnd ? _endCap : 0));
        }
        return nearest < float.MaxValue ? nearest : DistanceInBend(place);
    }

    /// <summary>The distance where a sharp bend leaves a place between no two section planes: that to the closest piece.</summary>
    private float DistanceInBend(Vector3 place)
    {
        float nearest = float.MaxValue;
        for (int i = 0; i < _sections.Length - 1; i++)
        {
            float fromStart = Vector3.Dot(place - _sections[i].Centre, _sections[i].Forward);
            float fromEnd = Vector3.Dot(place - _sections[i + 1].Centre, _sections[i + 1].Forward);
            nearest = MathF.Min(nearest, SectionDistance(place, i, Share(fromStart, fromEnd), float.NaN, 0));
        }
        return nearest;
    }

    private static float Share(float fromStart, float fromEnd) =>
        fromStart - fromEnd > 1e-6f ? Math.Clamp(fromStart / (fromStart - fromEnd), 0, 1) : 0.5f;

    /// <param name="beyond">How far the place lies past the tube's end; NaN lets the section measure how far off its plane it is.</param>
    /// <param name="cap">How far the rounded end reaches; 0 takes the section's own radius.</param>
    private float SectionDistance(Vector3 place, int index, float share, float beyond, float cap)
    {
        Section section = Section.Curve(_sections[Math.Max(index - 1, 0)], _sections[index], _sections[index + 1],
            _sections[Math.Min(index + 2, _sections.Length - 1)], share);
        Vector3 offset = place - section.Centre;
        float x = Vector3.Dot(offset, section.Right), y = Vector3.Dot(offset, section.Up);
        float height = y > 0 ? section.Upper : section.Lower;
        if (float.IsNaN(beyond))
            beyond = MathF.Sqrt(MathF.Max(0, offset.LengthSquared() - x * x - y * y));
        if (cap == 0)
            cap = MathF.Min(section.HalfWidth, height);
        if (Pinch != 0 && y > 0)
        {
            float towardsRidge = MathF.Min(1.2f, y / height);
            x *= 1 + Pinch * towardsRidge * towardsRidge;
        }
        float across = MathF.Abs(x) / section.HalfWidth, up = MathF.Abs(y) / height, along = beyond * beyond / (cap * cap);
        float length = Squareness == 2
            ? MathF.Sqrt(across * across + up * up + along)
            : MathF.Sqrt(MathF.Pow(MathF.Pow(across, Squareness) + MathF.Pow(up, Squareness), 2 / Squareness) + along);
        float steepness = MathF.Sqrt(across * across / (section.HalfWidth * section.HalfWidth) + up * up / (height * height) + along / (cap * cap));
        return steepness < 1e-6f ? -MathF.Min(section.HalfWidth, height) : length * (length - 1) / steepness;
    }

    private static Section[] Subdivide(ReadOnlySpan<Station> stations, int subdivisions)
    {
        var fine = new Section[(stations.Length - 1) * subdivisions + 1];
        for (int i = 0; i < fine.Length; i++)
        {
            int j = Math.Min(i / subdivisions, stations.Length - 2);
            fine[i] = Section.Curve(new(stations[Math.Max(j - 1, 0)]), new(stations[j]), new(stations[j + 1]),
                new(stations[Math.Min(j + 2, stations.Length - 1)]), (i - j * subdivisions) / (float)subdivisions);
        }
        return fine;
    }

    private static void Orient(Section[] sections)
    {
        for (int i = 0; i < sections.Length; i++)
        {
            Vector3 forward = Vector3.Normalize(sections[Math.Min(i + 1, sections.Length - 1)].Centre - sections[Math.Max(i - 1, 0)].Centre);
            Vector3 right = Vector3.Normalize(Vector3.UnitX - forward * forward.X);
            sections[i] = sections[i] with { Forward = forward, Right = right, Up = Vector3.Cross(forward, right) };
        }
    }

    private readonly record struct Section(Vector3 Centre, float HalfWidth, float Upper, float Lower)
    {
        public Section(Station station) : this(station.Centre, station.HalfWidth, station.Upper, station.Lower)
        {
        }

        public Vector3 Forward { get; init; }
        public Vector3 Right { get; init; }
        public Vector3 Up { get; init; }

        public static Section Curve(in Section a, in Section b, in Section c, in Section d, float t)
        {
            Vector4 weights = Curves.CatmullRom(t);
            return new Section(Mix(a.Centre, b.Centre, c.Centre, d.Centre, weights),
                Mix(a.HalfWidth, b.HalfWidth, c.HalfWidth, d.HalfWidth, weights),
                Mix(a.Upper, b.Upper, c.Upper, d.Upper, weights),
                Mix(a.Lower, b.Lower, c.Lower, d.Lower, weights))
            {
                Right = Mix(a.Right, b.Right, c.Right, d.Right, weights),
                Up = Mix(a.Up, b.Up, c.Up, d.Up, weights),
            };
        }

        private static float Mix(float a, float b, float c, float d, Vector4 w) => a * w.X + b * w.Y + c * w.Z + d * w.W;

        private static Vector3 Mix(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector4 w) => a * w.X + b * w.Y + c * w.Z + d * w.W;
    }
}
