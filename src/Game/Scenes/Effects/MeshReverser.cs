using System.Numerics;

namespace Klavern;

/// <summary>Mirrors its node. What stands there needs a two-sided material.</summary>
public sealed class MeshReverser : Reverser
{
    /// <summary>The axes to mirror: "X", "Y" or "Z". Each entry flips its axis once.</summary>
    public List<string> AffectedAxes = [];

    private Vector3 _scale;

    protected override void Init() => _scale = Node.LocalScale;

    protected override void ReverseTexture() => Node.LocalScale = IsReversed ? AffectedAxes.Aggregate(_scale, Flip) : _scale;

    private static Vector3 Flip(Vector3 scale, string axis)
    {
        switch (axis.ToUpperInvariant())
        {
            case "X": return scale with { X = -scale.X };
            case "Y": return scale with { Y = -scale.Y };
            case "Z": return scale with { Z = -scale.Z };
            default:
                Logger.Warning("Unknown axis: " + axis);
                return scale;
        }
    }
}
