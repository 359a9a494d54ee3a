/*
 * Adds a random offset to its node's local pose after each frame while the intensity is not zero
 * and it is not paused. Jolt does not take back the offset before, so the pose drifts unless
 * something else sets it anew.
 */
using System.Numerics;
using Klavern.Engine;

namespace Klavern;

/// <summary>Camera shake: jolts its camera a little after every frame.</summary>
public sealed class CameraShake : Component
{
    private float _shakeIntensity;
    private bool _isPaused;

    public void SetShaking(float intensity, bool isPaused) => (_shakeIntensity, _isPaused) = (intensity, isPaused);

    protected override void OnLateFrame()
    {
        if (!_isPaused && _shakeIntensity != 0) Jolt(Node, _shakeIntensity);
    }

    public static void Jolt(Node node, float intensity)
    {
        node.LocalPosition += SharedRandom.InsideUnitSphere * intensity;
        var turn = node.LocalRotation;
        node.LocalRotation = new Quaternion(turn.X + Offset(), turn.Y + Offset(), turn.Z + Offset(), turn.W + Offset());

        // Drawn afresh for each part of the rotation: an intensity of 0.5 gives offsets between
        // -0.1 and 0.1.
        float Offset() => SharedRandom.Range(-intensity, intensity) * 0.2f;
    }
}
