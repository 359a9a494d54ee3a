using Klavern.Engine;

namespace Klavern;

/// <summary>
/// Carries the finish camera down the home straight, ahead of the leader, and to rest beside the post as that one gets there. So the field gains on it
/// all the way home, and is seen from its heads at first and from its side on the line.
/// </summary>
public sealed class CameraToPost : Component
{
    /// <summary>How far ahead of the leader it rides, while the post is far away.</summary>
    public float Ahead;

    /// <summary>The length in which it sets off at the head of the straight.</summary>
    public float Start;

    protected override void OnFixedStep()
    {
        if (RacetrackManager.Instance is not { FinishLine: { } post, Coordinator.Controllers: { Count: > 0 } field }) return;
        var leader = field.Values.MaxBy(runner => runner.PercentComplete)!;
        float toPost = CoursePlan.Locate(post.Position).S - CoursePlan.Locate(leader.Node.Position).S;
        if (toPost < 0) toPost += CoursePlan.Lap;
        if (toPost > CoursePlan.Lap / 2) toPost = 0; // it has passed the post

        float way = MathF.Sqrt(toPost * toPost + Ahead * Ahead) - Ahead, longest = CoursePlan.HalfStraight - post.Position.Z;
        way = (way + longest - float.Hypot(way - longest, Start)) / 2;
        BkUtils.SetLocalPosZ(Node, MathF.Max(0, way));
    }
}
