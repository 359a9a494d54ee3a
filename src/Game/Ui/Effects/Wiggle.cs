using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Rocks its node from side to side.</summary>
public sealed class Wiggle : Component
{
    private const int Swings = 1000;

    /// <summary>The angle to either side in degrees, and the seconds of one swing.</summary>
    public float WiggleAmount = 5, WiggleTime = 0.3f;

    /// <summary>Rocks the node around its present angle. Stop a running one first.</summary>
    public void StartWiggle()
    {
        var swing = new Vector3(0, 0, WiggleAmount);
        Node.LocalEulerAngles -= swing;
        Node.RotateBy(2 * swing, WiggleTime).Ease(Ease.Linear).Loop(Swings, LoopKind.BackAndForth);
    }

    public void StopAndResetToZero()
    {
        Node.KillTweens();
        Node.LocalRotation = Quaternion.Identity;
    }

    protected override void OnCreate() => StartWiggle();
}
