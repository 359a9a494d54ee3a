using Klavern.Engine;

namespace Klavern;

/// <summary>Its node stays when a scene replaces the running one.</summary>
public sealed class KeepPersistent : Component
{
    protected override void OnCreate() => Node.KeepAcrossScenes();
}
