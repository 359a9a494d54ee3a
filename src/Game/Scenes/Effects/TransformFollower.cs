/*
 * Copies position only, never rotation, on the one of three engine callbacks that UpdateClock
 * picks. The first target leads: once it is gone the node stays put, even if the second lives.
 */
using Klavern.Engine;

namespace Klavern;

/// <summary>Keeps its node on a target, or midway between two.</summary>
public sealed class TransformFollower : Component
{
    public enum UpdateType { FIXED, LATE, DEFAULT }

    public UpdateType UpdateClock;

    private Node? _first, _second;

    public void SetTargets(Node? first, Node? second) => (_first, _second) = (first, second);

    protected override void OnFixedStep() => FollowOn(UpdateType.FIXED);
    protected override void OnLateFrame() => FollowOn(UpdateType.LATE);
    protected override void OnFrame() => FollowOn(UpdateType.DEFAULT);

    private void FollowOn(UpdateType clock)
    {
        if (clock != UpdateClock || _first is not { IsAlive: true }) return;
        // Targets at x 0 and x 4 put the node at 2; if the second dies, it goes to 0.
        Node.Position = _second is { IsAlive: true } ? (_first.Position + _second.Position) / 2 : _first.Position;
    }
}
