using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>The hinge of one door of the starting gate.</summary>
public sealed class GateOpen : Component
{
    private const double SwingSeconds = 0.2;

    /// <summary>The door's angle when it is open; closed is 0.</summary>
    public float TARGET_Y;
    public bool IsRear;

    /// <summary>The post position of the door's stall.</summary>
    public int PostPosition => Node.GetComponentInParent<GateStall>()?.Number ?? 0;

    public void OpenGate(bool immediate) => Swing(TARGET_Y, immediate);
    public void CloseGate(bool immediate) => Swing(0, immediate);

    private void Swing(float turn, bool immediate)
    {
        Node.KillTweens();
        if (immediate) Node.LocalEulerAngles = new Vector3(0, turn, 0);
        else Node.RotateTo(new Vector3(0, turn, 0), SwingSeconds);
    }
}
