using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>A camera that takes its place from the starting gate, which stands elsewhere for every distance.</summary>
public sealed class CameraAtGate : Component
{
    /// <summary>The camera's place in the gate's own space.</summary>
    public Vector3 Place;

    protected override void OnCreate()
    {
        if (RacetrackManager.Instance.Gate is { } gate) Node.Position = gate.Node.ToWorld(Place);
    }
}
