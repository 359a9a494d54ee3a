using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Follows its target with a slow sway, as if somebody held the camera.</summary>
public sealed class HandHeldCam : LookAtFollower
{
    private const float EnabledSway = 0.3f;

    [Layout] private float swaySpeed = 0.5f;
    [Layout] private float baseSwayAmount = 0.5f;

    /// <summary>How much more the camera sways while it turns.</summary>
    [Layout] private float trackingSwayAmount = 0.5f;

    /// <summary>Whether the camera lags behind its target or runs ahead, from -1 to 1.</summary>
    [Layout] private float trackingBias = 0;

    public float BaseSwayAmount { get => baseSwayAmount; set => baseSwayAmount = value; }
    public float SwaySpeed { get => swaySpeed; set => swaySpeed = value; }

    public void SetSway(bool enabled) => baseSwayAmount = enabled ? EnabledSway : 0;

    protected override void Follow(float seconds)
    {
        if (seconds <= 0 || Target is not { IsAlive: true }) return;
        base.Follow(seconds);
        float time = (float)Clock.Time * swaySpeed;
        float a = PerlinNoise.At(0, time) - 0.5f, b = PerlinNoise.At(0, time + 100) - 0.5f;
        var tracking = new Vector2(-(a + trackingBias) * AngularVelocity.X, (b + trackingBias) * AngularVelocity.Y) * trackingSwayAmount;
        var sway = new Vector2(a, b) * baseSwayAmount + tracking;
        Node.LocalRotation *= Angles.FromEuler(new Vector3(sway, 0));
    }
}
