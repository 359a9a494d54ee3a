using Klavern.Engine;

namespace Klavern;

/// <summary>Pulses the scale of its node, slowly and without end.</summary>
public sealed class GentlePulse : Component
{
    protected override void OnCreate() => Node.ScaleTo(1.2f, 1.5).Loop(kind: LoopKind.BackAndForth);
}
