namespace Klavern;

/// <summary>The outstretched moment of the gallop, held still for portraits: on the same lead in all of them.</summary>
public sealed class FrozenGallop() : Gallop(leadsRight: true)
{
    private const float Moment = 0.08f;

    public override double Length => double.PositiveInfinity;

    public override void Pose(Stance stance, Conformation build, double time) => PoseAt(stance, build, Moment);
}
