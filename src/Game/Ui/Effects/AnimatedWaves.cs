/*
 * Runs two motions from the first frame: a sideways drift that loops, and a scale that Swell and
 * Sink hand to each other through OnEnd.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Lets a picture of water drift and swell.</summary>
public sealed class AnimatedWaves : Component
{
    protected override void OnFirstFrame()
    {
        int direction = SharedRandom.Value < 0.5f ? -1 : 1;
        // The sign applies to the whole sum: from X = 50 with a draw of 150, the target is 200 or
        // -200.
        Node.MoveXTo(direction * (Node.LocalPosition.X + SharedRandom.Range(100f, 200f)), SharedRandom.Range(3f, 6f))
            .Ease(Ease.InOutSine).Loop(kind: LoopKind.BackAndForth);
        Swell();
    }

    private void Swell() => Node.ScaleTo(Node.LocalScale * SharedRandom.Range(0.95f, 1.2f), SharedRandom.Range(1f, 3f)).Ease(Ease.InOutSine).OnEnd(Sink);
    private void Sink() => Node.ScaleTo(1, SharedRandom.Range(1f, 3f)).Ease(Ease.InOutSine).OnEnd(Swell);
}
