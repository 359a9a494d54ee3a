namespace Klavern.Engine;

/// <summary>The sphere collider by which a moving thing sets off triggers. Give a runner exactly one.</summary>
public sealed class Collider : Component
{
    public float Radius = 0.5f;

    protected override void OnEnabled() => Triggers.Add(this);
    protected override void OnDisabled() => Triggers.Remove(this);
}
