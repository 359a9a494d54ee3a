/*
 * Sets horses galloping along one of two looping paths, using only animator triggers and node
 * movements. RunBackStretch hangs them under a rotating container and switches the camera, while
 * RunFrontStretch moves each one along its own z axis.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Gallops horses without a race, for work on cameras and gaits. In a debug build the space bar sends them round a turn.</summary>
public sealed class DebugHorseMover : Component
{
    /// <summary>
    /// Seconds for one half turn, and the z position at which the straight ends.
    /// </summary>
    private const float TurnSeconds = 30, EndOfStraight = -220;

    public Animator[] HorseAnimators = [];
    public Node RotationHorseContainer = null!;
    public Node Rotator = null!;
    public BkRaceCameraDirector Director = null!;
    public float MinTime = 30;
    public float MaxTime = 40;

    public void RunBackStretch()
    {
        foreach (var (i, animator) in HorseAnimators.Index())
        {
            animator.SetTrigger(HorseStates.ShouldGallop);
            animator.Node.SetParent(RotationHorseContainer);
            // Staggers the horses diagonally so that they don't overlap: the third, i = 2, stands
            // at (4, 0, -4).
            animator.Node.LocalPosition = new Vector3(2 * i, 0, -2 * i);
        }
        Rotator.RotateBy(new Vector3(0, -180, 0), TurnSeconds).Ease(Ease.Linear).Loop();
        Director.EnableCameraAtLocation(RaceCameraLocation.TURN_TWO_WIRE);
    }

    public void RunFrontStretch()
    {
        foreach (var animator in HorseAnimators)
        {
            animator.SetTrigger(HorseStates.ShouldGallop);
            // Each horse draws its own time, so they run at different speeds and drift apart.
            animator.Node.MoveZTo(EndOfStraight, SharedRandom.Range(MinTime, MaxTime)).Ease(Ease.Linear).Loop();
        }
    }

    protected override void OnFrame()
    {
        if (BkUtils.IsDebugBuild() && Keys.WasReleased(Key.Space)) RunBackStretch();
    }
}
