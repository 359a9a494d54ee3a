using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Spins its node: a wheel, a halo.</summary>
public sealed class RotateAround : Component
{
    /// <summary>The angles at the end of one loop; they may lie beyond a whole turn.</summary>
    public Vector3 Rotation;
    public float Time = 1;

    /// <summary>How often it turns; -1 is for ever.</summary>
    public int Loops = -1;
    public LoopKind TypeLoop;
    public bool StartOnCreate;

    public void StartRotation() => Node.RotateBy(Rotation - Node.LocalEulerAngles, Time).Ease(Ease.Linear).Loop(Loops, TypeLoop);

    public void StopRotation() => Node.KillTweens();

    protected override void OnCreate()
    {
        if (StartOnCreate) StartRotation();
    }
}
