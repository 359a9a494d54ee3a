using System.Numerics;
using Klavern.Engine.Modelling;

namespace Klavern.Engine;

/// <summary>
/// The pose that all skinned renderers on and below this node share. Change <see cref="Pose"/>, solve it and call
/// <see cref="ShowPose"/>.
/// </summary>
public sealed class SkinnedModel : Component
{
    /// <summary>Bounded by what every graphics card grants a shader.</summary>
    public const int MostBones = 64;

    private readonly Vector4[] _bones = new Vector4[MostBones * 2];
    private Pose? _pose;
    private static long _lastPoseNumber;
    private long _poseNumber;
    private bool _isStale = true;
    private Quaternion _filledRotation;

    /// <summary>Around the model at rest, with room for its movements.</summary>
    public Ball RestBounds = new(Vector3.UnitY, 2);

    /// <summary>The part of the resting model that <see cref="SwellBy"/> acts on: fully in the middle, not at all at the rim.</summary>
    public Ball Swell = new(Vector3.Zero, 1);

    /// <summary>Makes one mesh stout or slim: the share by which it grows along each axis, or shrinks if negative. Normals stay, so keep it small.</summary>
    public Vector3 SwellBy;

    public Ball Bounds => RestBounds.At(Node);

    public Pose Pose => _pose ?? throw new InvalidOperationException($"'{Node}' has no skeleton yet.");

    public void SetSkeleton(Skeleton skeleton)
    {
        if (skeleton.Count > MostBones) throw new ArgumentException($"{skeleton.Count} bones; {MostBones} are the most.");
        _pose = new Pose(skeleton);
        ShowPose();
    }

    /// <summary>The pose has changed, or will in <see cref="BeforeDrawing"/>.</summary>
    public void ShowPose() => _isStale = true;

    /// <summary>Brings the pose up to date; called only when a camera sees the model and the pose is stale.</summary>
    public Action? BeforeDrawing;

    internal void SendBones(ShaderProgram program)
    {
        var rotation = Node.Rotation;
        if (_isStale) BeforeDrawing?.Invoke();
        if (_isStale || rotation != _filledRotation) FillBones(rotation);
        if (program.HeldPose != _poseNumber)
        {
            program.Set(program.Bones, _bones.AsSpan(0, Pose.Skeleton.Count * 2));
            program.HeldPose = _poseNumber;
        }
        program.Set(program.Stand, new Vector4(Node.Position, Node.WorldScale.Y));
        program.Set(program.Swell, new Vector4(Swell.Center, 1 / Swell.Radius));
        program.Set(program.SwellBy, new Vector4(SwellBy, 0));
    }

    /// <summary>Dual quaternions that turn the resting skin into the world; the shader adds place and size.</summary>
    private void FillBones(Quaternion rotation)
    {
        for (int i = 0; i < Pose.Skeleton.Count; i++)
        {
            var turn = rotation * Pose.Turns[i];
            var move = Vector3.Transform(Pose.Joints[i], rotation) - Vector3.Transform(Pose.Skeleton[i].Head, turn);
            var dual = new Quaternion(move / 2, 0) * turn;
            _bones[i * 2] = new Vector4(turn.X, turn.Y, turn.Z, turn.W);
            _bones[i * 2 + 1] = new Vector4(dual.X, dual.Y, dual.Z, dual.W);
        }
        _filledRotation = rotation;
        _poseNumber = ++_lastPoseNumber;
        _isStale = false;
    }
}
