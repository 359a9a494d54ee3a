using System.Numerics;

namespace Klavern;

/// <summary>
/// The racing gallop: 2.2 strides a second over 6 metres each. The hooves land hind, hind, fore, fore, the leading
/// side second, and then the horse flies.
/// </summary>
public class Gallop(bool leadsRight) : HorseClip
{
    public const double StridesPerSecond = 2.2;
    public const float StrideLength = 6;

    private static readonly Footfall Hind = new()
    {
        Lands = 0, Stays = 0.205f, Travel = 0.205f * StrideLength, Center = 0.075f, Lift = 0.34f, LiftTiming = 0.72f,
        Sink = 34, LandingPastern = 8, LeavingPastern = 12, HoofFold = 42,
    };

    private static readonly Footfall Fore = new()
    {
        Lands = 0.345f, Stays = 0.185f, Travel = 0.185f * StrideLength, Center = -0.07f, Lift = 0.42f,
        Sink = 38, LandingPastern = 10, LeavingPastern = 14, KneeFold = 98, HoofFold = 52,
    };

    private static readonly Footfall LeadingHind = Hind with { Lands = 0.115f };
    private static readonly Footfall LeadingFore = Fore with { Lands = 0.515f };

    /// <summary>When each hoof strikes the ground, as parts of a stride. What is heard follows what is seen.</summary>
    public static IReadOnlyList<double> Beats { get; } = [Hind.Lands, LeadingHind.Lands, Fore.Lands, LeadingFore.Lands];

    public override double Length => 1 / StridesPerSecond;
    public override float Effort => 1;

    public override void Pose(Stance stance, Conformation build, double time) => PoseAt(stance, build, (float)(time * StridesPerSecond));

    protected void PoseAt(Stance stance, Conformation build, float phase)
    {
        PoseBody(stance, phase);
        var (leadingHind, otherHind) = leadsRight ? (Leg.HindRight, Leg.HindLeft) : (Leg.HindLeft, Leg.HindRight);
        var (leadingFore, otherFore) = leadsRight ? (Leg.ForeRight, Leg.ForeLeft) : (Leg.ForeLeft, Leg.ForeRight);
        stance[otherHind] = Hind.At(build[otherHind], phase);
        stance[leadingHind] = LeadingHind.At(build[leadingHind], phase);
        stance[otherFore] = Fore.At(build[otherFore], phase);
        stance[leadingFore] = LeadingFore.At(build[leadingFore], phase);
        PoseRider(stance, phase);
    }

    protected virtual void PoseRider(Stance stance, float phase) => Rider.Crouch(stance, phase);

    /// <summary>
    /// Moves the body with the stride: highest while the horse flies. The nose rises when the hind legs land, the neck reaches down onto the forelegs.
    /// </summary>
    private static void PoseBody(Stance stance, float phase)
    {
        float loins = 7 * Wave(phase, 1, 0.23), nod = Wave(phase, 1, -0.23);
        stance.Move = new Vector3(0, 0.035f * Wave(phase, 1, -0.65) - 0.055f, 0);
        stance[HorseBones.Root] = Pitch(3.2f * Wave(phase, 1, -0.42));
        stance[HorseBones.Pelvis] = Pitch(-0.8f * loins - 2);
        stance[HorseBones.Thorax] = Pitch(0.25f * loins);
        stance[HorseBones.NeckLow] = Pitch(22 + 5 * nod);
        stance[HorseBones.NeckHigh] = Pitch(9 + 3 * nod);
        stance[HorseBones.Head] = Pitch(-34 - 5 * nod);
        stance[HorseBones.TailDock] = Pitch(44 + 7 * Wave(phase, 1));
        stance[HorseBones.TailMiddle] = Pitch(10 + 10 * Wave(phase, 1, -0.18));
        stance[HorseBones.TailEnd] = Pitch(-12 + 15 * Wave(phase, 1, -0.36));
    }
}
