using System.Numerics;
using Klavern.Engine;
using Klavern.Scheduling;

namespace Klavern;

/// <summary>The starting gate: a row of stalls with doors at both ends, on wheels.</summary>
public sealed class GateManager : Component
{
    private const double RollSeconds = 8;

    /// <summary>How far the gate rolls along X to leave the track.</summary>
    public float X_UNITS_TO_MOVE = 30;

    /// <summary>Two opposite corners of the gate's front, from the first stall to the sign. The wheels stand outside.</summary>
    public Vector3 Lowest, Highest;

    /// <summary>The places of the horses, in the order of the post positions.</summary>
    public Node[] StallLocators = [];
    public RotateAround[] Tires = [];
    public Node[] ShadowObjects = [];

    private List<GateOpen> _gates = [];

    public Vector3 GetLocationFromStallNumber(int postPosition)
    {
        int index = postPosition - 1;
        if (index >= 0 && index < StallLocators.Length) return StallLocators[index].Position;
        Logger.Error("ERROR - NO STALL POSITION FOR INDEX " + index);
        return StallLocators[0].Position;
    }

    /// <summary>The corners of the gate's front, as far as it is filled, and half of the first empty stall.</summary>
    public Vector3[] Corners(int runners)
    {
        float end = runners < StallLocators.Length ? StallLocators[runners].LocalPosition.X : Lowest.X;
        return [.. from x in (float[])[end, Highest.X] from y in (float[])[Lowest.Y, Highest.Y] select Node.ToWorld(new Vector3(x, y, Lowest.Z))];
    }

    public void OpenFrontGates(bool immediate) => Doors(areRear: false).ForEach(door => door.OpenGate(immediate));
    public void OpenRearGates(bool immediate) => Doors(areRear: true).ForEach(door => door.OpenGate(immediate));
    public void CloseFrontGates(bool immediate) => Doors(areRear: false).ForEach(door => door.CloseGate(immediate));
    public void CloseRearGates(bool immediate) => Doors(areRear: true).ForEach(door => door.CloseGate(immediate));

    public void CloseRearGate(int postPosition)
    {
        foreach (var door in Doors(areRear: true))
            if (door.PostPosition == postPosition) door.CloseGate(immediate: false);
    }

    public void MoveGate(float delay) =>
        Node.MoveXTo(Node.LocalPosition.X + X_UNITS_TO_MOVE, RollSeconds).After(delay).Ease(Ease.Linear)
            .OnStart(() => Array.ForEach(Tires, tire => tire.StartRotation()))
            .OnEnd(() => Array.ForEach(Tires, tire => tire.StopRotation()));

    public void SetShadowVisibility(bool visible)
    {
        foreach (var shadow in ShadowObjects) shadow.SetActive(visible);
    }

    /// <summary>Turns the gate's shadow on or off: only the sun throws one.</summary>
    public void SetShadowVisibility(RaceConditions conditions) =>
        SetShadowVisibility(conditions.Weather == WeatherConditions.CLEAR && conditions.Time != TimeOfDay.NIGHT);

    public void Hide() => Node.SetActive(false);

    protected override void OnCreate() => _gates = Node.GetComponentsInChildren<GateOpen>();

    private List<GateOpen> Doors(bool areRear) => _gates.FindAll(door => door.IsRear == areRear);
}
