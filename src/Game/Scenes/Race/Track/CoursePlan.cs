using System.Numerics;

namespace Klavern;

/// <summary>
/// Where things are on the racecourse, at 1.4 units a metre. The path begins at the head of the front straight and always turns
/// left; "out" is the distance from it towards the outer rail.
/// </summary>
public static class CoursePlan
{
    public const float Radius = 147.5f, HalfStraight = 235, MiddleX = 0.5f;
    public const float Straight = 2 * HalfStraight, Turn = MathF.PI * Radius, Lap = 2 * (Straight + Turn);
    public const float InnerRail = -2, OuterRail = 23, RailHeight = 1.6f;
    public const float FarthestView = 2600;

    public static Vector3 PathPoint(float s, float outwards = 0)
    {
        s = (s % Lap + Lap) % Lap;
        float side = s < Lap / 2 ? -1 : 1, along = s % (Lap / 2), radius = Radius + outwards;
        if (along < Straight) return new Vector3(MiddleX + side * radius, 0, side * (along - HalfStraight));
        var (sin, cos) = MathF.SinCos((along - Straight) / Radius);
        return new Vector3(MiddleX + side * radius * cos, 0, side * (HalfStraight + radius * sin));
    }
}
