using Klavern.Engine;

namespace Klavern;

/// <summary>Destroys its node on the first frame: for what only the making of a scene needs.</summary>
public sealed class DeleteOnStart : Component
{
    protected override void OnFirstFrame() => Node.Destroy();
}
