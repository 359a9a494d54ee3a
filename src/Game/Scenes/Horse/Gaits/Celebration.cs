namespace Klavern;

/// <summary>The animation of the winner after the line: the horse keeps its pace, the rider stands up and raises an arm.</summary>
public sealed class Celebration(bool leadsRight) : Gallop(leadsRight)
{
    protected override void PoseRider(Stance stance, float phase) => Rider.Cheer(stance, phase);
}
