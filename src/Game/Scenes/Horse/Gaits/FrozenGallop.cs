namespace Klavern;

/// <summary>The outstretched moment of the gallop, held still for portraits.</summary>
public sealed class FrozenGallop(bool leadsRight) : Gallop(leadsRight)
{
    private const float Moment = 0.08f;

    public override double Length => double.PositiveInfinity;

    public override void Pose(Stance stance, Conformation build, double time) => PoseAt(stance, build, Moment);
}
