using System.Numerics;

namespace Klavern.Engine;

/// <summary>Axes are left-handed: x right, y up, z forward; a positive yaw turns clockwise seen from above. Angles are degrees.</summary>
public sealed partial class Node
{
    private Vector3 _localPosition;
    private Quaternion _localRotation = Quaternion.Identity;
    private Vector3 _localScale = Vector3.One;
    private Matrix4x4 _world = Matrix4x4.Identity;
    private bool _worldIsStale = true;

    /// <summary>On an interface node, the same place as <see cref="UiRect.AnchoredPosition"/> seen from the parent's pivot.</summary>
    public Vector3 LocalPosition
    {
        get => Rect == null ? _localPosition : new Vector3(Rect.PivotInParent, _localPosition.Z);
        set
        {
            _localPosition = value;
            if (Rect != null) Rect.PivotInParent = new Vector2(value.X, value.Y);
            InvalidateWorld();
        }
    }

    /// <summary>Writing normalises, since camera shakes add to its parts.</summary>
    public Quaternion LocalRotation
    {
        get => _localRotation;
        set { _localRotation = Quaternion.Normalize(value); InvalidateWorld(); }
    }

    /// <summary>Pitch, yaw and roll in 0..360; yaw is applied outermost, then pitch, then roll.</summary>
    public Vector3 LocalEulerAngles
    {
        get => Angles.ToEuler(_localRotation);
        set => LocalRotation = Angles.FromEuler(value);
    }

    public Vector3 LocalScale
    {
        get => _localScale;
        set { _localScale = value; InvalidateWorld(); }
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = _parent != null && Matrix4x4.Invert(_parent.WorldMatrix, out var inverse)
            ? Vector3.Transform(value, inverse)
            : value;
    }

    public Quaternion Rotation
    {
        get => _parent == null ? _localRotation : Quaternion.Normalize(_parent.Rotation * _localRotation);
        set => LocalRotation = _parent == null ? value : Quaternion.Inverse(_parent.Rotation) * value;
    }

    public Vector3 EulerAngles
    {
        get => Angles.ToEuler(Rotation);
        set => Rotation = Angles.FromEuler(value);
    }

    /// <summary>The product of all scales above; exact as long as no rotated parent is scaled unevenly.</summary>
    public Vector3 WorldScale => _parent == null ? _localScale : _parent.WorldScale * _localScale;

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);
    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    /// <summary>From local to world, in the row-vector form of System.Numerics.</summary>
    public Matrix4x4 WorldMatrix
    {
        get
        {
            if (Rect != null) LayoutPass.RunPending();
            if (!_worldIsStale) return _world;
            var local = Matrix4x4.CreateScale(_localScale) * Matrix4x4.CreateFromQuaternion(_localRotation);
            local.Translation = LocalPosition;
            _world = _parent == null ? local : local * _parent.WorldMatrix;
            _worldIsStale = false;
            return _world;
        }
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, WorldMatrix);

    public Vector3 ToLocal(Vector3 world) =>
        Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    internal void InvalidateWorld()
    {
        if (_worldIsStale) return;
        _worldIsStale = true;
        if (Rect != null) Canvas.Invalidate();
        foreach (var child in _children) child.InvalidateWorld();
    }

    private void ApplyPlacement(Placement placement, Matrix4x4 world)
    {
        _worldIsStale = false;
        InvalidateWorld();
        Rect?.InvalidateSize();
        if (placement == Placement.TakeParent)
        {
            LocalPosition = Vector3.Zero;
            LocalRotation = Quaternion.Identity;
            return;
        }
        if (placement != Placement.KeepWorld) return;

        var local = Matrix4x4.Invert(_parent!.WorldMatrix, out var inverse) ? world * inverse : world;
        if (!Matrix4x4.Decompose(local, out var scale, out var rotation, out var position)) return;
        LocalScale = scale;
        LocalRotation = rotation;
        LocalPosition = position;
    }
}
