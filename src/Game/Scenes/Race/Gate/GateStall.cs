using Klavern.Engine;

namespace Klavern;

/// <summary>One stall of the starting gate, with its number over it.</summary>
public sealed class GateStall : Component
{
    /// <summary>The post position, from 1.</summary>
    public int Number;
    public Node Plate = null!;

    protected override void OnCreate() => Plate.AddComponent(new Scenery { Set = "GateNumber" + Number });
}
