using System.Numerics;

namespace Klavern.Engine.Modelling;

/// <summary>Small easing curves that modelling code keeps needing.</summary>
public static class Curves
{
    /// <summary>0 up to <paramref name="from"/>, 1 from <paramref name="to"/> on, smooth between; works downwards too.</summary>
    public static float Smooth(float from, float to, float x)
    {
        float t = Math.Clamp((x - from) / (to - from), 0, 1);
        return t * t * (3 - 2 * t);
    }

    /// <summary>Weights of four neighbouring points for the curve from the second to the third.</summary>
    public static Vector4 CatmullRom(float t)
    {
        float t2 = t * t, t3 = t2 * t;
        return 0.5f * new Vector4(-t + 2 * t2 - t3, 2 - 5 * t2 + 3 * t3, t + 4 * t2 - 3 * t3, t3 - t2);
    }

    /// <summary>A smooth line through the points, <paramref name="subdivisions"/> pieces between two of them.</summary>
    public static List<Vector3> Through(IReadOnlyList<Vector3> points, int subdivisions)
    {
        var line = new List<Vector3>((points.Count - 1) * subdivisions + 1);
        for (int i = 0; i < points.Count - 1; i++)
        {
            for (int k = 0; k < subdivisions; k++)
            {
                Vector4 w = CatmullRom(k / (float)subdivisions);
                line.Add(points[Math.Max(i - 1, 0)] * w.X + points[i] * w.Y + points[i + 1] * w.Z + points[Math.Min(i + 2, points.Count - 1)] * w.W);
            }
        }
        line.Add(points[^1]);
        return line;
    }
}
