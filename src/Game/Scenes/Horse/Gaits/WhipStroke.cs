namespace Klavern;

/// <summary>The whip's animation. It lies over the gait and moves only the rider's arm.</summary>
public sealed class WhipStroke : HorseClip
{
    public override double Length => 1 / Gallop.StridesPerSecond;

    public override void Pose(Stance stance, Conformation build, double time) => Rider.Whip(stance, (float)(time / Length));
}
