using System.Numerics;

namespace Klavern;

/// <summary>
/// The racecourse's plan, at 1.4 units a metre. The path begins at the head of the front straight and always turns left; "s" is the way along it,
/// "outwards" the distance from it towards the outer rail.
/// </summary>
public static class CoursePlan
{
    public const float Radius = 147.5f, HalfStraight = 235, MiddleX = 0.5f;
    public const float Straight = 2 * HalfStraight, Turn = MathF.PI * Radius, Lap = 2 * (Straight + Turn);
    public const float InnerRail = -2, OuterRail = 23, RailHeight = 1.6f;
    public const float FarthestView = 2600;

    /// <summary>The z at which the chutes end: the long one lengthens the back straight, the short one the front straight.</summary>
    public const float LongChuteEnd = -470, ShortChuteEnd = 290;

    /// <summary>The z of the places where the gate leaves the track: through the outer rail at the back, the inner one in front.</summary>
    public static readonly float[] BackGaps = [180, 0, -100, -235, -450], FrontGaps = [0, 187, 210, 280];

    /// <summary>The direction of the sun, which stands over the grandstand, in the back of most cameras.</summary>
    public static readonly Vector3 TowardsSun = Vector3.Normalize(new Vector3(-0.58f, 0.66f, 0.3f));

    public static Vector3 PathPoint(float s, float outwards = 0)
    {
        s = (s % Lap + Lap) % Lap;
        float side = s < Lap / 2 ? -1 : 1, along = s % (Lap / 2), radius = Radius + outwards;
        if (along < Straight) return new Vector3(MiddleX + side * radius, 0, side * (along - HalfStraight));
        var (sin, cos) = MathF.SinCos((along - Straight) / Radius);
        return new Vector3(MiddleX + side * radius * cos, 0, side * (HalfStraight + radius * sin));
    }

    /// <summary>The reverse of <see cref="PathPoint"/>.</summary>
    public static (float S, float Outwards) Locate(Vector3 place)
    {
        float x = place.X - MiddleX, beyond = MathF.Abs(place.Z) - HalfStraight;
        if (beyond <= 0) return (x < 0 ? HalfStraight - place.Z : Lap / 2 + HalfStraight + place.Z, MathF.Abs(x) - Radius);
        float turned = MathF.Atan2(beyond, place.Z < 0 ? -x : x);
        return ((place.Z < 0 ? 0 : Lap / 2) + Straight + turned * Radius, float.Hypot(x, beyond) - Radius);
    }

    /// <summary>How far a place is from the nearest ground that horses run on, chutes included; 0 on it.</summary>
    public static float FromTrack(Vector3 place)
    {
        float outwards = Locate(place).Outwards, ring = MathF.Max(InnerRail - outwards, outwards - OuterRail);
        float across = MathF.Abs(place.X - MiddleX) - Radius, beside = MathF.Max(InnerRail - across, across - OuterRail);
        float behind = place.X > 0 ? MathF.Max(LongChuteEnd - place.Z, place.Z) : MathF.Max(place.Z - ShortChuteEnd, -place.Z);
        return MathF.Max(0, MathF.Min(ring, MathF.Max(beside, behind)));
    }

    /// <summary>Whether the gate rolls over a place, or passes it within the margin.</summary>
    public static bool IsInGateWay(Vector3 place, float margin = 0)
    {
        bool isBack = place.X > 160 && place.X < 202 + margin, isFront = place.X > -150 && place.X < -114 + margin;
        return (isBack || isFront) && (isBack ? BackGaps : FrontGaps).Any(z => MathF.Abs(place.Z - z) < 3.5f + margin);
    }
}
