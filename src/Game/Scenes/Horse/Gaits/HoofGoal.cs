using System.Numerics;

namespace Klavern;

/// <summary>
/// Where a leg should put its fetlock, and how it holds what hangs below. Angles are degrees about the axis to the
/// right, against the standing horse; positive turns the top forward.
/// </summary>
public struct HoofGoal
{
    /// <summary>How far the fetlock is from where it rests on the standing horse, in metres.</summary>
    public Vector3 Fetlock;

    /// <summary>The angles of pastern and hoof against the ground, as long as the hoof stands on it.</summary>
    public float Pastern, Hoof;

    /// <summary>How far the knee of a foreleg is folded.</summary>
    public float Knee;

    /// <summary>1 when the hoof is in the air: pastern and hoof then hang from the leg, folded by <see cref="Fold"/>.</summary>
    public float Free, Fold;

    public static HoofGoal Lerp(in HoofGoal from, in HoofGoal to, float t) => new()
    {
        Fetlock = Vector3.Lerp(from.Fetlock, to.Fetlock, t),
        Pastern = float.Lerp(from.Pastern, to.Pastern, t),
        Hoof = float.Lerp(from.Hoof, to.Hoof, t),
        Knee = float.Lerp(from.Knee, to.Knee, t),
        Free = float.Lerp(from.Free, to.Free, t),
        Fold = float.Lerp(from.Fold, to.Fold, t),
    };
}
