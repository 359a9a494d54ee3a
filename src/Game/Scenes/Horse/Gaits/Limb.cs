using System.Numerics;
using Klavern.Engine;
using Klavern.Engine.Modelling;

namespace Klavern;

/// <summary>
/// The inverse kinematics of one leg of a body, adult or foal. It works in the plane of the leg, where X is up and Y is forward, and bends outwards
/// as a whole when the body leans over its hooves.
/// </summary>
public sealed class Limb
{
    private const float Degree = MathF.PI / 180;

    private readonly int _first, _body, _fetlock;
    private readonly bool _isFore;
    private readonly Vector3 _top, _fetlockRest;
    private readonly Vector2[] _bones;
    private readonly Vector2 _pastern, _toeToCoffin;

    /// <param name="size">Of the whole body against an adult's: steps shrink with it.</param>
    public Limb(Skeleton skeleton, Leg leg, float size)
    {
        Size = size;
        _isFore = leg is Leg.ForeRight or Leg.ForeLeft;
        _first = leg switch
        {
            Leg.ForeRight => HorseBones.ForeRight,
            Leg.ForeLeft => HorseBones.ForeLeft,
            Leg.HindRight => HorseBones.HindRight,
            _ => HorseBones.HindLeft,
        };
        _body = skeleton[_first].Parent;
        _fetlock = _first + (_isFore ? 4 : 3);
        _top = skeleton[_first].Head;
        _fetlockRest = skeleton[_fetlock].Head;
        _bones = [.. Enumerable.Range(_first, _fetlock - _first).Select(bone => InPlane(skeleton[bone].Tail - skeleton[bone].Head))];
        var hoof = skeleton[_fetlock + 1];
        _pastern = InPlane(_fetlockRest - hoof.Head);
        _toeToCoffin = InPlane(hoof.Head - hoof.Tail);
    }

    public float Size { get; }

    /// <summary>
    /// The goal of a hoof whose toe stands that far ahead of its resting place. <paramref name="pastern"/> sinks under
    /// load when negative; <paramref name="heel"/> lifts off over the toe.
    /// </summary>
    public HoofGoal Stand(float ahead, float pastern = 0, float heel = 0)
    {
        var moved = Turn(_toeToCoffin, heel) - _toeToCoffin + Turn(_pastern, pastern) - _pastern;
        return new HoofGoal { Fetlock = new Vector3(0, moved.X, moved.Y + ahead), Pastern = pastern, Hoof = heel };
    }

    /// <summary>Bends the leg so that its fetlock is at the goal. The body must be solved.</summary>
    public void Solve(Pose pose, in HoofGoal goal)
    {
        var goalInBody = Vector3.Transform(_fetlockRest + goal.Fetlock - pose.Joints[_body], Quaternion.Inverse(pose.Turns[_body])) + pose.Skeleton[_body].Head;
        var reach = goalInBody - _top;
        float outwards = _fetlockRest.X - _top.X;
        float down = MathF.Sqrt(MathF.Max(0.01f, reach.X * reach.X + reach.Y * reach.Y - outwards * outwards));
        float aside = MathF.Atan2(reach.Y, reach.X) - MathF.Atan2(-down, outwards);
        var target = new Vector2(-down, reach.Z);

        if (_isFore) BendFore(pose, target, goal.Knee);
        else BendHind(pose, target);
        pose.Rotations[_first] = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, aside) * pose.Rotations[_first];
        pose.Solve(_first, _fetlock - _first);
        HoldHoof(pose, goal);
    }

    /// <summary>Bends a foreleg to a target. The shoulder blade takes half of the leg's swing; elbow and shoulder do the rest.</summary>
    private void BendFore(Pose pose, Vector2 target, float knee)
    {
        var (blade, humerus, radius, cannon) = (_bones[0], _bones[1], _bones[2], _bones[3]);
        float swing = Wrap(AngleOf(target) - AngleOf(blade + humerus + radius + cannon));
        float bladeTurn = Math.Clamp(swing * 0.5f, -26 * Degree, 20 * Degree);
        var fromShoulder = target - Rotate(blade, bladeTurn);

        var forearm = radius + Rotate(cannon, knee * Degree);
        float elbow = AngleOf(humerus) - AngleOf(forearm) - OpeningFor(humerus.Length(), forearm.Length(), fromShoulder.Length());
        elbow = Wrap(elbow);
        float humerusTurn = Wrap(AngleOf(fromShoulder) - AngleOf(humerus + Rotate(forearm, elbow)));

        pose.Rotations[_first] = AboutX(bladeTurn);
        pose.Rotations[_first + 1] = AboutX(humerusTurn - bladeTurn);
        pose.Rotations[_first + 2] = AboutX(elbow);
        pose.Rotations[_first + 3] = AboutX(knee * Degree);
    }

    /// <summary>Bends a hind leg to a target. Stifle and hock fold together, as their tendons make them; the thigh aims the leg.</summary>
    private void BendHind(Pose pose, Vector2 target)
    {
        const float HockFollows = -1.04f;
        var (femur, tibia, cannon) = (_bones[0], _bones[1], _bones[2]);
        float wanted = target.Length(), open = -34 * Degree, folded = 95 * Degree;
        for (int i = 0; i < 18; i++)
        {
            float middle = (open + folded) / 2;
            if (Reach(middle).Length() > wanted) open = middle;
            else folded = middle;
        }
        float stifle = (open + folded) / 2;
        float femurTurn = Wrap(AngleOf(target) - AngleOf(Reach(stifle)));
        pose.Rotations[_first] = AboutX(femurTurn);
        pose.Rotations[_first + 1] = AboutX(stifle);
        pose.Rotations[_first + 2] = AboutX(stifle * HockFollows);

        Vector2 Reach(float bend) => femur + Rotate(tibia, bend) + Rotate(cannon, bend * (1 + HockFollows));
    }

    /// <summary>Turns pastern and hoof: on the ground they keep their own angle, whatever the body does; in the air they hang from the leg.</summary>
    private void HoldHoof(Pose pose, in HoofGoal goal)
    {
        var leg = pose.Turns[_fetlock - 1];
        var pastern = Quaternion.Slerp(AboutX(goal.Pastern * Degree), leg * AboutX(goal.Fold * Degree), goal.Free);
        var hoof = Quaternion.Slerp(AboutX(goal.Hoof * Degree), leg * AboutX(goal.Fold * 1.27f * Degree), goal.Free);
        pose.Rotations[_fetlock] = Quaternion.Inverse(leg) * pastern;
        pose.Rotations[_fetlock + 1] = Quaternion.Inverse(pastern) * hoof;
        pose.Solve(_fetlock, 2);
    }

    /// <summary>The angle between two bones whose ends are that far apart.</summary>
    private static float OpeningFor(float upper, float lower, float distance) =>
        MathF.Acos(Math.Clamp((distance * distance - upper * upper - lower * lower) / (2 * upper * lower), -1, 1));

    private static Vector2 InPlane(Vector3 place) => new(place.Y, place.Z);
    private static Vector2 Turn(Vector2 v, float degrees) => Rotate(v, degrees * Degree);

    private static Vector2 Rotate(Vector2 v, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(v.X * cos - v.Y * sin, v.X * sin + v.Y * cos);
    }

    private static float AngleOf(Vector2 v) => MathF.Atan2(v.Y, v.X);
    private static float Wrap(float angle) => MathF.IEEERemainder(angle, MathF.Tau);
    private static Quaternion AboutX(float angle) => Quaternion.CreateFromAxisAngle(Vector3.UnitX, angle);
}
