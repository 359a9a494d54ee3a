using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The way of one hoof in a stride. Times are shares of the stride, lengths metres of an adult horse. On the ground
/// the hoof moves back exactly as fast as the horse moves on.
/// </summary>
public sealed record Footfall
{
    /// <summary>When the hoof lands, and how long it stays down.</summary>
    public required float Lands { get; init; }
    public required float Stays { get; init; }

    /// <summary>How far the hoof moves back under the body, and where the middle of that way lies, seen from the standing hoof.</summary>
    public required float Travel { get; init; }
    public float Center { get; init; }

    public float Lift { get; init; }

    /// <summary>Below 1 the hoof is highest early in its swing.</summary>
    public float LiftTiming { get; init; } = 0.8f;

    /// <summary>How far the fetlock sinks under the load, and how the pastern stands on landing and leaving.</summary>
    public float Sink { get; init; }
    public float LandingPastern { get; init; }
    public float LeavingPastern { get; init; }

    public float KneeFold { get; init; }
    public float HoofFold { get; init; }

    public HoofGoal At(Limb limb, float phase)
    {
        float time = phase - Lands;
        time -= MathF.Floor(time);
        return time < Stays ? OnGround(limb, time / Stays) : InAir(limb, (time - Stays) / (1 - Stays));
    }

    private HoofGoal OnGround(Limb limb, float share)
    {
        float load = MathF.Sin(MathF.PI * MathF.Pow(share, 0.85f));
        float pastern = -Sink * load + LandingPastern * (1 - Curves.Smooth(0, 0.35f, share)) + LeavingPastern * Curves.Smooth(0.6f, 1, share);
        float heel = 38 * Curves.Smooth(0.78f, 1, share);
        return limb.Stand((Center + Travel * (0.5f - share)) * limb.Size, pastern, heel);
    }

    /// <summary>Leaves and meets the ground with the speed it has there, so that it neither kicks nor brakes.</summary>
    private HoofGoal InAir(Limb limb, float share)
    {
        HoofGoal from = OnGround(limb, 1), to = OnGround(limb, 0);
        float groundSpeed = -Travel * limb.Size / Stays * (1 - Stays) * 0.3f;
        float s2 = share * share, s3 = s2 * share;
        float ahead = from.Fetlock.Z * (2 * s3 - 3 * s2 + 1) + to.Fetlock.Z * (3 * s2 - 2 * s3) + groundSpeed * (2 * s3 - 3 * s2 + share);
        float lift = Lift * limb.Size * Arc(MathF.Pow(share, LiftTiming), 1.25f);
        var goal = HoofGoal.Lerp(from, to, share);
        goal.Fetlock = new Vector3(0, goal.Fetlock.Y + lift, ahead);
        goal.Knee = KneeFold * Arc(MathF.Pow(MathF.Min(share / 0.92f, 1), 0.85f), 1.4f);
        goal.Free = Curves.Smooth(0, 0.18f, share) * (1 - Curves.Smooth(0.80f, 1, share));
        goal.Fold = HoofFold * Arc(MathF.Pow(share, 0.8f), 1);
        return goal;
    }

    /// <summary>Up and down again over 0..1.</summary>
    private static float Arc(float share, float power) => MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * share)), power);
}
