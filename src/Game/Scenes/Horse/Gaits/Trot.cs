/*
 * Computes the trot from a phase counted in strides: time multiplied by the stride rate. Pose sets
 * the body's sway directly and asks two Footfalls, one for the hind legs and one for the forelegs,
 * where each hoof is at that phase. The Footfalls are made once per clip, for an adult or a foal.
 */
using System.Numerics;

namespace Klavern;

/// <summary>A collected trot: diagonal pairs of legs. An adult covers 1.67 metres a second, a foal 2.7.</summary>
public sealed class Trot(bool isFoal) : HorseClip
{
    public const float AdultSpeed = 1.67f, FoalSpeed = 2.7f;

    private static readonly float FoalSize = new Conformation(FoalShape.Skeleton).Size;

    /// <summary>
    /// TravelFor repeats these two rates; they must change together, or the hooves slide over the
    /// ground.
    /// </summary>
    private readonly double _stridesPerSecond = isFoal ? 1.75 : 1.12;
    private readonly Footfall _hind = HindFor(isFoal), _fore = ForeFor(isFoal);

    public override double Length => 1 / _stridesPerSecond;
    public override float Effort => 0.3f;

    public override void Pose(Stance stance, Conformation build, double time)
    {
        float phase = (float)(time * _stridesPerSecond), rise = Wave(phase, 2, 0.31);
        stance.Move = new Vector3(0, -0.022f + 0.018f * rise, 0);
        stance[HorseBones.Root] = new Vector3(0.8f * Wave(phase, 2), 0, 1.2f * Wave(phase, 1, 0.1));
        stance[HorseBones.NeckLow] = Pitch(5 + 1.5f * rise);
        stance[HorseBones.Head] = Pitch(-4 - 1.5f * rise);
        stance[HorseBones.TailDock] = Pitch(12 + 3 * rise);
        stance[HorseBones.TailMiddle] = new Vector3(4 * rise, 0, 5 * Wave(phase, 1));

        // Each foreleg lands 0.01 of a stride after the hind leg across from it, and the second
        // pair half a stride after the first.
        stance[Leg.HindLeft] = _hind.At(build[Leg.HindLeft], phase);
        stance[Leg.ForeRight] = _fore.At(build[Leg.ForeRight], phase - 0.01f);
        stance[Leg.HindRight] = _hind.At(build[Leg.HindRight], phase + 0.5f);
        stance[Leg.ForeLeft] = _fore.At(build[Leg.ForeLeft], phase + 0.49f);
        Rider.Sit(stance);
    }

    private static Footfall HindFor(bool isFoal) => new()
    {
        Lands = 0, Stays = 0.44f, Travel = TravelFor(isFoal, 0.44f), Center = 0.035f, Lift = 0.15f,
        Sink = 15, LandingPastern = 3, LeavingPastern = 10, HoofFold = 42,
    };

    /// <summary>
    /// Landing 0.01 later and staying 0.01 less than the hind hoof, a fore hoof leaves the ground
    /// together with its partner, at 0.44. Stays and the share given to TravelFor must be equal.
    /// </summary>
    private static Footfall ForeFor(bool isFoal) => new()
    {
        Lands = 0, Stays = 0.43f, Travel = TravelFor(isFoal, 0.43f), Center = -0.036f, Lift = 0.17f, LiftTiming = 0.85f,
        Sink = 17, LandingPastern = 4, LeavingPastern = 10, KneeFold = 62, HoofFold = 52,
    };

    /// <summary>How far a hoof moves back under the body. In steps of an adult: a foal's are drawn smaller with its legs.</summary>
    private static float TravelFor(bool isFoal, float stays) =>
        isFoal ? FoalSpeed / 1.75f * stays / FoalSize : AdultSpeed / 1.12f * stays;
}
