using System.Numerics;

namespace Klavern.Engine;

/// <summary>
/// A trigger volume: a box that notices when a <see cref="Collider"/> enters it. The test runs on fixed steps, so make it thicker than anything moves
/// in one: what jumps over it raises nothing.
/// </summary>
public sealed class TriggerBox : Component
{
    public Vector3 Size = Vector3.One;
    public Vector3 Center;

    /// <summary>Once for each collider that comes in, in the colliders' order of creation.</summary>
    public event Action<Collider>? Entered;

    internal HashSet<Collider> Inside { get; } = [];

    internal bool Contains(Collider collider)
    {
        var place = Vector3.Abs(Node.ToLocal(collider.Node.Position) - Center) * Vector3.Abs(Node.WorldScale);
        var half = Size / 2 * Vector3.Abs(Node.WorldScale) + new Vector3(collider.Radius);
        return place.X <= half.X && place.Y <= half.Y && place.Z <= half.Z;
    }

    internal void RaiseEntered(Collider collider)
    {
        try { Entered?.Invoke(collider); }
        catch (Exception e) { EngineLog.Exception(e, $"trigger '{Node}'"); }
    }

    protected override void OnEnabled() => Triggers.Add(this);

    protected override void OnDisabled()
    {
        Triggers.Remove(this);
        Inside.Clear();
    }
}
