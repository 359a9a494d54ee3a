using System.Numerics;

namespace Klavern;

public enum Leg { ForeRight, ForeLeft, HindRight, HindLeft }

/// <summary>
/// The pose of horse and rider: a turn for every bone but those of the legs, which follow from where the hooves go. Movements are blended in this
/// form, so that hooves stay on the ground while one gait becomes another.
/// </summary>
public sealed class Stance
{
    /// <summary>Pitch, yaw and roll of each bone against its parent, in degrees.</summary>
    private readonly Vector3[] _turns = new Vector3[HorseBones.Count];
    private readonly HoofGoal[] _hooves = new HoofGoal[4];

    /// <summary>How far the whole body has moved, in metres.</summary>
    public Vector3 Move;

    /// <summary>How far the rider's hips are from where the model has them.</summary>
    public Vector3 RiderMove;

    public ref Vector3 this[int bone] => ref _turns[bone];
    public ref HoofGoal this[Leg leg] => ref _hooves[(int)leg];

    public void Reset()
    {
        Array.Clear(_turns);
        Array.Clear(_hooves);
        Move = RiderMove = default;
    }

    public void CopyFrom(Stance other)
    {
        other._turns.CopyTo(_turns, 0);
        other._hooves.CopyTo(_hooves, 0);
        (Move, RiderMove) = (other.Move, other.RiderMove);
    }

    /// <summary>Goes that part of the way to another stance.</summary>
    public void BlendTo(Stance other, float weight)
    {
        for (int i = 0; i < _turns.Length; i++) _turns[i] = Vector3.Lerp(_turns[i], other._turns[i], weight);
        for (int i = 0; i < _hooves.Length; i++) _hooves[i] = HoofGoal.Lerp(_hooves[i], other._hooves[i], weight);
        Move = Vector3.Lerp(Move, other.Move, weight);
        RiderMove = Vector3.Lerp(RiderMove, other.RiderMove, weight);
    }
}
