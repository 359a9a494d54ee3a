using System.Numerics;

namespace Klavern;

/// <summary>
/// A horse at ease on four hooves. Each kind of idling begins and ends so and does something in between, then
/// stands a while: a barn full of horses that fidget all the time looks nervous.
/// </summary>
public abstract class Standing(double length) : HorseClip
{
    public override double Length => length;
    public override bool Loops => false;

    public sealed override void Pose(Stance stance, Conformation build, double time)
    {
        // The weight wanders slowly; the hooves stay.
        float sway = Wave(time, 1 / length);
        stance.Move = new Vector3(0.010f * sway, -0.012f, 0.008f * sway);
        stance[HorseBones.NeckLow] = Pitch(1);
        stance[HorseBones.NeckHigh] = Pitch(3);
        stance[HorseBones.Head] = Pitch(8);
        stance[HorseBones.TailDock] = Pitch(13);
        stance[HorseBones.TailMiddle] = Pitch(-9);
        foreach (var leg in Enum.GetValues<Leg>()) Plant(stance, build, leg, Placement(build, leg));
        Rider.Sit(stance);
        Act(stance, build, time);
    }

    protected abstract void Act(Stance stance, Conformation build, double time);

    /// <summary>How far ahead or behind a hoof stands: nobody stands with all four in square, and from the side all legs show.</summary>
    protected static float Placement(Conformation build, Leg leg) => (leg, IsNear: leg is Leg.ForeLeft or Leg.HindLeft == build.IsSeenFromLeft) switch
    {
        (Leg.ForeRight or Leg.ForeLeft, true) => -0.05f,
        (Leg.ForeRight or Leg.ForeLeft, false) => 0.13f,
        (_, true) => -0.10f,
        (_, false) => 0.12f,
    };

    protected static void Plant(Stance stance, Conformation build, Leg leg, float ahead) =>
        stance[leg] = build[leg].Stand(ahead * build[leg].Size);

    /// <summary>A hoof on its way through the air, up to <paramref name="lift"/> metres high.</summary>
    protected static void Raise(Stance stance, Conformation build, Leg leg, float ahead, float lift, float knee)
    {
        var limb = build[leg];
        var goal = limb.Stand(ahead * limb.Size);
        float share = Math.Clamp(lift / 0.12f, 0, 1);
        goal.Fetlock.Y += lift * limb.Size;
        goal.Knee = knee;
        goal.Free = share;
        goal.Fold = 38 * share;
        stance[leg] = goal;
    }
}
