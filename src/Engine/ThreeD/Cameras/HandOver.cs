using System.Numerics;

namespace Klavern.Engine;

/// <summary>The place that a camera attends to. When its target changes, it glides from the old one to the new, however fast both move.</summary>
public struct HandOver
{
    private Node? _target;
    private Vector3 _offset, _firstOffset;
    private float _passed;

    /// <param name="duration">Of a change, in seconds.</param>
    /// <param name="seconds">Since the last question.</param>
    public Vector3 PlaceOf(Node target, float duration, float seconds)
    {
        if (target != _target)
        {
            _firstOffset = _target is { IsAlive: true } ? _target.Position + _offset - target.Position : Vector3.Zero;
            (_target, _passed) = (target, 0);
        }
        _passed += seconds;
        _offset = _passed < duration ? _firstOffset * (1 - Ease.InOutSine.At(_passed / duration)) : Vector3.Zero;
        return target.Position + _offset;
    }
}
